#include "look.h"

#include "artworkprovider.h"

#include <QFontDatabase>
#include <QGuiApplication>
#include <QQmlEngine>
#include <QQmlFileSelector>
#include <QQuickStyle>

namespace Orvane {

// Qt 6.4's just-in-time compiler crashes when the garbage collector comes while a script reads a list of
// items. An engine looks at this variable when it is made, so it is set before any can be.
static void avoidJustInTimeCompiler() { qputenv("QV4_FORCE_INTERPRETER", "1"); }
Q_CONSTRUCTOR_FUNCTION(avoidJustInTimeCompiler)

void installLook(QQmlEngine &engine)
{
    // The style belongs to the program and cannot be set again once a screen is loaded.
    if (QQuickStyle::name() != u"Orvane.Style") {
        QQuickStyle::setStyle(QStringLiteral("Orvane.Style"));
        QQuickStyle::setFallbackStyle(QStringLiteral("Basic"));
    }

    QFont font = QGuiApplication::font();
    if (const QString inter = QStringLiteral("Inter"); QFontDatabase::hasFamily(inter))
        font.setFamily(inter);
    // Pickers measure their texts before they stand in a window.
    font.setPixelSize(14);
    QGuiApplication::setFont(font);

    // Qt's own dialogs find the style's parts by its name.
    new QQmlFileSelector(&engine, &engine);

    engine.addImportPath(QStringLiteral("qrc:/qt/qml"));
    engine.addImageProvider(QStringLiteral("artwork"), new ArtworkProvider);
}

} // namespace Orvane
