/*
 * Checks the verdicts on single audio files and the listing of a folder. Generated files go
 * through check(), and the status and the German diagnosis are compared word for word; damaged
 * ones are made by altering the bytes of an intact file. All tests share one temporary folder, so
 * they keep to file names and subfolders of their own.
 */
#include "audiofiles.h"
#include "base/files.h"
#include "music/audiofileintegritychecker.h"

#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestIntegrityChecker : public QObject
{
    Q_OBJECT

private:
    AudioFileCheckResult check(const QString &name) const
    {
        return AudioFileIntegrityChecker::check(m_folder.filePath(name), {});
    }

    QTemporaryDir m_folder;

private slots:
    void judgesFiles_data()
    {
        QTest::addColumn<QString>("name");
        QTest::addColumn<AudioFileContent>("content");
        QTest::addColumn<AudioFileCheckStatus>("status");
        QTest::addColumn<QString>("diagnosis");
        // Has all the tags the checker asks for, so the rows below differ from it only in what
        // they change on their copies.
        const AudioFileContent tagged { .seconds = 2,
            .tags = { { "title", u"T"_s }, { "artist", u"A"_s }, { "album", u"B"_s }, { "date", u"1999"_s },
                { "genre", u"Rock"_s } } };
        QTest::newRow("intact") << u"a.flac"_s << tagged << AudioFileCheckStatus::Ok
                                << u"Vollständig bis EOF dekodierbar"_s;

        // Missing tags alone are worth just a notice. The diagnosis names them in a fixed order,
        // title before genre.
        AudioFileContent untitled = tagged;
        untitled.tags.remove("title");
        untitled.tags.remove("genre");
        QTest::newRow("tags missing") << u"b.flac"_s << untitled << AudioFileCheckStatus::Notice
                                      << u"Titel-Metadatum fehlt · Genre-Metadatum fehlt"_s;

        // 96 kbit/s lies below the limit of 128. The warning outranks the notice for the missing
        // artist, but the diagnosis gives both, the bitrate first.
        AudioFileContent poor = tagged;
        poor.tags.remove("artist");
        poor.encoder = "libmp3lame";
        poor.bitrate = 96'000;
        QTest::newRow("low bitrate") << u"c.mp3"_s << poor << AudioFileCheckStatus::Warning
                                     << u"Niedrige Bitrate unter 128 kbit/s · Interpret-Metadatum fehlt"_s;

        // Six channels and 22,050 Hz are each unusual; both remarks appear in one diagnosis.
        AudioFileContent surround = tagged;
        surround.channels = 6;
        surround.sampleRate = 22'050;
        QTest::newRow("unusual") << u"d.flac"_s << surround << AudioFileCheckStatus::Warning
                                 << u"Ungewöhnliche Sample-Rate · Mehrkanal-Audio"_s;

        // A raw AAC stream has no header that gives its length. This is still Ok, with a diagnosis
        // of its own.
        AudioFileContent unmeasured = tagged;
        unmeasured.bitrate = 192'000;
        unmeasured.seconds = 5;
        QTest::newRow("no length") << u"e.aac"_s << unmeasured << AudioFileCheckStatus::Ok
                                   << u"Bis EOF dekodierbar · Datei nennt keine Länge"_s;
    }

    void judgesFiles()
    {
        QFETCH(QString, name);
        QFETCH(AudioFileContent, content);
        writeAudioFile(m_folder.filePath(name), content);
        const AudioFileCheckResult result = check(name);
        QTEST(result.diagnosis, "diagnosis");
        QTEST(result.status, "status");
        // The format is the extension in capitals: "c.mp3" gives "MP3".
        QCOMPARE(result.format, name.section(u'.', -1).toUpper());
        // An estimate could be far off.
        QVERIFY(std::abs(result.durationSeconds.value_or(0) - content.seconds) < 0.1);
        QCOMPARE(result.channelCount, content.channels);
    }

    void findsDamage()
    {
        // Writes the bytes to x.flac, replacing what was there, and checks them. The diagnosis
        // only comes back with the status Error; otherwise "no error" makes the comparison fail.
        const auto diagnosis = [&](const QByteArray &content) {
            writeAtomically(m_folder.filePath(u"x.flac"_s), content);
            const AudioFileCheckResult result = check(u"x.flac"_s);
            return result.status == AudioFileCheckStatus::Error ? result.diagnosis : u"no error"_s;
        };
        writeAudioFile(m_folder.filePath(u"x.flac"_s), { .seconds = 5 });
        // Kept in memory because each call of diagnosis() overwrites the file.
        const QByteArray intact = readWhole(m_folder.filePath(u"x.flac"_s), 10'000'000);
        const QString undecodable = u"Decoder konnte Datei nicht vollständig bis EOF lesen."_s;
        // The beginning is intact, but the last third of the audio is missing.
        QCOMPARE(diagnosis(intact.first(intact.size() * 2 / 3)), undecodable);
        QByteArray flipped = intact;
        // One flipped bit in the middle leaves the size and the header as they were; only decoding
        // the audio can reveal it.
        flipped[flipped.size() / 2] = char(flipped[flipped.size() / 2] ^ 1);
        QCOMPARE(diagnosis(flipped), undecodable);
        QCOMPARE(diagnosis("no music"), u"Container oder Audiospur konnte nicht gelesen werden."_s);
        // A proper WAV file without any audio: it can be opened, but its duration is zero.
        writeAudioFile(m_folder.filePath(u"empty.wav"_s), { .seconds = 0 });
        QCOMPARE(check(u"empty.wav"_s).diagnosis, u"Die Audiodauer ist ungültig."_s);
        QCOMPARE(diagnosis(""), u"Datei ist leer oder keine reguläre Datei."_s);
        QCOMPARE(check(u"missing.flac"_s).diagnosis, u"Datei nicht gefunden."_s);
        // "." leads to the temporary folder itself, which exists but isn't a regular file.
        QCOMPARE(check(u"."_s).diagnosis, u"Datei ist leer oder keine reguläre Datei."_s);
    }

    void listsFolders()
    {
        const QString folder = m_folder.filePath(u"album"_s);
        createFolder(folder + u"/.hidden"_s);
        createFolder(folder + u"/CD 2"_s);
        // The contents don't matter here, as a single "x" is enough to be listed: the choice goes
        // by name. Hidden files, files in hidden folders and other extensions drop out.
        for (const QString &name : { u"Track 10.flac"_s, u"Track 2.flac"_s, u"notes.txt"_s, u".x.flac"_s,
                 u".hidden/y.flac"_s, u"CD 2/1.mp3"_s })
            writeAtomically(folder + u'/' + name, "x");
        // Subfolders are searched too, and "Track 2" precedes "Track 10" because numbers compare
        // by value.
        QCOMPARE(AudioFileIntegrityChecker::audioFiles(folder, {}),
            QStringList(
                { folder + u"/CD 2/1.mp3"_s, folder + u"/Track 2.flac"_s, folder + u"/Track 10.flac"_s }));
    }
};

QTEST_GUILESS_MAIN(TestIntegrityChecker)
#include "tst_integritychecker.moc"
