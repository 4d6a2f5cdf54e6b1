/*
 * Exports label sets as PNG and PDF into temporary folders and checks the results from outside:
 * names by listing the folder, pixel sizes by loading the picture, page sizes by running pdfinfo.
 * The sets come from halfSet(), whose fixed millimetre sizes let the expected dots and points be
 * worked out by hand. A set that can't be drawn has to throw and leave the folder empty.
 */
#include "samplelabels.h"

#include "labels/labelexport.h"

#include "base/files.h"

#include <QDir>
#include <QImage>
#include <QProcess>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

QByteArray contentOf(const QString &path) { return readWhole(path, 100'000'000); }

// As poppler reads it.
QString pageSize(const QString &path)
{
    // Needs pdfinfo on the PATH. If it can't be started there is no output to search, and the
    // empty result fails the comparison in the caller.
    QProcess pdfinfo;
    pdfinfo.start(u"pdfinfo"_s, { path });
    pdfinfo.waitForFinished();
    for (const QByteArray &line : pdfinfo.readAllStandardOutput().split('\n')) {
        if (line.startsWith("Page size:"))
            return QString::fromLatin1(line.mid(line.indexOf(':') + 1).trimmed());
    }
    return {};
}

// With only two of its four labels designed.
LabelCombinedSet halfSet()
{
    LabelCombinedSet set = sampleLabelSet();
    set.outputs[0].profile.dimensions = { 68, 68 };
    set.outputs[1].elements.clear();
    set.outputs[2].profile.dimensions = { 60, 10 };
    set.outputs[3].elements.clear();
    set.componentGapMM = 2;
    return set;
}

} // namespace

class TestLabelExport : public QObject
{
    Q_OBJECT

private slots:
    void writesPicturesForThePrintersDots()
    {
        const QTemporaryDir folder;
        exportSetPNG(folder.path(), halfSet(), 300);
        // Two designed labels and the whole set make three files; an output without elements gets
        // none. QDir::Hidden would also show a hidden file left behind.
        QCOMPARE(QDir(folder.path()).entryList(QDir::Files | QDir::Hidden),
            QStringList({ u"Disc-Spine.png"_s, u"Disc.png"_s, u"MiniDisc-Label-Set.png"_s }));
        const QImage disc(folder.filePath(u"Disc.png"_s));
        // 68 mm / 25.4 * 300 dpi = 803.1 dots, and 300 dpi are 11811 dots per metre.
        QCOMPARE(disc.size(), QSize(803, 803));
        QCOMPARE(disc.dotsPerMeterX(), 11811);
        // 68, 2 and 10 mm
        QCOMPARE(QImage(folder.filePath(u"MiniDisc-Label-Set.png"_s)).size(), QSize(803, 945));
    }

    void writesPagesAsLargeAsTheLabels()
    {
        const QTemporaryDir folder;
        exportSetPDF(folder.path(), halfSet());
        // With 72 points to the inch, 68 / 25.4 * 72 = 192.756; the set is 68 + 2 + 10 = 80 mm
        // high, which makes 226.772.
        QCOMPARE(pageSize(folder.filePath(u"Disc.pdf"_s)), u"192.756 x 192.756 pts"_s);
        QCOMPARE(pageSize(folder.filePath(u"Disc-Spine.pdf"_s)), u"170.079 x 28.3465 pts"_s);
        QCOMPARE(pageSize(folder.filePath(u"MiniDisc-Label-Set.pdf"_s)), u"192.756 x 226.772 pts"_s);
    }

    void replacesNoFile()
    {
        const QTemporaryDir folder;
        exportSetPNG(folder.path(), halfSet(), 100);
        const QByteArray first = contentOf(folder.filePath(u"Disc.png"_s));
        LabelCombinedSet changed = halfSet();
        // One element less makes the second picture differ from the first, so the test can tell
        // which export each file came from.
        changed.outputs[0].elements.pop_back();
        exportSetPNG(folder.path(), changed, 100);
        QCOMPARE(contentOf(folder.filePath(u"Disc.png"_s)), first);
        QVERIFY(contentOf(folder.filePath(u"Disc (1).png"_s)) != first);
        QVERIFY(QFile::exists(folder.filePath(u"MiniDisc-Label-Set (1).png"_s)));
    }

    void refusesWhatCantBeDrawn_data()
    {
        QTest::addColumn<LabelCombinedSet>("set");
        LabelCombinedSet empty = halfSet();
        // halfSet() has already cleared outputs[1], so once outputs[0] is cleared too, no designed
        // label is left.
        empty.outputs.resize(2);
        empty.outputs[0].elements.clear();
        QTest::newRow("nothing designed") << empty;
        for (const double width : { 1e9, 500.1, 0.0, -4.0, qQNaN(), qInf() }) {
            LabelCombinedSet set = halfSet();
            set.outputs[0].profile.dimensions.widthMM = width;
            QTest::addRow("%g mm wide", width) << set;
        }
    }

    void refusesWhatCantBeDrawn()
    {
        QFETCH(LabelCombinedSet, set);
        const QTemporaryDir folder;
        QVERIFY_EXCEPTION_THROWN(exportSetPNG(folder.path(), set, 300), LabelExportError);
        QVERIFY_EXCEPTION_THROWN(exportSetPDF(folder.path(), set), LabelExportError);
        // Not even the label that could be drawn may be left behind.
        QVERIFY(QDir(folder.path()).isEmpty());
    }

    void tellsWhyAFileCantBeWritten()
    {
        // Linux lets nobody create files under /proc, not even root, so this fails whoever runs
        // the test.
        QVERIFY_EXCEPTION_THROWN(exportSetPNG(u"/proc/nowhere"_s, halfSet(), 100), FileError);
    }
};

QTEST_MAIN(TestLabelExport)
#include "tst_labelexport.moc"
