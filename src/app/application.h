#pragma once

#include "hardware.h"
#include "orderlyend.h"
#include "singleinstance.h"

#include <QGuiApplication>
#include <QQmlEngine>
#include <QQuickWindow>

#include <memory>

namespace Orvane {

class ProgramStore;
class RootStore;
class StartupStore;

// The whole program, from its start to its orderly end. The demo runs the same one.
class Application
{
public:
    Application(int &argc, char **argv, const Hardware &hardware);
    ~Application();

    // Returns the exit code. A second start only brings the running program to the front.
    // "whenOpen" is called once the main window stands; it never does when the database can't be opened.
    int run(const std::function<void()> &whenOpen = {});

    QQmlEngine &engine() { return *m_engine; }
    QQuickWindow &window() { return *m_window; }
    ProgramStore &program() { return *m_program; }
    RootStore &root() { return *m_root; }

private:
    void makeEngine();
    // Takes the place of the window before it.
    void openWindow(const QString &name, const QVariantMap &properties);

    QGuiApplication m_application;
    Hardware m_hardware;
    std::unique_ptr<SingleInstance> m_instance;
    std::unique_ptr<OrderlyEnd> m_end;
    std::unique_ptr<ProgramStore> m_program;
    std::unique_ptr<StartupStore> m_startup;
    std::unique_ptr<RootStore> m_root;
    std::unique_ptr<QQmlEngine> m_engine;
    std::unique_ptr<QQuickWindow> m_window;
};

} // namespace Orvane
