#include "application.h"

#include "rootstore.h"

#include "base/language.h"
#include "base/program.h"
#include "base/settings.h"
#include "ui/look.h"

#include <QQuickWindow>
#include <QTextStream>

namespace Orvane {

using namespace Qt::StringLiterals;

Application::Application(int &argc, char **argv)
    : m_application(argc, argv)
{
    QGuiApplication::setApplicationName(u"Orvane"_s);
    QGuiApplication::setApplicationVersion(Program::version());
    QGuiApplication::setDesktopFileName(u"orvane"_s);
    // Closing the main window quits, whichever other windows are open; the window says so itself.
    QGuiApplication::setQuitOnLastWindowClosed(false);
}

Application::~Application() = default;

int Application::run(const std::function<void()> &whenOpen)
{
    AppLanguagePreference::install(Settings::standard());

    m_instance = std::make_unique<SingleInstance>(Program::dataFolder());
    switch (m_instance->claim()) {
    case SingleInstance::Claim::First:
        break;
    case SingleInstance::Claim::HandedOver:
        return EXIT_SUCCESS;
    case SingleInstance::Claim::NoAnswer:
        QTextStream(stderr) << QCoreApplication::translate("Application", "Orvane läuft bereits, antwortet aber nicht.") << Qt::endl;
        return EXIT_FAILURE;
    }

    m_end = std::make_unique<OrderlyEnd>();
    m_root = std::make_unique<RootStore>();
    if (!openMainWindow())
        return EXIT_FAILURE;
    QObject::connect(m_instance.get(), &SingleInstance::raiseRequested, m_window, [this] {
        m_window->show();
        m_window->raise();
        m_window->requestActivate();
    });
    if (whenOpen)
        whenOpen();
    return m_application.exec();
}

bool Application::openMainWindow()
{
    m_engine = std::make_unique<QQmlApplicationEngine>();
    installLook(*m_engine);
    m_engine->setInitialProperties({ { u"root"_s, QVariant::fromValue(m_root.get()) } });
    m_engine->load(QUrl(u"qrc:/qt/qml/Orvane/App/MainWindow.qml"_s));
    m_window = m_engine->rootObjects().isEmpty() ? nullptr : qobject_cast<QQuickWindow *>(m_engine->rootObjects().first());
    return m_window != nullptr;
}

} // namespace Orvane
