/*
 * Builds FLAC files byte by byte, lets FLACTagWriter change or read them, and compares what comes
 * out with bytes or fields put together by hand. The helpers in the unnamed namespace make single
 * blocks and join them with a long stretch of fake sound, so the expected files need no FLAC
 * library. Before a test function or data row runs, init() provides an empty folder and the path
 * of a file that does not exist yet. The _data functions fill tables, which the functions of the
 * same name fetch row by row.
 */
#include "audio/flactagerror.h"
#include "audio/flactagwriter.h"
#include "base/files.h"

#include <QDir>
#include <QFileInfo>
#include <QTemporaryDir>
#include <QTest>
#include <QtEndian>

#include <csignal>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// Block types as FLAC numbers them in the low seven bits of a block header. Future is a number
// without a meaning in the format, to show that unknown blocks survive an update.
enum Type {
    StreamInfo = 0,
    Padding = 1,
    Application = 2,
    SeekTable = 3,
    Comment = 4,
    Picture = 6,
    Future = 99
};

struct Block
{
    int type;
    QByteArray body;
};

// Gives four bytes, lowest first, as Vorbis comments store lengths and counts. frontCover()
// reverses them, since picture blocks store the highest byte first.
QByteArray number(qint64 value)
{
    QByteArray bytes(4, Qt::Uninitialized);
    qToLittleEndian(quint32(value), bytes.data());
    return bytes;
}

// The body holds the vendor after its length, the number of entries, then each entry after its own
// length. An empty list gives 4 + 6 + 4 = 14 bytes. The vendor must match the one FLACTagWriter
// writes, because whole files are compared.
Block comments(const QByteArrayList &entries)
{
    QByteArray body = number(6) + "Orvane" + number(entries.size());
    for (const QByteArray &entry : entries)
        body += number(entry.size()) + entry;
    return { Comment, body };
}

Block frontCover(const QByteArray &data)
{
    const auto bigEndian = [](qint64 value) {
        QByteArray bytes = number(value);
        std::reverse(bytes.begin(), bytes.end());
        return bytes;
    };
    // Eight numbers and ten letters stand besides the data: 8 * 4 + 10 = 42 bytes. The 10 is the
    // length of "image/jpeg", the 0 after it an empty description, and 640 and 480 must agree with
    // m_cover.
    return { Picture,
        bigEndian(3) + bigEndian(10) + "image/jpeg" + bigEndian(0) + bigEndian(640) + bigEndian(480)
            + bigEndian(24) + bigEndian(0) + bigEndian(data.size()) + data };
}

// Sound that is no sound shows that nobody looks at it.
const QByteArray sound = "\xFF\xF8 frames " + QByteArray(3'000'000, 'x');

QByteArray flac(const std::vector<Block> &blocks)
{
    QByteArray bytes = "fLaC";
    for (size_t index = 0; index < blocks.size(); ++index) {
        const Block &block = blocks[index];
        // The top bit of the first header byte marks the last metadata block, after which the
        // sound begins. A comment block starts with 0x84 at the end and with 0x04 elsewhere.
        const char isLast = index + 1 == blocks.size() ? '\x80' : '\0';
        bytes += char(block.type | isLast);
        // The length has three bytes, highest first, so a body can have at most 2^24 - 1 =
        // 16,777,215 bytes.
        bytes += char(block.body.size() >> 16);
        bytes += char(block.body.size() >> 8);
        bytes += char(block.body.size());
        bytes += block.body;
    }
    return bytes + sound;
}

} // namespace

class TestFLACTagWriter : public QObject
{
    Q_OBJECT

private:
    const FLACCoverArtwork m_cover { "new", u"image/jpeg"_s, 640, 480 };

    // A stream info block has 34 bytes. Their content is filler that has to come back unchanged.
    const Block m_info { StreamInfo, QByteArray(34, 'i') };
    const Block m_old { Picture, "old picture" };

    std::unique_ptr<QTemporaryDir> m_folder;
    QString m_path;

    void write(const QByteArray &bytes) { writeAtomically(m_path, bytes); }
    // The largest file here, made of the largest cover and the sound, stays just under 20 million
    // bytes.
    QByteArray content() const { return readWhole(m_path, 50'000'000); }
    // Hidden entries count too, so a temporary file left behind shows up even if its name begins
    // with a dot.
    QStringList entries() const
    {
        return QDir(m_folder->path()).entryList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot);
    }

private slots:
    // Replacing the pointer deletes the folder of the test before, so nothing carries over.
    void init()
    {
        m_folder = std::make_unique<QTemporaryDir>();
        m_path = m_folder->filePath(u"a.flac"_s);
    }

    void changesOnlyWhatItIsGiven()
    {
        const std::vector<Block> others { m_info, { SeekTable, "points" }, { Application, "data" },
            { Future, "" }, { Padding, QByteArray(100, '\0') } };
        std::vector<Block> before = others;
        // The comments sit between other blocks, with a title in two spellings, a repeated
        // performer, an entry without "=" and one that is not valid UTF-8.
        before.insert(before.begin() + 2,
            comments({ "title=Old", "REPLAYGAIN_TRACK_GAIN=-7 dB", "PERFORMER=A", "GENRE=Pop", "PERFORMER=B",
                "no name", "LATIN=\xE4\xF6\xFC", "TITLE=Old too", "ARTIST=Band" }));
        std::vector<Block> after = others;
        // The comment block moves to the end. Both titles and the genre are gone, the other
        // entries keep their bytes and order, and the new fields follow as ALBUM, TITLE although
        // the call names TITLE first.
        after.push_back(comments({ "REPLAYGAIN_TRACK_GAIN=-7 dB", "PERFORMER=A", "PERFORMER=B", "no name",
            "LATIN=\xE4\xF6\xFC", "ARTIST=Band", "ALBUM=Ä", "TITLE=New" }));
        write(flac(before));
        // An empty value removes a field, as for GENRE here.
        FLACTagWriter::update(
            { { u"TITLE"_s, u"New"_s }, { u"GENRE"_s, {} }, { u"ALBUM"_s, u"Ä"_s } }, {}, false, m_path);
        QVERIFY(content() == flac(after));
        QCOMPARE(entries(), QStringList(u"a.flac"_s));
    }

    void replacesPicturesOnRequest_data()
    {
        QTest::addColumn<bool>("replace");
        QTest::addColumn<bool>("hasCover");
        QTest::addColumn<QByteArray>("result");
        // The file under test has no comment block, yet one without entries is expected after an
        // update that changes no field.
        const Block none = comments({});
        const Block cover = frontCover("new");
        QTest::newRow("keep") << false << false << flac({ m_info, m_old, m_old, none });
        QTest::newRow("remove") << true << false << flac({ m_info, none });
        QTest::newRow("replace") << true << true << flac({ m_info, none, cover });
        QTest::newRow("add") << false << true << flac({ m_info, m_old, m_old, none, cover });
    }

    void replacesPicturesOnRequest()
    {
        QFETCH(bool, replace);
        QFETCH(bool, hasCover);
        QFETCH(QByteArray, result);
        write(flac({ m_info, m_old, m_old }));
        FLACTagWriter::update({}, hasCover ? std::optional(m_cover) : std::nullopt, replace, m_path);
        QVERIFY(content() == result);
    }

    void refusesWhatItCannotWriteWhole_data()
    {
        QTest::addColumn<QByteArray>("file");
        QTest::addColumn<qsizetype>("coverSize");
        QTest::addColumn<QString>("message");
        const QByteArray good = flac({ m_info, m_old });
        // The numbers and the type take 42 bytes of 16,777,215.
        constexpr qsizetype largest = 16'777'215 - 42;
        // 16,777,173 bytes of cover and the 42 others fill the block length exactly; one byte more
        // no longer fits.
        QTest::newRow("largest cover") << good << largest << QString();
        QTest::newRow("larger") << good << largest + 1 << u"FLAC-Dateien nehmen höchstens 16"_s;
        QTest::newRow("other file") << QByteArray("RIFF") << qsizetype(1) << u"Ungültiger FLAC-Header."_s;
        // The cut comes right after the stream info block, which is not marked as the last one
        // because a picture followed it.
        QTest::newRow("no last block")
            << good.first(4 + 4 + 34) << qsizetype(1) << u"Unvollständige FLAC-Metadaten."_s;
        // After the signature and the block header, 12 of the 34 promised bytes are left.
        QTest::newRow("half a block")
            << good.first(20) << qsizetype(1) << u"Unvollständiger FLAC-Metadatenblock."_s;
    }

    void refusesWhatItCannotWriteWhole()
    {
        QFETCH(QByteArray, file);
        QFETCH(qsizetype, coverSize);
        QFETCH(QString, message);
        write(file);
        FLACCoverArtwork cover = m_cover;
        cover.data = QByteArray(coverSize, 'c');
        QString description;
        try {
            FLACTagWriter::update({}, cover, true, m_path);
        } catch (const FLACTagError &error) {
            description = error.description();
        }
        // An empty message stands for success. Every text contains it, so the second condition is
        // needed to catch an unexpected error.
        QVERIFY2(description.contains(message) && description.isEmpty() == message.isEmpty(),
            qPrintable(description));
        // The file must differ after a success and be the same to the byte after a refusal.
        QCOMPARE(content() == file, !message.isEmpty());
        QCOMPARE(entries(), QStringList(u"a.flac"_s));
    }

    void keepsModeAndLinks()
    {
        write(flac({ m_info }));
        QFile::setPermissions(m_path, QFile::ReadOwner | QFile::WriteOwner | QFile::ReadGroup);
        // Read back instead of taken from the call above, since Qt may also report flags for the
        // current user.
        const auto mode = QFile::permissions(m_path);
        const QString link = m_folder->filePath(u"link.flac"_s);
        QFile::link(m_path, link);
        // The update goes through the link: the link has to stay one, and its target gets the new
        // title and keeps its mode.
        FLACTagWriter::update({ { u"TITLE"_s, u"New"_s } }, {}, false, link);
        QVERIFY(QFileInfo(link).isSymLink());
        QCOMPARE(FLACTagWriter::fields(m_path)[u"TITLE"_s], u"New"_s);
        QCOMPARE(QFile::permissions(m_path), mode);
    }

    // The kernel ends a process, or refuses to write, at the byte given.
    void theFileIsWholeWhateverHappens_data()
    {
        QTest::addColumn<qint64>("limit");
        const qint64 size = flac({ m_info, comments({ "TITLE=New" }) }).size();
        // The limits stop the new file before its first byte, in the stream info, in the comments,
        // in the sound and one byte before its end.
        for (const qint64 limit : { qint64(0), qint64(10), qint64(60), size / 2, size - 1 })
            QTest::addRow("%lld", limit) << limit;
    }

    void theFileIsWholeWhateverHappens()
    {
        QFETCH(qint64, limit);
        const QByteArray old = flac({ m_info, comments({ "TITLE=Old" }) });
        write(old);
        const auto update = [this] {
            FLACTagWriter::update({ { u"TITLE"_s, u"New"_s } }, {}, false, m_path);
        };
        // The limits apply to the child alone, so the parent can go on writing. _exit() ends the
        // child without exit handlers and without flushing output buffers copied from the parent.
        const auto runLimited = [&](void (*onLimit)(int)) {
            const pid_t child = ::fork();
            if (child == 0) {
                const rlimit sizes { rlim_t(limit), rlim_t(limit) };
                ::setrlimit(RLIMIT_FSIZE, &sizes);
                // The default action of SIGXFSZ also dumps core, which this prevents.
                const rlimit noCore {};
                ::setrlimit(RLIMIT_CORE, &noCore);
                std::signal(SIGXFSZ, onLimit);
                try {
                    update();
                } catch (const FileError &) {
                    ::_exit(1);
                }
                ::_exit(0);
            }
            int status = 0;
            ::waitpid(child, &status, 0);
            return status;
        };

        // With the signal ignored, the write fails with an error instead. Status 1 means that it
        // arrived as a FileError, after which no extra file may remain.
        const int full = runLimited(SIG_IGN);
        QVERIFY(WIFEXITED(full) && WEXITSTATUS(full) == 1);
        QVERIFY(content() == old);
        QCOMPARE(entries(), QStringList(u"a.flac"_s));

        // Here the signal kills the child, which can clean up nothing, so only the old content is
        // checked. The update after it must succeed whatever was left.
        QVERIFY(WIFSIGNALED(runLimited(SIG_DFL)));
        QVERIFY(content() == old);
        update();
        QCOMPARE(FLACTagWriter::fields(m_path)[u"TITLE"_s], u"New"_s);
    }

    void readsFields_data()
    {
        QTest::addColumn<QByteArray>("file");
        QTest::addColumn<QMap<QString, QString>>("fields");
        const QMap<QString, QString> none;
        // Names are compared in capitals, values of one name are joined with a comma, and only the
        // first "=" separates. The LATIN entry is not valid UTF-8 and drops out, while an empty
        // ARTIST stays.
        const Block some = comments({ "title=A", "no name", "Title=B=C", "LATIN=\xE4", "ARTIST=" });
        const QMap<QString, QString> values { { u"TITLE"_s, u"A, B=C"_s }, { u"ARTIST"_s, u""_s } };
        QTest::newRow("comments") << flac({ m_info, m_old, some }) << values;
        // The last entry promises 7 bytes and has 6, "ARTIxx". It is dropped, and the ones before
        // it still count.
        QTest::newRow("cut short") << flac({ m_info, { Comment, some.body.chopped(3) + "xx" }, m_old })
                                   << QMap<QString, QString> { { u"TITLE"_s, u"A, B=C"_s } };
        // A total after the slash fills TRACKTOTAL, but an explicit DISCTOTAL of 4 wins over the 2
        // in "1/2".
        QTest::newRow("numbers with their totals")
            << flac({ comments({ "TRACKNUMBER=3/12", "DISCNUMBER=1/2", "DISCTOTAL=4" }) })
            << QMap<QString, QString> { { u"TRACKNUMBER"_s, u"3/12"_s }, { u"TRACKTOTAL"_s, u"12"_s },
                   { u"DISCNUMBER"_s, u"1/2"_s }, { u"DISCTOTAL"_s, u"4"_s } };
        QTest::newRow("absurd lengths") << flac({ m_info, { Comment, QByteArray(20, '\xFF') } }) << none;
        QTest::newRow("no comments") << flac({ m_info }) << none;
        QTest::newRow("other file") << QByteArray("ID3") << none;
        // 60 bytes end right after the number of entries: 42 up to the comment block, 4 for its
        // header, 14 for vendor and count.
        QTest::newRow("half a file") << flac({ m_info, some }).first(60) << none;
    }

    void readsFields()
    {
        QFETCH(QByteArray, file);
        write(file);
        QTEST(FLACTagWriter::fields(m_path), "fields");
    }

    // init() only chooses the path. A file that is no FLAC reads as empty fields, but one that is
    // missing has to throw.
    void aMissingFileIsAnError()
    {
        QVERIFY_EXCEPTION_THROWN(FLACTagWriter::fields(m_path), FileError);
        QVERIFY_EXCEPTION_THROWN(FLACTagWriter::update({}, {}, false, m_path), FileError);
    }
};

QTEST_GUILESS_MAIN(TestFLACTagWriter)
#include "tst_flactagwriter.moc"
