#include <QGuiApplication>
#include <QQmlApplicationEngine>
int main(int argc, char **argv)
{
    QGuiApplication app(argc, argv);
    QQmlApplicationEngine engine;
    engine.addImportPath(QStringLiteral("qrc:/qt/qml"));
    engine.load(QUrl(QStringLiteral("qrc:/qt/qml/Orvane/App/MainWindow.qml")));
    return engine.rootObjects().isEmpty() ? 1 : app.exec();
}
