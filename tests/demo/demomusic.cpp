/*
 * Writes a small music folder with computed tunes and adds it to the library as a source.
 * writeDemoMusic() points the user's music folder at its own through user-dirs.dirs, and
 * addDemoMusic() later gets the same folder back from QStandardPaths, so XDG_CONFIG_HOME must be
 * set before either runs. The files of an album are written in parallel, with their sound taken
 * from the function that tune() returns.
 */
#include "demomusic.h"

#include "audiofiles.h"
#include "democovers.h"

#include "base/files.h"
#include "music/musiclibrarystore.h"

#include <QStandardPaths>
#include <QtConcurrentMap>

#include <array>
#include <cmath>
#include <numbers>
#include <numeric>
#include <vector>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

constexpr int sampleRate = 44'100;

// A plucked note every quarter of a second, another tune for each number. Its few notes are computed once, or
// a long album would hold up the start.
std::function<double(qint64, int)> tune(int number)
{
    constexpr qint64 noteLength = sampleRate / 4;
    constexpr std::array steps { 0, 3, 7, 10, 12, 7, 5, 3 };
    // Eight steps of 11025 frames in two channels make 176400 values.
    constexpr qint64 stepCount = steps.size();
    std::vector<double> notes;
    notes.reserve(stepCount * noteLength * 2);
    for (const int step : steps) {
        // Equal temperament: tune 0 starts at 165 Hz, and its step 12 lies an octave higher at 330
        // Hz.
        const double pitch = 165 * std::exp2((step + number) / 12.0);
        for (qint64 frame = 0; frame < noteLength; ++frame) {
            const double time = double(frame) / sampleRate;
            // Channel 1 is 1 Hz higher, so the two drift against each other. Their values
            // alternate, as the index below expects.
            for (const int channel : { 0, 1 })
                notes.push_back(
                    0.2 * std::exp(-6 * time) * std::sin(2 * std::numbers::pi * (pitch + channel) * time));
        }
    }
    return [number, notes = std::move(notes)](qint64 frame, int channel) {
        const qint64 note = frame / noteLength;
        // Tune 1 plays steps 0, 2, 4, 6 twice; note / 8 then moves the next eight notes on by one,
        // to 1, 3, 5, 7. Without it the tune would repeat after four notes and never reach the odd
        // steps.
        const qint64 step = (note * (number + 1) + note / 8) % stepCount;
        // Frame 11026 of channel 1 in tune 0 is note 1, step 1, so it reads value 2 * (11025 + 1)
        // + 1 = 22053.
        return notes[size_t(2 * (step * noteLength + frame % noteLength) + channel)];
    };
}

struct DemoAlbum
{
    QString artist;
    QString title;
    int year;
    QString genre;
    // As in the collection.
    int cover;
    QStringList tracks;
    // Of the first track; the others are a little longer.
    double seconds = 14;
};

// The folder and the cover are made before the parallel part, and blockingMap() returns only when
// the files are written, so the references in the lambda stay valid.
void writeAlbum(const QString &music, const DemoAlbum &album)
{
    const QString folder = u"%1/%2/%3"_s.arg(music, album.artist, album.title);
    createFolder(folder);
    const QByteArray cover = demoCover(album.cover);
    const auto write = [&](int i) {
        // Lengths go round in threes: with 14 seconds for the first, five tracks last 14, 19, 24,
        // 14 and 19 seconds.
        writeAudioFile(u"%1/%2 %3.flac"_s.arg(
                           folder, QString::number(i + 1).rightJustified(2, u'0'), album.tracks.at(i)),
            { .seconds = album.seconds + 5 * (i % 3),
                .tags = { { "title", album.tracks.at(i) }, { "artist", album.artist },
                    { "album", album.title }, { "track", QString::number(i + 1) },
                    { "date", QString::number(album.year) }, { "genre", album.genre } },
                .cover = cover,
                .signal = tune(album.cover + i) });
    };
    QList<int> places(album.tracks.size());
    std::iota(places.begin(), places.end(), 0);
    QtConcurrent::blockingMap(places, write);
}

} // namespace

void writeDemoMusic(const QString &home)
{
    const QString folder = home + u"/Musik"_s;
    const QString configuration = qEnvironmentVariable("XDG_CONFIG_HOME");
    createFolder(configuration);
    // QStandardPaths looks up its MusicLocation here.
    writeAtomically(configuration + u"/user-dirs.dirs"_s, "XDG_MUSIC_DIR=\"" + folder.toUtf8() + "\"\n");

    const DemoAlbum albums[] {
        { u"Pale Arcade"_s, u"Low Tide Radio"_s, 1997, u"Indie"_s, 4,
            { u"Sendepause"_s, u"Grüße vom Deich"_s, u"Langwelle"_s, u"Rauschen, später Musik"_s,
                u"Ebbe"_s } },
        { u"Oskar Venn Trio"_s, u"Glass Harbour"_s, 1987, u"Jazz"_s, 3,
            { u"Harbour Lights Out"_s, u"Blue Stairwell"_s, u"Slow Lantern"_s } },
        { u"Junior Solace"_s, u"Tape Garden"_s, 1992, u"Dub"_s, 7,
            { u"Copper Wire"_s, u"Second Platform"_s, u"Night Porter"_s, u"Salt Letters"_s } },
        { u"Echolot"_s, u"Zimmer mit Hall"_s, 1991, u"Ambient"_s, 23,
            { u"Nebenan"_s, u"Ein Zimmer weiter"_s, u"Stille Post"_s }, 130 },
        { u"Ada Merriweather"_s, u"Velvet Turnstile"_s, 1971, u"Soul"_s, 16,
            { u"Paper Boats"_s, u"Turnstile"_s, u"The Long Way Round"_s } },
        { u"Kammerensemble Wildenau"_s, u"Musik für große Treppenhäuser"_s, 1993, u"Klassik"_s, 20,
            { u"Das Orchester der verlorenen Regenschirme steigt hinauf"_s, u"Absatz"_s } },
    };
    for (const DemoAlbum &album : albums)
        writeAlbum(folder, album);

    // The names of files and folders are all there is to know.
    const QString untagged = folder + u"/Kellerband/Probe im März"_s;
    createFolder(untagged);
    for (int i = 1; i <= 3; ++i)
        writeAudioFile(u"%1/Take %2.wav"_s.arg(untagged).arg(i), { .seconds = 12, .signal = tune(i) });

    const QString old = folder + u"/Alte Aufnahmen"_s;
    createFolder(old);
    writeAudioFile(old + u"/Diktiergerät.mp3"_s,
        { .seconds = 10, .sampleRate = 22'050, .channels = 1, .tags = { { "title", u"Notiz an mich"_s } } });
    writeAudioFile(old + u"/Café.flac"_s,
        { .seconds = 15,
            .tags = { { "title", u"Café"_s }, { "artist", u"Oskar Venn Trio"_s } },
            .signal = tune(7) });
    // Text under a .flac name gives the scan a file without audio in it.
    writeAtomically(old + u"/Beschädigt.flac"_s, "not audio");
}

void addDemoMusic(MusicLibraryStore &store)
{
    store.addSource(QStandardPaths::writableLocation(QStandardPaths::MusicLocation));
}

} // namespace Orvane
