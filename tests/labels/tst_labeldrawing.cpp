/*
 * Draws labels into images and checks single pixels, the extent of the ink or the difference
 * between two pictures. Most tests put one element in the middle of a 20 × 20 mm label and look at
 * places given in pixels. Others compare the output for screen, print and PDF, draw on several
 * threads, or load and scale pictures, including SVG pictures that refer to files. The PDF
 * comparison needs the program pdftoppm.
 */
#include "samplelabels.h"

#include "labels/labelpdf.h"
#include "labels/labelpictureloader.h"

#include <QBuffer>
#include <QPainter>
#include <QProcess>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>
#include <QtConcurrentRun>

#include <functional>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

constexpr double inch = 25.4;
// Opaque white, as QImage::pixel() returns it, with the alpha in the highest byte.
constexpr QRgb white = 0xffffffff;

// Writes the set as a PDF and has pdftoppm turn it back into pixels. The result is a null image if
// the PDF can't be written or is empty.
QImage pageImage(const LabelCombinedSet &set, double pixelsPerMM)
{
    const QTemporaryDir folder;
    QFile file(folder.filePath(u"label.pdf"_s));
    if (!file.open(QFile::WriteOnly) || file.write(combinedSetPDF(set)) <= 0)
        return {};
    // The data has to be out of the buffer before another process reads the file.
    file.close();
    // pdftoppm takes pixels per inch, hence the factor. With -singlefile it adds no page number,
    // so the name of the picture is known in advance.
    QProcess::execute(u"pdftoppm"_s,
        { u"-r"_s, QString::number(pixelsPerMM * inch), u"-png"_s, u"-singlefile"_s, file.fileName(),
            folder.filePath(u"page"_s) });
    return QImage(folder.filePath(u"page.png"_s));
}

// The largest difference of any colour between two pictures of a label, seen from so far that thin lines and
// rounded pixels don't count.
int difference(const QImage &picture, const QImage &other)
{
    // Scaling to a fixed 34 × 34 makes pictures of different resolution comparable pixel by pixel.
    // The format has three bytes per pixel, so the loop below runs over 34 × 3 = 102 colour values
    // in a row.
    const auto fromAfar = [](const QImage &image) {
        return image.scaled(34, 34, Qt::IgnoreAspectRatio, Qt::SmoothTransformation)
            .convertToFormat(QImage::Format_RGB888);
    };
    const QImage left = fromAfar(picture);
    const QImage right = fromAfar(other);
    int largest = 0;
    for (int y = 0; y < left.height(); ++y) {
        for (int x = 0; x < left.width() * 3; ++x)
            largest = std::max(largest, std::abs(left.scanLine(y)[x] - right.scanLine(y)[x]));
    }
    return largest;
}

// One element on a label of 20 × 20 mm, at 10 pixels a millimetre unless told otherwise.
QImage drawn(const LabelDesignElement &element, double pointsPerMM = 10, const QByteArray &cover = {})
{
    MiniDiscLabelSetOutput label;
    label.profile.dimensions = { 20, 20 };
    label.elements = { element };
    // One output makes the whole set, so the picture is just this label: 200 × 200 pixels at 10
    // per millimetre.
    LabelCombinedSet set { { label } };
    set.metadata.coverData = cover;
    // combinedSetImage() takes pixels per inch, so the scale per millimetre is multiplied by 25.4.
    return combinedSetImage(set, pointsPerMM * inch);
}

// In the middle of that label, from (5, 5) to (15, 15).
LabelDesignElement element(LabelElementKind kind)
{
    LabelDesignElement element;
    element.kind = kind;
    // At 10 pixels per millimetre the box runs from pixel 50 to 150 in both directions, with its
    // centre at (100, 100). The places in the tests below are worked out from this.
    element.xMM = element.yMM = 5;
    element.widthMM = element.heightMM = 10;
    element.fontName = u".AppleSystemUIFont"_s;
    element.fontSize = 14;
    element.foregroundHex = u"#FF0000"_s;
    // The alpha comes last, so this background is transparent. Read in QColor's own order, alpha
    // first, it would be opaque yellow.
    element.backgroundHex = u"#FFFFFF00"_s;
    element.borderHex = u"#0000FF"_s;
    return element;
}

// Where the picture isn't white.
QRect inkOf(const QImage &image)
{
    // Pixels that are only partly covered count as well, so the result can be slightly larger than
    // the shape itself. A white picture gives an empty rectangle.
    QRegion ink;
    for (int y = 0; y < image.height(); ++y) {
        for (int x = 0; x < image.width(); ++x) {
            if (image.pixel(x, y) != white)
                ink += QRect(x, y, 1, 1);
        }
    }
    return ink.boundingRect();
}

// Twice as wide as high by default, which shows whether a picture keeps its shape in a square box.
QByteArray pngOf(const QColor &color, QSize size = { 20, 10 })
{
    QImage image(size, QImage::Format_RGB32);
    image.fill(color);
    QByteArray bytes;
    QBuffer buffer(&bytes);
    image.save(&buffer, "PNG");
    return bytes;
}

} // namespace

class TestLabelDrawing : public QObject
{
    Q_OBJECT

private slots:
    void looksTheSameWhereverItIsDrawn()
    {
        const LabelCombinedSet set = labelWithEveryKind();
        const QImage printed = combinedSetImage(set, 300);
        // A label of 68 mm: 68 / 25.4 × 300 = 803.1.
        QCOMPARE(printed.size(), QSize(803, 803));
        // Out of 255, and measured after scaling down, so it allows for smoothing but not for
        // something missing or shifted.
        constexpr int sameToTheEye = 20;
        QCOMPARE_LE(difference(printed, combinedSetImage(set, 4 * inch)), sameToTheEye);
        QCOMPARE_LE(difference(printed, combinedSetImage(set, 8 * inch)), sameToTheEye);
        // pageImage() takes pixels per millimetre, unlike combinedSetImage(), and turns this back
        // into 300 per inch.
        QCOMPARE_LE(difference(printed, pageImage(set, 300 / inch)), sameToTheEye);
    }

    void breaksLinesAtTheSameWordsAtEveryScale()
    {
        LabelCombinedSet set = labelWithEveryKind();
        LabelDesignElements &elements = set.outputs.front().elements;
        // The braces copy the first element before the assignment drops the old list, so the
        // reference into that list does no harm.
        elements = { elements.front() };
        elements.front().heightMM = 40;
        // About fifty widths, because two scales may agree at one width and break at different
        // words at the next. A word on another line moves enough ink to pass the limit.
        for (double width = 20; width < 40; width += 0.4) {
            elements.front().widthMM = width;
            const int largest = difference(combinedSetImage(set, 300), combinedSetImage(set, 4 * inch));
            QVERIFY2(largest < 25, qPrintable(u"%1 at %2 mm"_s.arg(largest).arg(width)));
        }
    }

    void drawsEachKindAsDescribed_data()
    {
        using Kind = LabelElementKind;
        using Change = std::function<void(LabelDesignElement &)>;
        QTest::addColumn<LabelElementKind>("kind");
        QTest::addColumn<Change>("change");
        QTest::addColumn<QPoint>("place");
        QTest::addColumn<QColor>("color");

        const QColor red(255, 0, 0);
        const QColor blue(0, 0, 255);
        const QColor blank(255, 255, 255);
        const Change none = [](LabelDesignElement &) {};
        const Change thick = [](LabelDesignElement &element) { element.lineWidth = 1; };
        // Each row names the kind, a change to the standard element, a pixel at 10 per millimetre
        // and the colour expected there.
        const auto row = [](const char *name, Kind kind, const Change &change, QPoint place, QColor color) {
            QTest::newRow(name) << kind << change << place << color;
        };

        // A line of one pixel centred on y = 100 covers half of row 99 and half of row 100. Half
        // red on white gives 255, 128, 128.
        row("line, at least a pixel thick", Kind::Line, none, { 100, 100 }, QColor(255, 128, 128));
        // 1 mm is 10 pixels, so the line covers rows 95 to 104. Row 96 is inside, row 107 in the
        // next row is outside, and x = 51 shows that the line starts at the left edge of its box.
        row("line across its frame", Kind::Line, thick, { 51, 96 }, red);
        row("nothing beside the line", Kind::Line, thick, { 100, 107 }, blank);

        // A frame's line is centred on the edge at 50 and reaches from 45 to 55, so 46 is blue
        // although it lies outside the box.
        row("frame on the edge, half outside", Kind::Frame, thick, { 46, 100 }, blue);
        row("frame without a filling", Kind::Frame, thick, { 100, 100 }, blank);
        row(
            "second frame", Kind::Frame,
            [](LabelDesignElement &element) {
                element.lineWidth = 1;
                element.shapeStyle = LabelShapeStyle::DoubleFrame;
            },
            { 75, 100 }, blue);
        const Change rounded = [](LabelDesignElement &element) {
            element.lineWidth = 0.2;
            element.shapeStyle = LabelShapeStyle::RoundedRectangle;
        };
        row("rounded corner", Kind::Frame, rounded, { 51, 51 }, blank);

        const Change filled = [](LabelDesignElement &element) {
            element.backgroundHex = u"#FF0000"_s;
            element.shapeStyle = LabelShapeStyle::DoubleFrame;
        };
        row("filled rectangle", Kind::Rectangle, filled, { 100, 100 }, red);
        row("rectangles have no second frame", Kind::Rectangle, filled, { 53, 100 }, red);

        const Change text = [](LabelDesignElement &element) {
            element.lineWidth = 1;
            element.backgroundHex = u"#FF0000"_s;
        };
        row("text on its background", Kind::Text, text, { 100, 100 }, red);
        // Here showsTextBorder isn't set, and the border is drawn because the line has a width. It
        // lies within the box, from 50 to 60, so 52 is blue and 47 in the next row stays blank.
        row("text border of a design without the choice", Kind::Text, text, { 52, 100 }, blue);
        row("text border within the frame only", Kind::Text, text, { 47, 100 }, blank);
        row(
            "no text border", Kind::Text,
            [](LabelDesignElement &element) {
                element.lineWidth = 1;
                element.showsTextBorder = false;
            },
            { 52, 100 }, blank);
        // The choice alone isn't enough: without a line width there is no border, not even one of
        // a single pixel.
        row(
            "no text border without a width", Kind::Text,
            [](LabelDesignElement &element) { element.showsTextBorder = true; }, { 50, 100 }, blank);

        // Symbol names are compared with case. This one differs from the known name in the next
        // row by its capitals only, and nothing is drawn for it.
        row(
            "unknown symbol", Kind::Symbol,
            [](LabelDesignElement &element) { element.symbolName = u"custom:MiniDisc"_s; }, { 100, 100 },
            blank);
        row(
            "edge of the MiniDisc", Kind::Symbol,
            [](LabelDesignElement &element) {
                element.lineWidth = 1;
                element.symbolName = u"custom:minidisc"_s;
            },
            { 60, 100 }, red);

        row(
            "own picture", Kind::Image,
            [](LabelDesignElement &element) { element.imageData = pngOf(Qt::red); }, { 100, 100 }, red);
        // 20 × 10 pixels fitted into a box of 100 × 100 become 100 × 50, in rows 75 to 125. Row 70
        // is above the picture.
        row(
            "picture in its own shape", Kind::Image,
            [](LabelDesignElement &element) { element.imageData = pngOf(Qt::red); }, { 100, 70 }, blank);
        // Turned by 90 degrees, the picture covers columns 75 to 125 over the full height, so row
        // 55 is now inside.
        row(
            "turned picture", Kind::Image,
            [](LabelDesignElement &element) {
                element.imageData = pngOf(Qt::red);
                element.rotationDegrees = 90;
            },
            { 100, 55 }, red);
        // Without a picture of its own the element shows the disc's cover, which the test passes
        // in green.
        row("cover", Kind::Image, none, { 100, 100 }, QColor(0, 255, 0));
        // Data that can't be decoded gives a grey placeholder and doesn't fall back to the green
        // cover, so a broken picture remains visible as such.
        row(
            "own picture that is none", Kind::Image,
            [](LabelDesignElement &element) { element.imageData = QByteArray("none"); }, { 100, 130 },
            QColor(142, 142, 147));
    }

    void drawsEachKindAsDescribed()
    {
        QFETCH(LabelElementKind, kind);
        QFETCH(std::function<void(LabelDesignElement &)>, change);
        QFETCH(QPoint, place);
        QFETCH(QColor, color);
        LabelDesignElement changed = element(kind);
        change(changed);
        // The green cover is passed for all kinds, so it would also show up where it doesn't
        // belong.
        const QColor found = drawn(changed, 10, pngOf(Qt::green)).pixelColor(place);
        // The colour that is furthest off decides. A difference of up to 3 is left for rounding.
        const int off = std::max({ std::abs(found.red() - color.red()),
            std::abs(found.green() - color.green()), std::abs(found.blue() - color.blue()) });
        QVERIFY2(off <= 3, qPrintable(found.name()));
    }

    void keepsTextsReadableAndTheirRealSize()
    {
        LabelDesignElement text = element(LabelElementKind::Text);
        // An H has straight edges and nothing below the baseline, so the height of its ink is the
        // height of a capital.
        text.text = u"H"_s;
        text.fontSize = 20;
        // 20 points are 20 / 2.835 = 7.05 mm, or 70.5 pixels at this scale, and 0.727 of that is
        // about 51 pixels. The second check draws four times as large and expects four times the
        // height.
        const double height = inkOf(drawn(text, 10)).height();
        // A capital of Inter is 0.727 times as high as its font.
        QCOMPARE_LE(std::abs(height - 20 / 2.835 * 10 * 0.727), 2.0);
        QCOMPARE_LE(std::abs(inkOf(drawn(text, 40)).height() - 4 * height), 5.0);
    }

    void keepsBadgesWholeAndInTheirFrames()
    {
        LabelDesignElement badge = element(LabelElementKind::Symbol);
        badge.symbolName = u"badge:LP2"_s;
        const QRect whole = inkOf(drawn(badge, 20));
        for (const double shrinking : { 2, 4 }) {
            // Turns the measured pixels back into millimetres and offers the badge a half, then a
            // quarter of the width it needs. It has to shrink as a whole, so its height must go
            // down by the same factor instead of its text being cut off.
            badge.widthMM = whole.width() / 20.0 / shrinking;
            const QRect shrunk = inkOf(drawn(badge, 20));
            QCOMPARE_LE(std::abs(shrunk.width() - whole.width() / shrinking), 3.0);
            QCOMPARE_LE(std::abs(shrunk.height() - whole.height() / shrinking), 3.0);
        }
        badge.widthMM = 10;
        // Smaller than the least size a badge is drawn at, so the height measured below comes from
        // that limit.
        badge.fontSize = 1;
        // A type of one millimetre, and the box around it.
        const double smallest = inkOf(drawn(badge, 40)).height() / 40.0;
        QVERIFY2(smallest > 1.5 && smallest < 2, qPrintable(QString::number(smallest)));
    }

    void showsTheDiscsDataOrPlaceholders()
    {
        LabelDesignElement bound = element(LabelElementKind::Text);
        bound.dataBinding = LabelDataBinding::Year;
        LabelDesignElement written = element(LabelElementKind::Text);
        written.text = u"2026"_s;
        // drawn() fills in only the cover, so the bound element has no year to show. It has to
        // look exactly like a written 2026, the placeholder for a year.
        QCOMPARE(drawn(bound), drawn(written));
    }

    void cutsTheLabelToItsOutline()
    {
        LabelDesignElement ground = element(LabelElementKind::Rectangle);
        // Reaches from -10 to 90 mm and so beyond all sides of the label, which leaves the outline
        // as the only thing that can limit the red.
        ground.xMM = ground.yMM = -10;
        ground.widthMM = ground.heightMM = 100;
        ground.backgroundHex = u"#FF0000"_s;
        MiniDiscLabelProfile profile;
        // The third number is the corner radius of 2 mm, which is 20 pixels here.
        profile.dimensions = { 20, 20, 2 };

        QImage screen(250, 250, QImage::Format_ARGB32_Premultiplied);
        screen.fill(Qt::transparent);
        QPainter painter(&screen);
        drawLabel(painter, profile, { ground }, { 10 });
        painter.end();
        QCOMPARE(screen.pixelColor(100, 1), QColor(Qt::red));
        // The corner's centre is at (20, 20), and this pixel is about 25 away from it, more than
        // the radius of 20. On the screen the outside stays transparent, while a printed picture
        // is white there.
        QCOMPARE(screen.pixelColor(2, 2).alpha(), 0);
        QCOMPARE(screen.pixelColor(201, 100).alpha(), 0);

        LabelCombinedSet set { { { MiniDiscLabelComponent::Disc, profile, { ground } } } };
        set.printCropMarks = true;
        const QImage printed = combinedSetImage(set, 10 * inch);
        // The crop marks are drawn inside the label's edge and don't make the picture larger.
        QCOMPARE(printed.size(), QSize(200, 200));
        // Two pixels wide, and square although the label's corners are round.
        QCOMPARE(printed.pixelColor(1, 1), QColor(Qt::black));
        QCOMPARE(printed.pixelColor(100, 1), QColor(Qt::black));
        QCOMPARE(printed.pixelColor(100, 2), QColor(Qt::red));
        // Between the square mark and the round corner the paper shows: about 23 pixels from the
        // corner's centre, and already past the two pixels of the mark.
        QCOMPARE(printed.pixelColor(3, 3), QColor(Qt::white));
    }

    void stacksTheLabelsOfASet()
    {
        LabelDesignElement ground = element(LabelElementKind::Rectangle);
        ground.xMM = ground.yMM = -10;
        ground.widthMM = ground.heightMM = 100;
        ground.backgroundHex = u"#FF0000"_s;
        const auto label = [&](double width, double height, const LabelDesignElements &elements) {
            MiniDiscLabelSetOutput output;
            output.profile.dimensions = { width, height };
            output.elements = elements;
            return output;
        };
        LabelCombinedSet set { { label(40, 30, { ground }), label(70, 70, {}), label(10, 20, { ground }) } };
        // The label of 70 × 70 mm has no elements and drops out. If it stayed, it would set the
        // width and add a second gap.
        set = withoutEmptyLabels(set);
        set.componentGapMM = 2;
        // The widest label gives the width, and the heights add up with one gap: 30 + 2 + 20 = 52.
        // Crop marks don't change this.
        QCOMPARE(combinedSetSizeMM(set), QSizeF(40, 52));
        set.printCropMarks = true;
        QCOMPARE(combinedSetSizeMM(set), QSizeF(40, 52));
        set.printCropMarks = false;
        const QImage strip = combinedSetImage(set, 10 * inch);
        // The last row of the first label, since 30 mm end at pixel 300. The gap then runs to 320
        // and stays white although the red ground reaches far beyond its label.
        QCOMPARE(strip.pixelColor(20, 299), QColor(Qt::red));
        QCOMPARE(strip.pixelColor(200, 310), QColor(Qt::white));
        // The narrow label is centred: (40 - 10) / 2 = 15 mm, so it starts at pixel 150.
        QCOMPARE(strip.pixelColor(151, 321), QColor(Qt::red));
        QCOMPARE(strip.pixelColor(148, 321), QColor(Qt::white));

        // The gap is held between 0 and 10 mm: 25 gives 30 + 10 + 20 = 60, and -3 gives 50.
        set.componentGapMM = 25;
        QCOMPARE(combinedSetSizeMM(set).height(), 60.0);
        set.componentGapMM = -3;
        QCOMPARE(combinedSetSizeMM(set).height(), 50.0);
        // No labels also means no gaps, so the size mustn't become negative.
        QCOMPARE(combinedSetSizeMM({}), QSizeF(0, 0));
    }

    // So that a drag has to paint only what it changes.
    void paintsWithinTheAreaThatItNames()
    {
        const LabelCombinedSet set = labelWithEveryKind();
        const auto &[component, profile, elements] = set.outputs.front();
        // Not a whole number, so that edges fall between pixels and the smoothed ones beside them
        // have to be in the painted area too.
        constexpr double pointsPerMM = 9.7;
        // Repaints an area as a drag would: clip, clear, then draw the label again. The picture is
        // passed by value, so the caller's copy stays as it was.
        const auto draw = [&](const LabelDesignElements &shown, const QRectF &area, QImage screen) {
            QPainter painter(&screen);
            painter.setClipRect(area);
            painter.setCompositionMode(QPainter::CompositionMode_Clear);
            painter.fillRect(area, Qt::transparent);
            // In Clear mode everything painted erases, so the normal mode has to be back before
            // the label is drawn.
            painter.setCompositionMode(QPainter::CompositionMode_SourceOver);
            drawLabel(painter, profile, shown, { pointsPerMM, set.metadata });
            // The painter must let go of the picture before it is returned.
            painter.end();
            return screen;
        };
        // Large enough for the whole label: 68 × 9.7 = 659.6.
        QImage empty(660, 660, QImage::Format_ARGB32_Premultiplied);
        empty.fill(Qt::transparent);
        const QImage whole = draw(elements, empty.rect(), empty);
        for (const LabelDesignElement &moved : elements) {
            LabelDesignElements others = elements;
            std::erase(others, moved);
            // Rounded outwards to whole pixels, so that no partly covered pixel is left out.
            const QRectF area = paintedArea(moved, pointsPerMM).toAlignedRect();
            // Starts from the label without this element and repaints only the area. If the
            // element left a trace outside it, or the neighbours inside weren't restored, the
            // result would differ from the whole picture.
            QCOMPARE(draw(elements, area, draw(others, empty.rect(), empty)), whole);
            // Without a limit, an area as large as the label would pass the check above as well.
            QCOMPARE_LE(area.width(), moved.widthMM * pointsPerMM * 1.5 + 20);
        }
    }

    void drawsOnAnyThread()
    {
        const LabelCombinedSet set = sampleLabelSet();
        // Captures the set by value, so each thread works on data that outlives the call.
        const auto draw = [set] { return combinedSetImage(set, 200); };
        QFuture<QImage> first = QtConcurrent::run(draw);
        QFuture<QImage> second = QtConcurrent::run(draw);
        // result() waits for the thread, and the same set is drawn on the test's own thread for
        // comparison. The pictures must agree in each pixel.
        QCOMPARE(first.result(), combinedSetImage(set, 200));
        QCOMPARE(second.result(), first.result());
    }

    void neverWaitsForAPictureOnTheScreen()
    {
        LabelPictureLoader loader;
        QSignalSpy loaded(&loader, &LabelPictureLoader::loaded);
        // No other test here uses magenta, so a picture kept from an earlier one can't answer the
        // first call.
        const LabelPictureRequest small { pngOf(Qt::magenta), { 40, 40 } };
        LabelPictureRequest large = small;
        large.box = { 80, 80 };

        // The first call returns nothing and starts the loading; the signal tells when to ask
        // again.
        QVERIFY(!loader.picture(small));
        QVERIFY(loaded.wait());
        // 20 × 10 fitted into 40 × 40 gives 40 × 20, so pictures for the screen are enlarged as
        // well.
        QCOMPARE(loader.picture(small)->size(), QSize(40, 20));
        // Until the larger one is there, the smaller one stands in.
        QCOMPARE(loader.picture(large)->size(), QSize(40, 20));
        QVERIFY(loaded.wait());
        QCOMPARE(loader.picture(large)->size(), QSize(80, 40));
        // Lets a surplus signal arrive before counting. Asking for a picture that is already there
        // mustn't load it again.
        QCoreApplication::processEvents();
        QCOMPARE(loaded.count(), 2);
    }

    // Or dragging one of them would decode both again at each step.
    void keepsLargeFilesAtAllTheirSizes()
    {
        std::vector<LabelPictureRequest> requests;
        for (const QColor &color : { QColor(Qt::yellow), QColor(Qt::gray) }) {
            // A PNG ends with its own end marker, so the 40 million zero bytes after it make the
            // file large without changing the picture.
            const PictureData file = pngOf(color) + QByteArray(40'000'000, '\0');
            for (const int side : { 20, 40, 60 })
                requests.push_back({ file, { side, side } });
        }
        // Decodes all six requests, two files at three sizes, before checking that none of them
        // has pushed another out.
        std::ranges::for_each(requests, labelPicture);
        QVERIFY(std::ranges::all_of(requests,
            [](const LabelPictureRequest &request) { return keptLabelPicture(request).has_value(); }));
    }

    void storesNoMoreThanThePictureHasInAPage()
    {
        // The last value forbids enlarging, so 20 × 10 stays as it is even in a box of 800 × 800.
        // Shrinking still works: a width of 10 gives 10 × 5.
        QCOMPARE(labelPicture({ pngOf(Qt::cyan), { 800, 800 }, false }).size(), QSize(20, 10));
        QCOMPARE(labelPicture({ pngOf(Qt::cyan), { 10, 800 }, false }).size(), QSize(10, 5));
    }

    void drawsOfAnSvgPictureOnlyWhatIsInIt_data()
    {
        QTest::addColumn<QByteArray>("address");
        QTest::addColumn<QColor>("color");
        QVERIFY(m_folder.isValid());
        // Closed when this function returns, so the picture is completely written before the first
        // row is tested.
        QFile file(m_folder.filePath(u"private.png"_s));
        QVERIFY(file.open(QFile::WriteOnly));
        file.write(pngOf(Qt::red));
        const QByteArray path = file.fileName().toUtf8();
        // An SVG picture that names the file and is itself passed as embedded data. It checks that
        // the rule also holds one level further down.
        const QByteArray nested = "<svg xmlns='http://www.w3.org/2000/svg' "
                                  "xmlns:xlink='http://www.w3.org/1999/xlink' viewBox='0 0 20 10'><image "
                                  "width='20' height='10' xlink:href='"
            + path + "'/></svg>";
        QTest::newRow("a picture of its own")
            << "data:image/png;base64," + pngOf(Qt::red).toBase64() << QColor(Qt::red);
        QTest::newRow("a file") << path << QColor(Qt::blue);
        QTest::newRow("a file's address") << "file://" + path << QColor(Qt::blue);
        QTest::newRow("a file named by a picture within")
            << "data:image/svg+xml;base64," + nested.toBase64() << QColor(Qt::blue);
    }

    void drawsOfAnSvgPictureOnlyWhatIsInIt()
    {
        QFETCH(QByteArray, address);
        QFETCH(QColor, color);
        LabelDesignElement picture = element(LabelElementKind::Image);
        // A blue ground with the picture in question on top: red appears only if that picture was
        // drawn. The declaration and the remark at the start mean that the data can't be
        // recognised as SVG by its first tag alone.
        picture.imageData = QByteArray("<?xml version='1.0'?><!-- made by hand -->"
                                       "<svg xmlns='http://www.w3.org/2000/svg' "
                                       "xmlns:xlink='http://www.w3.org/1999/xlink' viewBox='0 0 20 10'>"
                                       "<rect width='20' height='10' fill='#0000ff'/>"
                                       "<image width='20' height='10' xlink:href='"
            + address + "'/></svg>");
        QCOMPARE(drawn(picture).pixelColor(100, 100), color);
    }

    // Files are read by the rules of their format alone, so their numbers may be anything.
    void survivesAnyNumbers()
    {
        const LabelDesignElements elements = labelWithEveryKind().outputs.front().elements;
        for (const double number : { -1e300, -1.0, 0.0, 1e-300, 1e9, 1e300 }) {
            // The element is a copy, so the changes stay within this round.
            for (LabelDesignElement element : elements) {
                using Field = double LabelDesignElement::*;
                for (const Field field : { &LabelDesignElement::xMM, &LabelDesignElement::widthMM,
                         &LabelDesignElement::heightMM, &LabelDesignElement::rotationDegrees,
                         &LabelDesignElement::fontSize, &LabelDesignElement::lineWidth }) {
                    // Puts the number in and keeps the old value, which is restored below. Only
                    // one field is extreme at a time, so a failure points to that field.
                    const double kept = std::exchange(element.*field, number);
                    // Reaching this line without a crash or an endless loop is the main point. The
                    // size comes from the label alone: 20 mm × 4 = 80 pixels.
                    QCOMPARE(drawn(element, 4).size(), QSize(80, 80));
                    element.*field = kept;
                }
            }
        }
    }

private:
    // Lives as long as the test object, because the picture written by the data function must
    // exist while its rows run.
    const QTemporaryDir m_folder;
};

// Fonts and pictures need a GUI application, which this macro creates.
QTEST_MAIN(TestLabelDrawing)
#include "tst_labeldrawing.moc"
