/*
 * Times a store of 200 label sets with covers of 1 MB: reading them all, opening one and saving
 * one. The file written at the start serves every step, and the store left by the last reading is
 * the one that opens and saves. waitFor() runs the event loop until the store reports that it is
 * done. Saving is judged by a plain copy of the same file, synced to the same disk.
 */
#include "benchmarks.h"

#include "labels/labeldesignerstore.h"

#include "base/files.h"
#include "base/newid.h"

#include <QEventLoop>
#include <QProcess>
#include <QRandomGenerator>
#include <QTemporaryDir>
#include <QTimer>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

constexpr int setCount = 200;

// As large as a photographed cover, and as impossible to compress.
QByteArray cover()
{
    QByteArray bytes(1'000'000, Qt::Uninitialized);
    // A million bytes are 250,000 whole numbers of four bytes, so the range ends exactly with the
    // array.
    QRandomGenerator::global()->generate(
        reinterpret_cast<quint32 *>(bytes.data()), reinterpret_cast<quint32 *>(bytes.data() + bytes.size()));
    return bytes;
}

// Asks every millisecond while events go on being handled. It does not return as long as isDone()
// stays false.
void waitFor(const std::function<bool()> &isDone)
{
    QEventLoop loop;
    QTimer look;
    QObject::connect(&look, &QTimer::timeout, &loop, [&] {
        if (isDone())
            loop.quit();
    });
    look.start(1);
    loop.exec();
}

double residentMegabytes()
{
    // The second field counts resident pages, taken as 4096 bytes each: 25,000 pages give 102.4
    // MB.
    return double(readWhole(u"/proc/self/statm"_s, 1000).split(' ').at(1).toLongLong()) * 4096 / 1e6;
}

} // namespace

void Benchmarks::labelFiles()
{
    // On a disk, where /tmp may be in memory.
    const QTemporaryDir folder(u"labels-XXXXXX"_s);
    const QString file = folder.filePath(u"label-sets.json"_s);
    {
        // In a scope of their own, so that these sets are gone before memoryBefore is taken.
        SavedLabelDesigns sets;
        for (int number = 0; number < setCount; ++number) {
            sets.push_back(savedDesign(MiniDiscLabelSetProject {
                .id = newID(), .name = u"Set %1"_s.arg(number), .metadata { .coverData = cover() } }));
        }
        LabelTemplateRepository(folder.path(), LabelTemplateRepository::Content::LabelSets).save(sets);
    }

    const double memoryBefore = residentMegabytes();
    std::optional<LabelDesignerStore> store;
    measure(u"Read 200 label sets of 1 MB"_s, 1000, [&] {
        store.reset();
        store.emplace(folder.path());
        waitFor([&] { return !store->isReading(); });
    });
    printFigure(u"Memory that they take afterwards"_s, residentMegabytes() - memoryBefore, 30, u"MB"_s);
    measure(u"Open one of them"_s, 50, [&] { store->readLabelSet(store->labelSets().back()); });

    double copying = 0;
    double saving = 0;
    double longestPause = 0;
    constexpr int rounds = 5;
    store->loadLabelSet(*store->readLabelSet(store->labelSets().back()), {}, {});
    for (int round = 0; round < rounds; ++round) {
        QElapsedTimer timer;
        timer.start();
        // The second "sh" becomes $0, so the paths arrive as $1 and $2. The sync makes the time
        // include the way to the disk.
        QProcess::execute(u"sh"_s,
            { u"-c"_s, u"cp \"$1\" \"$2\" && sync \"$2\""_s, u"sh"_s, file, folder.filePath(u"copy"_s) });
        copying += double(timer.nsecsElapsed()) / 1e6 / rounds;

        QElapsedTimer sincePause;
        QTimer heartbeat;
        // With an interval of 0 it fires whenever the event loop is free, so the time between two
        // ticks shows how long the main thread was busy.
        QObject::connect(&heartbeat, &QTimer::timeout, &heartbeat, [&] {
            longestPause = std::max(longestPause, double(sincePause.nsecsElapsed()) / 1e6);
            sincePause.start();
        });
        heartbeat.start(0);
        sincePause.start();
        timer.start();
        // Cleared first, since a message ends the wait below; one from the round before would end
        // it at once.
        store->setStatusMessage({});
        store->saveLoadedLabelSet(u"sony-74"_s, false, {});
        waitFor([&] { return !store->statusMessage().isEmpty(); });
        saving += double(timer.nsecsElapsed()) / 1e6 / rounds;
    }
    printTime(u"Save one of 200 label sets (twice a copy)"_s, saving, 2 * copying);
    printTime(u"Longest pause of the window meanwhile"_s, longestPause, 16);
}

} // namespace Orvane
