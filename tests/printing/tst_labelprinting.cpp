/*
 * Tests printing labels, from their place on the roll to the bytes that reach a simulated printer
 * over simulated USB. Orders are built from black boxes of known size, turned into raster jobs and
 * sent through the transport; the printer takes the stream apart into pages again, which are
 * compared with the drawing, with exact bytes or with page counts. Faults are set on the simulated
 * printer before printing, and the text shown to the user is compared. Most numbers are dots at
 * 300 dpi, millimetres / 25.4 * 300.
 */
#include "labels/minidisctemplatestore.h"
#include "printing/labelprinterror.h"
#include "printing/labelprintservice.h"
#include "printing/labelraster.h"
#include "simulatedprinter.h"
#include "simulatedusb.h"

#include <libusb.h>

#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

const LabelPrinterProfile &ql560()
{
    static const LabelPrinterProfile printer = LabelPrinterCatalog::brotherQL560();
    return printer;
}

// In the catalogue's order
enum Roll { Tape62, Tape29, Labels62x100, Labels29x90 };

MiniDiscLabelProfile profile(
    double width, double height, MiniDiscLabelArea area = MiniDiscLabelArea::FrontDisc)
{
    return { .id = u"label"_s, .area = area, .dimensions = { width, height, {} } };
}

LabelDesignElement blackBox(double x, double y, double width, double height)
{
    LabelDesignElement box;
    box.kind = LabelElementKind::Rectangle;
    box.xMM = x;
    box.yMM = y;
    box.widthMM = width;
    box.heightMM = height;
    box.backgroundHex = u"#000000"_s;
    box.foregroundHex = u"#000000"_s;
    // Fully transparent, so that no border widens the box beyond its measures.
    box.borderHex = u"#00000000"_s;
    return box;
}

LabelPrintOrder order(std::vector<MiniDiscLabelSetOutput> outputs, Roll roll = Tape62, double gapMM = 2)
{
    return { .set = { .outputs = std::move(outputs), .componentGapMM = gapMM },
        .printer = ql560(),
        .media = ql560().mediaProfiles.at(roll) };
}

LabelPrintOrder smallOrder()
{
    // The left half is black and the right half white, which tells left from right in the raster.
    return order({ { .profile = profile(10, 10), .elements = { blackBox(0, 0, 5, 10) } } });
}

template <class Work>
QString failureOf(const Work &work)
{
    // Empty when the work succeeds, so one string covers both outcomes.
    return Orvane::attempt(work).failure();
}

} // namespace

class TestLabelPrinting : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        m_usb = std::make_unique<SimulatedUsb>();
        m_printer = std::make_unique<SimulatedPrinter>();
        m_usb->plugIn(*m_printer);
        // Made last because it works on the bus. As the last member it is also destroyed first.
        m_transport = std::make_unique<BrotherQL560USBTransport>(*m_usb);
    }

    void placesLabels_data()
    {
        QTest::addColumn<MiniDiscLabelProfile>("label");
        QTest::addColumn<int>("roll");
        QTest::addColumn<QString>("expected");
        const auto spine = [](double width, double height) {
            return profile(width, height, MiniDiscLabelArea::DiscSpine);
        };
        const QString misfit = u"Das Label passt weder normal noch gedreht im Maßstab 1:1 auf „%1“."_s;

        // 60 mm are 709 dots, more than can be printed on this tape, so the label is turned. Its
        // 40 mm then lie across as 472 dots, and (720 - 472) / 2 = 124 are left free.
        QTest::newRow("too wide for the tape")
            << profile(60, 40) << int(Tape62) << u"turned 124+472 of 709"_s;
        // 25.9 mm are 306 dots and just fit. The 26 mm of the next row are 307, one too many, and
        // its 27 mm are no better.
        QTest::newRow("widest that stands upright")
            << profile(25.9, 60) << int(Tape29) << u"upright 408+306 of 709"_s;
        QTest::newRow("too wide both ways")
            << profile(26, 27) << int(Tape29) << misfit.arg(u"DK-22210 Endlosetikett"_s);
        QTest::newRow("too long for the label")
            << profile(58, 110) << int(Labels62x100) << misfit.arg(u"DK-11202 Versandetikett"_s);
        // 50 mm are 591 dots, starting at 64 of 720. The page has the full 1181 lines of 100 mm,
        // however short the label is.
        QTest::newRow("in the middle of the label")
            << profile(50, 40) << int(Labels62x100) << u"upright 64+591 of 1181"_s;
        QTest::newRow("narrow spine on the tape")
            << spine(3.5, 20) << int(Tape29) << u"upright 540+41 of 236"_s;
        // 62 mm would be 732 dots, but a spine may shrink to the 720 of a line where a front label
        // would be refused or turned.
        QTest::newRow("squeezed spine") << spine(62, 10) << int(Tape62) << u"upright 0+720 of 118"_s;
        QTest::newRow("larger than any label") << profile(
            10, 501) << int(Tape62) << u"Das Label konnte nicht als 300-dpi-Raster gerendert werden."_s;
    }
    void placesLabels()
    {
        QFETCH(const MiniDiscLabelProfile, label);
        QFETCH(const int, roll);
        QString placed;
        const QString failure = failureOf([&] {
            const LabelPrintLayout layout
                = labelPrintLayout(label, ql560().mediaProfiles.at(size_t(roll)), ql560(), true);
            placed = u"%1 %2+%3 of %4"_s.arg(layout.isRotated ? u"turned"_s : u"upright"_s)
                         .arg(layout.left)
                         .arg(layout.isRotated ? layout.dots.height() : layout.dots.width())
                         .arg(layout.linesOfPage);
        });
        // One of the two is empty, so an unexpected error appears in place of the position.
        QTEST(placed + failure, "expected");
    }

    void printsDotsWhereTheyBelong()
    {
        const auto jobs = makeLabelPrintJobs(smallOrder(), PrintLog(u"TEST"_s));
        QCOMPARE(jobs.size(), 1u);
        // The label has only 118 lines; the page is filled up to 300.
        QCOMPARE(jobs.front().rasterLineCount, 300u);
        // Three bytes of head announce 90 bytes, 720 dots. The label covers dots 301 to 418 and
        // its black half 301 to 359, but each line is sent mirrored, so the black ones are 360 to
        // 418: 45 empty bytes, then 7 * 8 + 3 = 59 dots. The length is given because the head
        // contains a zero byte.
        const QByteArray line = QByteArray("\x67\x00\x5A", 3) + QByteArray(45, '\0') + QByteArray(7, '\xFF')
            + '\xE0' + QByteArray(37, '\0');
        QCOMPARE(jobs.front().rasterData.first(93), line);
        // Every line of the label is the same, and none of the lines that fill up the page may be.
        QCOMPARE(jobs.front().rasterData.count(line), 118);
    }

    void printsWhatTheLabelShows_data()
    {
        QTest::addColumn<double>("width");
        QTest::addColumn<double>("height");
        QTest::addColumn<bool>("isTurned");
        QTest::newRow("upright") << 40.0 << 30.0 << false;
        // 70 mm are 827 dots, too many for a line of 720, so this label has to be turned.
        QTest::newRow("turned") << 70.0 << 30.0 << true;
    }
    void printsWhatTheLabelShows()
    {
        QFETCH(const double, width);
        QFETCH(const double, height);
        QFETCH(const bool, isTurned);
        // Not the same in a mirror, nor upside down.
        const LabelPrintOrder label = order({ { .profile = profile(width, height),
            .elements = { blackBox(2, 2, 20, 5), blackBox(2, 7, 5, 15) } } });
        m_transport->print(makeLabelPrintJobs(label, PrintLog(u"TEST"_s)), { 1, 1 });
        QCOMPARE(m_printer->pages().size(), 1u);
        QImage printed = m_printer->pages().front().picture.convertToFormat(QImage::Format_RGB32);
        // Turns the page back, so that the same points can be checked for both rows.
        if (isTurned)
            printed = printed.transformed(QTransform().rotate(90));
        const QImage drawn = combinedSetImage(label.set, 300);
        // The label is centred on a page that can be larger, so points on it are counted from this
        // corner.
        const QPoint corner((printed.width() - drawn.width()) / 2, (printed.height() - drawn.height()) / 2);
        // Two points are on the bars, three beside them. On the 40 by 30 mm label, 30 across would
        // be black in a mirror image and 26 down would be black upside down.
        for (const auto &[x, y, isBlack] : { std::tuple(15.0, 4.0, true), { 4.0, 18.0, true },
                 { 15.0, 18.0, false }, { 30.0, 4.0, false }, { 4.0, 26.0, false } }) {
            const QPoint dot(int(x / 25.4 * 300), int(y / 25.4 * 300));
            QCOMPARE(qGray(drawn.pixel(dot)) < 128, isBlack);
            QCOMPARE(qGray(printed.pixel(corner + dot)) < 128, isBlack);
        }
    }

    void printsASetInOneStrip()
    {
        QTemporaryDir folder;
        std::vector<MiniDiscLabelSetOutput> outputs;
        for (const MiniDiscLabelProfile &label :
            MiniDiscTemplateStore(folder.path()).makeNewTemplate().labelProfiles) {
            if (label.area != MiniDiscLabelArea::CaseSpine)
                outputs.push_back({ component(label.area), label, { blackBox(1, 1, 2, 2) } });
        }
        QCOMPARE(outputs.size(), 3u);
        m_transport->print(makeLabelPrintJobs(order(outputs), PrintLog(u"TEST"_s)), { 1, 1 });
        const std::vector<SimulatedPrinter::Page> pages = m_printer->pages();
        QCOMPARE(pages.size(), 1u);
        QVERIFY(pages.front().isCut);
        // The header repeats this number with the low byte first: 29 06 is 0x0629, 1577.
        QCOMPARE(pages.front().picture.height(), 1577);
        // 1577 lines of 93 bytes are 146661; the header's 30 bytes and one to end the page make up
        // the rest.
        QCOMPARE(pages.front().byteCount, 146692);
        QCOMPARE(pages.front().header.toHex(' ').toUpper(),
            "1B 69 7A 8E 0A 3E 00 29 06 00 00 00 00 1B 69 4D 40 1B 69 41 01 1B 69 4B 08 1B 69 64 23 00");
        const std::vector<int> sizes = m_printer->writeSizes();
        // Data goes out in pieces of at most 65536 bytes, and these three add up to the whole
        // page. Only the last writes are compared, as others may come before the page.
        QCOMPARE(std::vector(sizes.end() - 3, sizes.end()), (std::vector { 65536, 65536, 15620 }));
    }

    void printsAPageForEachLabelAndCopy()
    {
        m_printer->insert({ 62, 100 });
        const MiniDiscLabelSetOutput label { .profile = profile(10, 10),
            .elements = { blackBox(0, 0, 5, 10) } };
        auto jobs = makeLabelPrintJobs(
            order({ label, { .profile = profile(5, 5) }, label }, Labels62x100), PrintLog(u"TEST"_s));
        // On precut labels each label is a job of its own. The one in the middle has no elements
        // and is left out.
        QCOMPARE(jobs.size(), 2u);
        jobs.front().copies = 2;
        // A copy count below one still prints one page, so there are 2 + 1 = 3 in all.
        jobs.back().copies = -1;
        m_transport->print(jobs, { 1, 1 });
        QString pages;
        for (const SimulatedPrinter::Page &page : m_printer->pages())
            pages += u"%1%2 "_s.arg(int(page.header[11])).arg(page.isCut ? u"cut"_s : u""_s);
        // The twelfth header byte is 0 on the first page and 1 on the later ones, across jobs as
        // well as copies. Only the very last page is cut.
        QCOMPARE(pages, u"0 1 1cut "_s);
    }

    void saysWhatIsWrong_data()
    {
        QTest::addColumn<std::function<void(SimulatedPrinter &)>>("fault");
        QTest::addColumn<QString>("text");
        using Fault = std::function<void(SimulatedPrinter &)>;
        // Each lambda is wrapped in Fault because a test column takes exactly the type it was
        // declared with.
        QTest::newRow("wrong roll") << Fault([](SimulatedPrinter &printer) {
            printer.insert({ 29, 90 });
        }) << u"Falsches DK-Medium eingelegt. Erwartet: 62 mm Endlosetikett. Gefunden: 29 × 90 mm vorgestanzt."_s;
        QTest::newRow("cover") << Fault([](SimulatedPrinter &printer) { printer.setCoverOpen(true); })
                               << u"Die Abdeckung des QL-560 ist geöffnet."_s;
        QTest::newRow("never done") << Fault([](SimulatedPrinter &printer) {
            printer.setReportsPages(false);
        }) << u"Der Brother QL-560 hat den Abschluss des Druckauftrags nicht rechtzeitig bestätigt."_s;
        // The transfer reports success but moves no bytes. Simply trying again with the rest could
        // go on forever, so it has to count as a failure.
        QTest::newRow("takes nothing") << Fault([](SimulatedPrinter &printer) {
            printer.scriptWrites({ { 0, 0 } });
        }) << u"USB-Transfer zum Brother QL-560 fehlgeschlagen (keine Daten übertragen, 0)."_s;
        QTest::newRow("unplugged before") << Fault([](SimulatedPrinter &printer) { printer.unplug(); })
                                          << u"Brother QL-560 (USB 04F9:2027) wurde nicht gefunden."_s;
        QTest::newRow("in pieces, slowly") << Fault([](SimulatedPrinter &printer) {
            printer.setPrintingTime(20);
            // The first read times out but has already brought 20 bytes. They must be kept, as the
            // other 12 complete the answer.
            printer.scriptReads({ { 20, LIBUSB_ERROR_TIMEOUT }, { 12, 0 } });
            // Each write takes only part of the data, and the transport has to go on from where it
            // stopped.
            printer.scriptWrites({ { 150, 0 }, { 52, 0 }, { 2, 0 } });
        }) << QString();
    }
    void saysWhatIsWrong()
    {
        QFETCH(const std::function<void(SimulatedPrinter &)>, fault);
        // The fault comes after init() has plugged the printer in, so it meets a printer that was
        // working.
        fault(*m_printer);
        QTEST(failureOf([this] { printLabelSet(*m_transport, smallOrderAt({ 1, 1 }), {}); }), "text");
    }

    // Whenever the plug is pulled, the user is told, and the next print is whole.
    void outlivesAPulledPlug()
    {
        printLabelSet(*m_transport, smallOrderAt({ 1, 1 }), {});
        // An undisturbed print tells how many transfers there are to interrupt. The check for more
        // than four keeps the loop below from passing with hardly anything tried.
        const int transfers = m_printer->transferCount();
        QVERIFY(transfers > 4);
        for (int number = 0; number < transfers; ++number) {
            m_printer->unplugAtTransfer(number);
            m_usb->plugIn(*m_printer);
            QCOMPARE(failureOf([this] { printLabelSet(*m_transport, smallOrderAt(find()), {}); }),
                u"USB-Transfer zum Brother QL-560 fehlgeschlagen (LIBUSB_ERROR_NO_DEVICE, -4)."_s);
            // Turns the planned unplugging off before the printer is plugged in again.
            m_printer->unplugAtTransfer(-1);
            m_usb->plugIn(*m_printer);
            // Counted after the failed print, so only the new print is measured: exactly one page,
            // with nothing left over from the broken one.
            const size_t before = m_printer->pages().size();
            printLabelSet(*m_transport, smallOrderAt(find()), {});
            QCOMPARE(m_printer->pages().size(), before + 1);
        }
    }

private:
    static LabelPrintOrder smallOrderAt(BrotherQL560USBDevice device)
    {
        LabelPrintOrder label = smallOrder();
        label.destination = device;
        return label;
    }
    // Looks the printer up each time, since a printer plugged in again need not be found under its
    // former address. Throws if there is none.
    BrotherQL560USBDevice find() { return m_transport->discover(u"TEST"_s).at(0); }

    std::unique_ptr<SimulatedUsb> m_usb;
    std::unique_ptr<SimulatedPrinter> m_printer;
    std::unique_ptr<BrotherQL560USBTransport> m_transport;
};

QTEST_MAIN(TestLabelPrinting)
#include "tst_labelprinting.moc"
