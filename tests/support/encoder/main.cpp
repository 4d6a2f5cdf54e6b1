// Takes the encoder's arguments and no others, and writes silence of the right length in its place.

#include <QCoreApplication>
#include <QFile>
#include <QStringList>
#include <QThread>
#include <QtEndian>

#include <cstdio>

using namespace Qt::StringLiterals;

namespace {

int fail(const char *text)
{
    std::fputs(text, stderr);
    return 1;
}

} // namespace

int main(int argc, char **argv)
{
    const QCoreApplication application(argc, argv);
    // Tests choose a misbehaviour by the environment.
    const QByteArray behaviour = qgetenv("ORVANE_STAND_IN_ENCODER");
    if (behaviour == "blanks")
        return fail(" \n ");
    if (behaviour == "message")
        return fail("  Kein Platz für Frames \n");
    if (behaviour == "hang")
        QThread::sleep(60);
    if (behaviour == "talkative") {
        // More than any pipe holds.
        const QByteArray chatter(1024 * 1024, '.');
        std::fwrite(chatter.constData(), 1, std::size_t(chatter.size()), stdout);
        std::fwrite(chatter.constData(), 1, std::size_t(chatter.size()), stderr);
    }

    const QStringList given = application.arguments().mid(1);
    if (given.size() < 6)
        return fail("too few arguments");
    const QString &input = given.at(3);
    const QString &output = given.at(5);
    const QStringList lp2 { u"-e"_s, u"atrac3"_s, u"-i"_s, input, u"-o"_s, output, u"--container"_s, u"raw"_s,
        u"--bitrate"_s, u"128"_s, u"--nostdout"_s };
    const QStringList lp4 { u"-e"_s, u"atrac3_lp4"_s, u"-i"_s, input, u"-o"_s, output, u"--container"_s,
        u"raw"_s, u"--nostdout"_s };
    if (given != lp2 && given != lp4)
        return fail("wrong arguments");

    QFile wave(input);
    if (!wave.open(QIODevice::ReadOnly))
        return fail("no input");
    const QByteArray header = wave.read(44);
    // 16-bit stereo at 44.1 kHz, and a length that is true.
    if (header.mid(20, 4) != QByteArray::fromHex("01000200")
        || qFromLittleEndian<quint32>(header.constData() + 24) != 44100
        || qFromLittleEndian<quint32>(header.constData() + 40) != wave.size() - 44)
        return fail("wrong input format");

    constexpr qint64 samplesPerBlock = 1024;
    const qint64 samples = (wave.size() - 44) / 4;
    const qint64 blocks = (samples + samplesPerBlock - 1) / samplesPerBlock;
    QFile track(output);
    const QByteArray frames((behaviour == "odd" ? 1 : 0) + blocks * (given == lp2 ? 384 : 192), '\0');
    if (!track.open(QIODevice::WriteOnly) || track.write(frames) != frames.size())
        return fail("no output");
    return 0;
}
