/*
 * Runs LabelPrintStore against a simulated printer on a simulated USB bus and checks what reaches
 * the printer, what the sheet shows and which signals go out. Before each test init() builds a
 * fresh chain of folder, settings, bus, printer and store, and cleanup() takes the store away
 * first. A test usually opens the sheet with present(), which waits for the printer to be found,
 * and then prints. Where something has to happen in the middle of a print, startLongPrint() holds
 * the job open until the test lets the printer report, unplugs it or destroys the store.
 */
#include "base/settings.h"
#include "netmd/netmdstore.h"
#include "printing/labelprintstore.h"
#include "simulatedprinter.h"
#include "simulatedrecorder.h"
#include "simulatedusb.h"

#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// Three outputs for three cases: a disc label of 30 x 30 mm, a spine of 5 x 30 mm, and a case
// spine without elements. The last has nothing to draw, and the tests expect it to be left out of
// the selection.
LabelCombinedSet smallSet()
{
    LabelDesignElement line;
    line.kind = LabelElementKind::Line;
    line.widthMM = 5;
    line.heightMM = 5;
    line.foregroundHex = u"#000000"_s;
    return { .outputs
        = { { .profile = { .id = u"disc"_s, .dimensions = { 30, 30, {} } }, .elements = { line } },
            { .component = MiniDiscLabelComponent::DiscSpine,
                .profile
                = { .id = u"spine"_s, .area = MiniDiscLabelArea::DiscSpine, .dimensions = { 5, 30, {} } },
                .elements = { line } },
            { .component = MiniDiscLabelComponent::CaseSpine, .profile = { .id = u"empty"_s } } } };
}

} // namespace

class TestLabelPrintStore : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        m_folder = std::make_unique<QTemporaryDir>();
        m_settings = std::make_unique<Settings>(m_folder->filePath(u"settings"_s));
        m_usb = std::make_unique<SimulatedUsb>();
        m_printer = std::make_unique<SimulatedPrinter>();
        m_usb->plugIn(*m_printer);
        m_store = std::make_unique<LabelPrintStore>(*m_usb, *m_settings);
    }
    // The store was built on this test's bus and settings, so it has to go before the next init()
    // replaces them.
    void cleanup() { m_store.reset(); }

    void printsOnceAndCloses()
    {
        QSignalSpy printed(m_store.get(), &LabelPrintStore::printed);
        present();
        QCOMPARE(m_store->selectedIDs(), (QStringList { u"disc"_s, u"spine"_s }));
        m_store->setSelected(u"spine"_s, false);
        startLongPrint();
        QVERIFY(m_store->isPrinting());
        // A second order during a running print has to be ignored: one signal and one page are
        // expected below.
        m_store->print();
        m_printer->setReportsPages(true);
        QTRY_VERIFY(!m_store->isPresented());
        QCOMPARE(printed.size(), 1);
        QCOMPARE(printed.front().front(), u"Brother QL-560"_s);
        QCOMPARE(m_printer->pages().size(), 1u);
        // 30 mm at 300 dots per inch are 30 / 25.4 * 300 = 354.3, so 354 rows. The spine is
        // deselected, which leaves this one page.
        QCOMPARE(m_printer->pages().front().picture.height(), 354);
    }

    void warnsOfWhatDoesNotFit()
    {
        present();
        // The disc measures 30 mm both ways, so turning it gains nothing on this tape; the 5 mm
        // spine fits. With nothing selected printing is barred too, but then there is no layout
        // error to show.
        m_store->setMediaIndex(1);
        QCOMPARE(m_store->layoutError(),
            u"Das Label passt weder normal noch gedreht im Maßstab 1:1 auf „DK-22210 Endlosetikett“."_s);
        QVERIFY(!m_store->canPrint());
        m_store->setSelected(u"disc"_s, false);
        QVERIFY(m_store->canPrint());
        m_store->setSelected(u"spine"_s, false);
        QVERIFY(!m_store->canPrint());
        QCOMPARE(m_store->layoutError(), QString());
    }

    // Who has closed the sheet hears of a failure elsewhere; another set's sheet says nothing of it.
    void tellsOfAFailureAfterTheSheet()
    {
        QSignalSpy failed(m_store.get(), &LabelPrintStore::printFailed);
        m_printer->setCoverOpen(true);
        present();
        m_store->print();
        QTRY_VERIFY(!m_store->isPrinting());
        QCOMPARE(m_store->errorMessage(), u"Die Abdeckung des QL-560 ist geöffnet."_s);
        QVERIFY(m_store->isPresented());
        // The sheet is still open and shows the message itself, so the signal stays silent.
        QCOMPARE(failed.size(), 0);

        m_printer->setCoverOpen(false);
        startLongPrint();
        m_store->dismiss();
        LabelCombinedSet other = smallSet();
        // One differing option is enough to make this another set than the one being printed.
        other.printCropMarks = true;
        m_store->present(other);
        m_printer->unplug();
        QTRY_VERIFY(!m_store->isPrinting());
        // The message is checked only after print and refresh have both come to rest, so that a
        // late one would be noticed.
        QTRY_VERIFY(!m_store->isRefreshing());
        QCOMPARE(failed.size(), 1);
        QCOMPARE(m_store->errorMessage(), QString());
    }

    // The sheet comes back as the one that ordered the print, whatever the gap is now.
    void tellsOfThePrintWhenOpenedAgain()
    {
        // No event loop runs between present() and the return, so the reopened sheet must know its
        // printer at once, without a new search. The gap goes from 2 to 3 mm on the first call and
        // to 4 on the second.
        const auto printAndOpenAgain = [this] {
            startLongPrint();
            m_store->dismiss();
            m_store->setComponentGapMM(m_store->componentGapMM() + 1);
            LabelCombinedSet set = smallSet();
            set.componentGapMM = m_store->componentGapMM();
            m_store->present(set);
            return m_store->isPresented() && m_store->isPrinterFound() && !m_store->isRefreshing();
        };
        present();
        QVERIFY(printAndOpenAgain());
        // The page has to be with the printer before the plug is pulled, so that the failure falls
        // into the wait for its report.
        QTRY_VERIFY(!m_printer->pages().empty());
        m_printer->unplug();
        QTRY_VERIFY(!m_store->isPrinting());
        QVERIFY(m_store->isPresented());
        QCOMPARE(m_store->errorMessage(),
            u"USB-Transfer zum Brother QL-560 fehlgeschlagen (LIBUSB_ERROR_NO_DEVICE, -4)."_s);
        QVERIFY(!m_store->isPrinterFound() && !m_store->canPrint());

        m_usb->plugIn(*m_printer);
        m_store->refreshPrinter();
        QTRY_VERIFY(m_store->canPrint());
        QVERIFY(printAndOpenAgain());
        m_printer->setReportsPages(true);
        // The reopened sheet counts as the one that ordered the print, so success closes it.
        QTRY_VERIFY(!m_store->isPresented());
    }

    void keepsTheGap()
    {
        QCOMPARE(m_store->componentGapMM(), 2.0);
        m_store->setComponentGapMM(12);
        // A second store on the same settings reads the value back, and 12 mm has become the upper
        // limit of 10.
        QCOMPARE(LabelPrintStore(*m_usb, *m_settings).componentGapMM(), 10.0);
    }

    // Both find their device at the same ports, and neither keeps the other from it.
    void printsWhileARecorderRecords()
    {
        SimulatedSession::provideKeys(*m_settings, m_folder->filePath(u"keys.json"_s));
        SimulatedRecorder recorder;
        recorder.insert({ .title = "Empty" });
        m_usb->plugIn(recorder);
        NetMDStore recording(*m_usb, *m_settings);
        recording.startMonitoring();
        QTRY_VERIFY(recording.canWrite());
        present();

        NetMDEncodedTrack track { .title = u"One"_s, .format = NetMDTransferFormat::SpStereo };
        track.titleBytes = "One";
        track.bytes = QByteArray(2'048'000, 'x');
        // Started before the print and awaited after it, so that both jobs are under way together.
        // waitFor() keeps the event loop running for both.
        auto recorded = recording.transfer({ track }, {}, {}, {});
        m_store->print();
        QVERIFY(QCoro::waitFor(std::move(recorded)).isComplete());
        QTRY_VERIFY(!m_store->isPrinting());
        QCOMPARE(m_printer->pages().size(), 1u);
        QCOMPARE(recorder.disc()->tracks.size(), 1u);
    }

    // The end of the program doesn't wait a minute and a half for a printer that says nothing.
    void endsWhilePrinting()
    {
        present();
        startLongPrint();
        QTRY_VERIFY(!m_printer->pages().empty());
        QElapsedTimer timer;
        timer.start();
        // Destroys the store in the middle of the job. The simulated bus runs in real time here,
        // so the timer measures the true wait.
        m_store.reset();
        QVERIFY(timer.elapsed() < 30'000);
    }

private:
    // A failed QTRY_VERIFY leaves just this helper, not the test that called it; the test's own
    // checks then run on without a printer.
    void present()
    {
        m_store->present(smallSet());
        QTRY_VERIFY(m_store->isPrinterFound());
    }

    // It lasts until the printer may report the page.
    void startLongPrint()
    {
        // No test switches real time off again; the next init() brings a new bus.
        m_usb->useRealTime();
        m_printer->setReportsPages(false);
        m_store->print();
    }

    // Each member stands after those it is built from, so destruction in reverse order takes the
    // store first.
    std::unique_ptr<QTemporaryDir> m_folder;
    std::unique_ptr<Settings> m_settings;
    std::unique_ptr<SimulatedUsb> m_usb;
    std::unique_ptr<SimulatedPrinter> m_printer;
    std::unique_ptr<LabelPrintStore> m_store;
};

// The Q_OBJECT class is defined in this source file, so its moc output has to be included below,
// or the meta-object is undefined at link time.
QTEST_MAIN(TestLabelPrintStore)
#include "tst_labelprintstore.moc"
