/*
 * Runs the application against simulated devices and a MusicBrainz server of its own, in a
 * temporary home folder. The environment is set first, then the music is written, then the devices
 * are made and handed over in Hardware, and only then is the Application built on them. What needs
 * the running program, such as the collection, the demo's menu and the screenshot tour, waits in
 * the function given to run().
 */
#include "democollection.h"
#include "demodrive.h"
#include "demomusic.h"
#include "demoprinter.h"
#include "demorecorder.h"
#include "shellstops.h"
#include "tour.h"

#include "app/application.h"
#include "app/rootstore.h"
#include "base/language.h"
#include "base/settings.h"
#include "library/disclibrarystore.h"
#include "music/musiclibrarystore.h"

#include <QCommandLineParser>
#include <QQmlComponent>
#include <QQuickWindow>
#include <QTemporaryDir>

using namespace Orvane;
using namespace Qt::StringLiterals;

// The same program as the user's, with simulated hardware, as a user of its own that is gone afterwards.
int main(int argc, char **argv)
{
    // Declared first, so it's destroyed last and the folder outlives the objects that use it.
    const QTemporaryDir home;
    qputenv("XDG_CONFIG_HOME", home.filePath(u"config"_s).toUtf8());
    qputenv("XDG_DATA_HOME", home.filePath(u"data"_s).toUtf8());

    // Reads XDG_CONFIG_HOME, so it must come after the lines above.
    writeDemoMusic(home.path());

    DemoRecorder recorder;
    DemoPrinter printer(recorder.usb());
    DemoDrive drive;
    std::unique_ptr<MusicBrainzServer> musicBrainz;
    Hardware hardware { recorder.usb(), drive.scsi() };
    hardware.makeDiscService = [&](Scsi &) { return drive.makeDiscService(); };
    hardware.makeMusicBrainz = [&] {
        // The server is kept in main(), as the service gets only its address and needs it to go on
        // answering.
        musicBrainz = drive.makeMusicBrainzServer();
        const QUrl address(musicBrainz->address({}));
        return std::make_unique<MusicBrainzService>(address, address);
    };
    Application application(argc, argv, hardware);

    QCommandLineParser arguments;
    const QCommandLineOption screenshots(
        u"screenshots"_s, u"Writes a picture of every screen into the folder and ends."_s, u"folder"_s);
    const QCommandLineOption language(u"language"_s, u"\"de\" or \"en\""_s, u"language"_s);
    arguments.addHelpOption();
    arguments.addOptions({ screenshots, language });
    // Must follow the Application, as QCoreApplication::arguments() has nothing to give without
    // one.
    arguments.process(QCoreApplication::arguments());
    if (arguments.isSet(language))
        Settings::standard().set(AppLanguagePreference::key, arguments.value(language));

    SimulatedSession::provideKeys(Settings::standard(), home.filePath(u"recorder-keys.json"_s));

    DemoUpdates updates;
    QObject *menu = nullptr;
    // Declared outside the function below, so the tour outlives that call and is still destroyed
    // before the application.
    std::unique_ptr<Tour> tour;
    return application.run([&] {
        addDemoDiscs(*application.root().collection());
        addDemoMusic(*application.root().music());
        QQmlComponent component(&application.engine(), QUrl(u"qrc:/qt/qml/Orvane/Demo/DemoMenu.qml"_s));
        menu = component.createWithInitialProperties({ { u"menuBar"_s,
                                                           application.window().property("menuBar") },
            { u"recorder"_s, QVariant::fromValue(&recorder) }, { u"drive"_s, QVariant::fromValue(&drive) },
            { u"printer"_s, QVariant::fromValue(&printer) } });
        if (!menu)
            qFatal("%s", qPrintable(component.errorString()));
        // The component creates the menu without a parent; from here on the window deletes it.
        menu->setParent(&application.window());
        if (arguments.isSet(screenshots)) {
            tour = std::make_unique<Tour>(application, menu, updates, arguments.value(screenshots));
            tour->start();
        }
    });
}
