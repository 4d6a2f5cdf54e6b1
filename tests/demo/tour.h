#pragma once

#include <QObject>
#include <QSize>

#include <functional>
#include <vector>

class QQuickItem;
class QQuickWindow;

namespace Orvane {

class Application;
class DemoUpdates;

// What takes long is waited for, but not forever: the tour then fails, and the picture shows what is wrong.
void waitUntil(const std::function<bool()> &isDone);

// An item of the main window by its file's name.
QQuickItem *screenItem(Application &application, const QByteArray &type);

// A window of the main menu by its name there.
QQuickWindow *openMenuWindow(Application &application, const char *name);

// Leads through every screen of the program, takes a picture of each
// and counts what the screens complain about.
class Tour : public QObject
{
    Q_OBJECT

public:
    // One screen. "go" brings the program to it and returns its window.
    struct Stop
    {
        QString name;
        std::function<QQuickWindow *()> go;
        // The main window's smallest size and a large one.
        std::vector<QSize> sizes { { 980, 640 }, { 1440, 900 } };
    };

    // The menu is the demo's own, whose windows are part of the tour.
    Tour(Application &application, QObject *menu, DemoUpdates &updates, QString folder);

    // Walks through all screens and ends the program; its exit code tells whether any screen complained.
    void start();

private:
    std::vector<Stop> stops();
    void visit(const Stop &stop);

    Application &m_application;
    QObject *m_menu;
    DemoUpdates &m_updates;
    QString m_folder;
    int m_failures = 0;
};

} // namespace Orvane
