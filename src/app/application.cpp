/*
 * Leads the program from its settings to its exit code. After claiming the single instance, run()
 * builds what every window needs, shows the startup window and lets StartupStore open the
 * database; its signal brings the RootStore and the main window. One window at a time is held in
 * m_window, and it is the one raised when the program is started again.
 */
#include "application.h"

#include "programstore.h"
#include "rootstore.h"
#include "startupstore.h"

#include "netmd/netmdstore.h"
#include "studio/studiostore.h"

#include "base/language.h"
#include "base/program.h"
#include "base/settings.h"
#include "ui/look.h"

#include <QIcon>
#include <QQmlComponent>
#include <QTextStream>

namespace Orvane {

using namespace Qt::StringLiterals;

// Copies the Hardware, but the Usb and Scsi in it stay references to the caller's objects.
Application::Application(int &argc, char **argv, const Hardware &hardware)
    : m_application(argc, argv)
    , m_hardware(hardware)
{
    QGuiApplication::setApplicationName(u"Orvane"_s);
    QGuiApplication::setApplicationVersion(Program::version());
    QGuiApplication::setDesktopFileName(u"orvane"_s);
    QGuiApplication::setWindowIcon(QIcon(u":/qt/qml/Orvane/About/orvane.svg"_s));
    // Closing the main window quits, whichever other windows are open; the window says so itself.
    QGuiApplication::setQuitOnLastWindowClosed(false);
}

// Stands here because the unique_ptrs need the complete store types. Members go in reverse order:
// window and engine before the stores that QML shows, QGuiApplication last.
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
    case SingleInstance::Claim::NoAnswer: {
        // No ProgramStore exists on this path, so the window gets only the reason, and failure is
        // returned whatever exec() yields.
        const QString reason
            = QCoreApplication::translate("Application", "Orvane läuft bereits, antwortet aber nicht.");
        QTextStream(stderr) << reason << Qt::endl;
        makeEngine();
        openWindow(u"NoAnswerWindow"_s, { { u"reason"_s, reason } });
        m_application.exec();
        return EXIT_FAILURE;
    }
    }

    // Its steps run on aboutToQuit, before exec() returns, so the stores that they use are still
    // there.
    m_end = std::make_unique<OrderlyEnd>();
    m_program = std::make_unique<ProgramStore>(Settings::standard());
    makeEngine();

    const std::pair program { u"program"_s, QVariant::fromValue(m_program.get()) };
    m_startup = std::make_unique<StartupStore>();
    // Connected before open() is called, so that the signal can't be missed. The RootStore has to
    // exist first, as the main window takes it as an initial property.
    QObject::connect(m_startup.get(), &StartupStore::opened, m_engine.get(), [this, whenOpen, program] {
        m_root = std::make_unique<RootStore>(*m_program, m_startup->takeDatabase(), m_hardware);
        // Its text follows stores that end before it.
        m_end->addStep([this] { m_program->quitQuestion()->dismiss(); });
        m_end->addStep([this] { m_root->studio()->shutdown(); });
        m_end->addStep([this] { m_root->netMD()->stopMonitoring(); });
        openWindow(u"MainWindow"_s, { { u"root"_s, QVariant::fromValue(m_root.get()) }, program });
        m_root->startMonitoring();
        m_program->updates()->checkAutomatically();
        if (whenOpen)
            whenOpen();
    });
    openWindow(u"StartupWindow"_s, { { u"store"_s, QVariant::fromValue(m_startup.get()) }, program });
    QObject::connect(m_instance.get(), &SingleInstance::raiseRequested, m_engine.get(), [this] {
        m_window->show();
        m_window->raise();
        m_window->requestActivate();
    });
    m_startup->open();
    return m_application.exec();
}

void Application::makeEngine()
{
    m_engine = std::make_unique<QQmlEngine>();
    installLook(*m_engine);
    // quit() does nothing before exec() runs; queued, the request waits for the event loop.
    QObject::connect(
        m_engine.get(), &QQmlEngine::quit, &m_application, &QCoreApplication::quit, Qt::QueuedConnection);
}

void Application::openWindow(const QString &name, const QVariantMap &properties)
{
    QQmlComponent component(m_engine.get(), QUrl(u"qrc:/qt/qml/Orvane/App/%1.qml"_s.arg(name)));
    // Qt crashes when it is to make something of a file with errors.
    if (component.isReady())
        m_window.reset(qobject_cast<QQuickWindow *>(component.createWithInitialProperties(properties)));
    if (!m_window)
        qFatal("%s", qPrintable(component.errorString()));
}

} // namespace Orvane
