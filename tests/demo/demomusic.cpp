#include "demomusic.h"

#include "audiofiles.h"
#include "democovers.h"

#include "base/files.h"

#include <array>
#include <cmath>
#include <numbers>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// A plucked note every quarter of a second, another tune for each number.
std::function<double(qint64, int)> tune(int number)
{
    constexpr int sampleRate = 44'100;
    constexpr qint64 noteLength = sampleRate / 4;
    return [number](qint64 frame, int channel) {
        constexpr std::array steps { 0, 3, 7, 10, 12, 7, 5, 3 };
        const qint64 note = frame / noteLength;
        const int step = steps[size_t(note * (number + 1) + note / 8) % steps.size()];
        const double pitch = 165 * std::exp2((step + number) / 12.0);
        const double time = double(frame % noteLength) / sampleRate;
        return 0.2 * std::exp(-6 * time) * std::sin(2 * std::numbers::pi * (pitch + channel) * time);
    };
}

void writeAlbum(
    const QString &folder, const QString &artist, const QString &album, int cover, const QStringList &titles)
{
    createFolder(folder);
    for (int i = 0; i < titles.size(); ++i) {
        writeAudioFile(
            u"%1/%2 %3.flac"_s.arg(folder, QString::number(i + 1).rightJustified(2, u'0'), titles.at(i)),
            { .seconds = 14.0 + 5 * (i % 3),
                .tags = { { "title", titles.at(i) }, { "artist", artist }, { "album", album },
                    { "track", QString::number(i + 1) }, { "date", u"1997"_s } },
                .cover = demoCover(cover),
                .signal = tune(cover + i) });
    }
}

} // namespace

void writeDemoMusic(const QString &home)
{
    const QString folder = home + u"/Musik"_s;
    const QString configuration = qEnvironmentVariable("XDG_CONFIG_HOME");
    createFolder(configuration);
    writeAtomically(configuration + u"/user-dirs.dirs"_s, "XDG_MUSIC_DIR=\"" + folder.toUtf8() + "\"\n");

    writeAlbum(folder + u"/Pale Arcade/Low Tide Radio"_s, u"Pale Arcade"_s, u"Low Tide Radio"_s, 4,
        { u"Sendepause"_s, u"Grüße vom Deich"_s, u"Langwelle"_s, u"Rauschen, später Musik"_s, u"Ebbe"_s });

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
    writeAtomically(old + u"/Beschädigt.flac"_s, "not audio");
}

} // namespace Orvane
