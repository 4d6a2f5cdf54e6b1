/*
 * Visits the stops one after the other, brings each window to rest at its sizes and saves the
 * pictures. Everything runs inside one timer call of the program's event loop; waits open loops of
 * their own, so that screens, devices and stores go on working meanwhile. Waits in vain, windows
 * that do not open, pictures that cannot be saved and warnings from the screens add up to the exit
 * code. The stops are gathered before the first is visited, and their order counts, since they
 * work on the same running program.
 */
#include "tour.h"

#include "backupstops.h"
#include "collectionstops.h"
#include "demodrive.h"
#include "demoprinter.h"
#include "demorecorder.h"
#include "designerstops.h"
#include "editorstops.h"
#include "labelstops.h"
#include "minidiscstops.h"
#include "musicstops.h"
#include "printingstops.h"
#include "ripperstops.h"
#include "shellstops.h"
#include "studiostops.h"
#include "transferstops.h"
#include "workflowstops.h"

#include "app/application.h"

#include <QDir>
#include <QElapsedTimer>
#include <QEventLoop>
#include <QImage>
#include <QQuickItem>
#include <QQuickWindow>
#include <QTextStream>
#include <QTimer>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// A progress bar never rests.
constexpr int longestMotion = 1500;

// Kept outside the class, since a message handler is a plain function and waitUntil() is called by
// stops that know no tour.
int warnings = 0;
int waitsInVain = 0;
QtMessageHandler previousHandler = nullptr;

void countWarnings(QtMsgType type, const QMessageLogContext &context, const QString &text)
{
    const QString category = QString::fromUtf8(context.category);
    // A message belongs to the screens if it names one of their files or comes from a QML
    // category. A warning in "qt.qml.binding" counts, while one in another category without such a
    // path is only passed on.
    const bool isFromScreens = text.contains("qrc:/qt/qml"_L1) || category.startsWith("qml"_L1)
        || category.startsWith("qt.qml"_L1);
    if (type != QtDebugMsg && type != QtInfoMsg && isFromScreens)
        ++warnings;
    previousHandler(type, context, text);
}

// A loop of its own lets animations and loading continue, which a sleeping thread would hold up.
void rest(int milliseconds)
{
    QEventLoop loop;
    QTimer::singleShot(milliseconds, &loop, &QEventLoop::quit);
    loop.exec();
}

// They would else stay until the tour is over.
void removeClosedScreens() { QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete); }

bool isLoadingPictures(const QQuickWindow &window)
{
    // The value of Image.Loading in QML. A picture that failed to load has another status and is
    // not waited for.
    constexpr int loading = 2;
    const QList<QQuickItem *> items = window.contentItem()->findChildren<QQuickItem *>();
    return std::ranges::any_of(items, [](const QQuickItem *item) {
        return item->inherits("QQuickImageBase") && item->property("status").toInt() == loading;
    });
}

QQuickWindow *openedWindow(const QObject &menu, const char *name)
{
    auto *holder = menu.property(name).value<QObject *>();
    // The window is asked for only after "open", as it may not exist before. If there is none, the
    // result is null, which visit() reports.
    QMetaObject::invokeMethod(holder, "open");
    return holder->property("window").value<QQuickWindow *>();
}

// The window once its covers have arrived and its panels have slid in.
QImage pictureAtRest(QQuickWindow &window)
{
    QElapsedTimer waited;
    waited.start();
    QImage picture;
    for (bool isAtRest = false; !isAtRest && waited.elapsed() < longestMotion;) {
        rest(80);
        const QImage next = window.grabWindow();
        // The first grab has no earlier picture to equal, so a window takes at least two rounds of
        // 80 milliseconds. After the longest motion the last grab is taken as it is, moving or
        // not.
        isAtRest = next == picture && !isLoadingPictures(window);
        picture = next;
    }
    return picture;
}

} // namespace

// The condition is first looked at after 20 milliseconds and then at that pace. After a minute the
// wait is counted as vain and returns like any other, so callers go on and visit() reports it. The
// loop is the context of the last timer, which keeps it from firing once the wait is over.
void waitUntil(const std::function<bool()> &isDone)
{
    QEventLoop loop;
    QTimer look;
    QObject::connect(&look, &QTimer::timeout, &loop, [&] {
        if (isDone())
            loop.quit();
    });
    look.start(20);
    QTimer::singleShot(60'000, &loop, [&] {
        ++waitsInVain;
        loop.quit();
    });
    loop.exec();
}

QQuickItem *screenItem(Application &application, const QByteArray &type)
{
    for (QQuickItem *item : application.window().findChildren<QQuickItem *>()) {
        // QML types carry their file's name and a suffix in their class name, as in
        // "StudioView_QMLTYPE_12". Matching the suffix too keeps a longer name that begins alike
        // from being taken. An item that is missing ends the program.
        if (QByteArray(item->metaObject()->className()).startsWith(type + "_QML"))
            return item;
    }
    qFatal("%s is not there", type.constData());
}

QQuickWindow *openMenuWindow(Application &application, const char *name)
{
    return openedWindow(*application.window().property("menuBar").value<QObject *>(), name);
}

Tour::Tour(Application &application, QObject *menu, DemoUpdates &updates, QString folder)
    : m_application(application)
    , m_menu(menu)
    , m_updates(updates)
    , m_folder(std::move(folder))
{
}

void Tour::start()
{
    previousHandler = qInstallMessageHandler(countWarnings);
    // It is looked at, not listened to.
    qputenv("SDL_AUDIODRIVER", "dummy");
    // Waits for the event loop to run, as exit() has no effect before that.
    QTimer::singleShot(0, this, [this] {
        if (!QDir().mkpath(m_folder))
            ++m_failures;
        m_menu->property("recorder").value<DemoRecorder *>()->setHurried(true);
        // "transfer" for the stops of that name alone
        const QString wanted = qEnvironmentVariable("ORVANE_TOUR_STOPS");
        for (const Stop &stop : stops()) {
            // Without the variable each name matches and the whole tour is made. A narrower choice
            // leaves out the stops before, and with them whatever state they would have prepared.
            if (stop.name.startsWith(wanted))
                visit(stop);
        }
        qInstallMessageHandler(previousHandler);
        if (warnings > 0)
            QTextStream(stderr) << warnings << " warnings from screens\n";
        QCoreApplication::exit(m_failures + warnings > 0 ? EXIT_FAILURE : EXIT_SUCCESS);
    });
}

// Only builds the list. The functions in it hold references to the application and the demo's
// devices, which must outlive the tour. New stops belong where the state left by their
// predecessors suits them.
std::vector<Tour::Stop> Tour::stops()
{
    std::vector<Stop> stops;
    std::ranges::move(collectionStops(m_application), std::back_inserter(stops));
    std::ranges::move(miniDiscStops(m_application, *m_menu->property("recorder").value<DemoRecorder *>()),
        std::back_inserter(stops));
    std::ranges::move(ripperStops(m_application, *m_menu->property("drive").value<DemoDrive *>()),
        std::back_inserter(stops));
    std::ranges::move(editorStops(m_application), std::back_inserter(stops));
    std::ranges::move(musicStops(m_application), std::back_inserter(stops));
    std::ranges::move(studioStops(m_application), std::back_inserter(stops));
    std::ranges::move(backupStops(m_application, *m_menu->property("drive").value<DemoDrive *>()),
        std::back_inserter(stops));
    std::ranges::move(labelStops(m_application), std::back_inserter(stops));
    std::ranges::move(printingStops(m_application, *m_menu->property("printer").value<DemoPrinter *>()),
        std::back_inserter(stops));
    std::ranges::move(designerStops(m_application), std::back_inserter(stops));
    std::ranges::move(transferStops(m_application, *m_menu->property("recorder").value<DemoRecorder *>()),
        std::back_inserter(stops));
    std::ranges::move(workflowStops(m_application, *m_menu->property("drive").value<DemoDrive *>(),
                          *m_menu->property("recorder").value<DemoRecorder *>()),
        std::back_inserter(stops));
    std::ranges::move(shellStops(m_application, m_updates), std::back_inserter(stops));
    for (int page = 0; page < 6; ++page) {
        // The names count from one and the pages from zero: "gallery-1" shows page 0.
        stops.push_back({ u"gallery-%1"_s.arg(page + 1), [this, page] {
                             QQuickWindow *gallery = openedWindow(*m_menu, "gallery");
                             gallery->setProperty("page", page);
                             return gallery;
                         } });
    }
    return stops;
}

void Tour::visit(const Stop &stop)
{
    // What a page scrolls to is found in the smallest window.
    m_application.window().resize(Stop().sizes.front());
    // Started anew for each stop, so that several vain waits in one stop make one failure.
    waitsInVain = 0;
    QQuickWindow *window = stop.go();
    if (waitsInVain > 0) {
        QTextStream(stderr) << stop.name << " waited in vain\n";
        ++m_failures;
    }
    if (!window) {
        QTextStream(stderr) << stop.name << " did not open\n";
        ++m_failures;
        return;
    }
    // Deletions asked for outside a nested loop are not carried out by it, so they are sent by
    // hand before the picture.
    removeClosedScreens();
    window->show();
    for (const QSize &size : stop.sizes) {
        window->resize(size);
        const QImage picture = pictureAtRest(*window);
        // The name holds only the width, as in "music-tracks-1440.png", so the sizes of one stop
        // must differ in width.
        if (picture.isNull() || !picture.save(u"%1/%2-%3.png"_s.arg(m_folder, stop.name).arg(size.width()))) {
            QTextStream(stderr) << "no picture of " << stop.name << '\n';
            ++m_failures;
        }
    }
    // The main window serves the whole tour and stays open; others are closed before the next
    // stop.
    if (window != &m_application.window()) {
        window->close();
        removeClosedScreens();
    }
}

} // namespace Orvane
