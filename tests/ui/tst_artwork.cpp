/*
 * Tests how pictures are decoded, cropped and handed to QML, when a placeholder takes their place,
 * and whether the symbol table matches the program. The striped inputs show by colour which part
 * of a picture survived. load() sends an address through ArtworkProvider and waits for the
 * response, with bytes coming from a callback registered through addSource or from a living
 * UnsavedArtwork. A source is registered before the request that needs it.
 */
#include "base/pictures.h"
#include "ui/artworkprovider.h"
#include "ui/look.h"
#include "ui/theme/symbols.h"
#include "ui/unsavedartwork.h"

#include <QBuffer>
#include <QImageWriter>
#include <QPainter>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickItem>
#include <QSignalSpy>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// Red, green and blue side by side or one above the other; a square cut from the middle is all green.
QByteArray stripes(QSize size)
{
    QImage image(size, QImage::Format_RGB32);
    image.fill(Qt::green);
    const bool isWide = size.width() > size.height();
    // For 900 by 300, red covers x 0 to 299 and blue 600 to 899, leaving green between. A square
    // size is striped top to bottom.
    const QRect first(
        0, 0, isWide ? size.width() / 3 : size.width(), isWide ? size.height() : size.height() / 3);
    QPainter painter(&image);
    painter.fillRect(first, Qt::red);
    painter.fillRect(isWide ? first.translated(size.width() - first.width(), 0)
                            : first.translated(0, size.height() - first.height()),
        Qt::blue);
    painter.end();
    QByteArray bytes;
    QBuffer buffer(&bytes);
    image.save(&buffer, "PNG");
    return bytes;
}

// A PNG file of a few bytes that claims to be as large as PNG allows.
QByteArray bomb()
{
    QByteArray bytes = stripes({ 3, 1 });
    // Width and height, four bytes each, follow the 8-byte signature, the chunk length and "IHDR",
    // hence offset 16. The new checksum keeps a decoder from rejecting the file as merely damaged
    // before it looks at the size.
    bytes.replace(16, 8, QByteArray::fromHex("7fffffff7fffffff"));
    // The header's checksum, of "IHDR" and its 13 bytes.
    quint32 sum = 0xffffffff;
    for (const char c : bytes.mid(12, 17)) {
        sum ^= uchar(c);
        for (int bit = 0; bit < 8; ++bit)
            sum = (sum >> 1) ^ (sum & 1 ? 0xedb88320 : 0);
    }
    sum = ~sum;
    // PNG stores the checksum highest byte first, right behind the 17 bytes it covers: 12 + 17 =
    // 29.
    for (int i = 0; i < 4; ++i)
        bytes[29 + i] = char(sum >> (24 - 8 * i));
    return bytes;
}

QImage load(const QString &address, int edge)
{
    ArtworkProvider provider;
    const std::unique_ptr<QQuickImageResponse> response(
        provider.requestImageResponse(address, { edge, edge }));
    QSignalSpy finished(response.get(), &QQuickImageResponse::finished);
    // A response that never finishes yields a null image, which fails the size check in
    // coverFillsTheSquare().
    if (!finished.wait())
        return {};
    // The caller owns the factory that textureFactory() returns.
    const std::unique_ptr<QQuickTextureFactory> texture(response->textureFactory());
    return texture->image();
}

} // namespace

class ArtworkTest : public QObject
{
    Q_OBJECT

private slots:
    void coverFillsTheSquare_data()
    {
        QTest::addColumn<QByteArray>("bytes");
        QTest::addColumn<bool>("isCover");
        QTest::newRow("wide") << stripes({ 900, 300 }) << true;
        QTest::newRow("tall") << stripes({ 300, 900 }) << true;
        QTest::newRow("smaller than shown") << stripes({ 30, 10 }) << true;
        QTest::newRow("missing") << QByteArray() << false;
        QTest::newRow("no image") << "%PDF-1.4 not a cover"_ba << false;
        // Signature and header take 33 bytes, so the size is still readable while the pixel data
        // is incomplete.
        QTest::newRow("cut off") << stripes({ 900, 300 }).left(60) << false;
        QTest::newRow("claims 2 billion pixels a side") << bomb() << false;
        // The square is green, so drawing this SVG would make both sampled points green and fail
        // the row.
        QTest::newRow("names other files")
            << R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><rect width="9" height="9" fill="#0f0"/></svg>)"_ba
            << false;
    }

    void coverFillsTheSquare()
    {
        QFETCH(const QByteArray, bytes);
        QFETCH(const bool, isCover);
        const QString id = QString::fromLatin1(QTest::currentDataTag());
        ArtworkProvider::addSource(u"test"_s, [&](const QString &) { return bytes; });

        const QImage image = load(u"test/%1#20,2"_s.arg(id), 200);

        QCOMPARE(image.size(), QSize(200, 200));
        QCOMPARE(image.pixelColor(0, 0).alpha(), 0);
        // Filling 200 by 200 from the wide picture scales it to 600 by 200 and keeps the green
        // middle. Squeezed in whole, it would show red at x 40 and blue at x 160.
        const QColor left = image.pixelColor(40, 100);
        const QColor right = image.pixelColor(160, 100);
        QCOMPARE(left == QColor(Qt::green) && right == QColor(Qt::green), isCover);
        if (!isCover)
            QVERIFY2(left.blue() > left.green() && image.pixelColor(100, 100) != left,
                "the placeholder with its disc");
    }

    void photoIsTurnedAndFitsTheWantedSize()
    {
        QByteArray bytes;
        QBuffer buffer(&bytes);
        QImageWriter writer(&buffer, "JPEG");
        // The turn makes 900 by 300 into 300 by 900, with red on top and blue at the bottom.
        writer.setTransformation(QImageIOHandler::TransformationRotate90);
        QVERIFY(writer.write(QImage::fromData(stripes({ 900, 300 }))));

        const QImage within = readPicture(bytes, { 200, 600 }, Qt::KeepAspectRatio);
        QCOMPARE(within.size(), QSize(200, 600));
        // Each stripe is 200 high here, so y 100 is red and y 500 blue. JPEG is lossy, hence
        // thresholds instead of exact colours.
        QVERIFY(within.pixelColor(100, 100).red() > 200 && within.pixelColor(100, 500).blue() > 200);
        QCOMPARE(readPicture(bytes, { 200, 200 }, Qt::KeepAspectRatio).height(), 200);
        // Expanding covers the wanted square without cropping: the width becomes 200 and the
        // height stays in proportion at 600.
        QCOMPARE(readPicture(bytes, { 200, 200 }, Qt::KeepAspectRatioByExpanding).size(), QSize(200, 600));
    }

    void viewAsksForItsId()
    {
        // These characters have a meaning of their own in a URL, and decoding "%41" once too often
        // would turn it into "A".
        const QString id = u"AC/DC & Söhne #1? 100%41"_s;
        QString asked;
        // Declared before the engine, like the string, so both outlive it and the view while the
        // source may still use them.
        QSemaphore answered;
        ArtworkProvider::addSource(u"album"_s, [&](const QString &wanted) {
            asked = wanted;
            answered.release();
            return QByteArray();
        });
        QQmlEngine engine;
        installLook(engine);
        QQmlComponent component(&engine);
        component.setData("import Orvane.Ui\nArtworkView { size: 112 }", {});
        const std::unique_ptr<QObject> view(component.createWithInitialProperties(
            { { u"source"_s, ArtworkProvider::url(u"album"_s, id, u"v 2"_s) } }));
        QVERIFY2(view, qPrintable(component.errorString()));

        // Waiting here runs no event loop, so the source has to be called without one. Acquiring
        // also makes the write to the string visible if it came from another thread.
        QVERIFY(answered.tryAcquire(1, 5000));
        QCOMPARE(asked, id);
    }

    void unsavedCoverLivesAsLongAsItsObject()
    {
        QString address;
        {
            UnsavedArtwork artwork;
            artwork.setBytes(stripes({ 900, 300 }));
            // Keeps what follows "artwork/", the form load() passes to the provider.
            address = artwork.url().section(u"artwork/"_s, 1);
            QCOMPARE(load(address, 90).pixelColor(45, 45), QColor(Qt::green));
            artwork.setBytes({});
            QVERIFY(artwork.url().isEmpty());
        }
        QVERIFY(load(address + u"#9,1"_s, 90).pixelColor(45, 45) != QColor(Qt::green));
    }

    void everySymbolIsInTheProgram()
    {
        QFile table(QStringLiteral(SYMBOL_TABLE));
        QVERIFY(table.open(QFile::ReadOnly));
        int count = 0;
        while (!table.atEnd()) {
            const QString line = QString::fromUtf8(table.readLine());
            if (line.startsWith(u'#'))
                continue;
            const QString name = line.section(u' ', 0, 0);
            QImage image(32, 32, QImage::Format_ARGB32_Premultiplied);
            image.fill(Qt::transparent);
            // The copy shares its pixels until painting detaches the other image, so it stays
            // blank for the comparison.
            const QImage empty = image;
            QPainter painter(&image);
            Symbols::paint(painter, image.rect(), name, Qt::red);
            painter.end();
            QVERIFY2(image != empty, qPrintable(name));
            ++count;
        }
        // Equal counts catch a symbol the program has but the table lacks, which the loop cannot
        // notice.
        QCOMPARE(Symbols::names().size(), count);
        // Has to precede the call that warns; the test also fails if this exact message never
        // appears.
        QTest::ignoreMessage(QtWarningMsg, "There is no symbol \"nonsense\" in symbols.txt");
        QVERIFY(Symbols::url(u"nonsense"_s).isEmpty());
    }
};

QTEST_MAIN(ArtworkTest)

#include "tst_artwork.moc"
