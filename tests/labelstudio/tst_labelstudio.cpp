/*
 * Runs the label studio's screen with its stores, settings and a simulated printer, but without a
 * window. Each test begins in a new temporary folder; start() ends the current run and begins
 * another in the same folder, so what is still there afterwards was read back from disk. Reading,
 * saving, exporting and printing finish later, which is why tests wait for the designer's status
 * message or for a flag before they go on.
 */
#include "simulatedprinter.h"
#include "simulatedusb.h"

#include "base/files.h"
#include "base/settings.h"
#include "labels/labelstudiomanufacturerselection.h"
#include "labels/minidisctemplatestore.h"
#include "labelstudio/labelelementproperties.h"
#include "labelstudio/labelstudioscreen.h"
#include "printing/labelprintstore.h"

#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// One run of the program, in the user's folder.
struct Run
{
    explicit Run(const QString &folder)
        : settings(folder + u"/settings"_s)
        , designer(folder)
        , templates(folder)
    {
        // All members exist by now, so the printer arrives at a printing store that is already
        // running.
        usb.plugIn(printer);
    }

    // The order matters: the later members hold references to the earlier ones. The screen is
    // built last and destroyed first, and the printer outlives the USB it is plugged into.
    Settings settings;
    SimulatedPrinter printer;
    SimulatedUsb usb;
    LabelDesignerStore designer;
    MiniDiscTemplateStore templates;
    LabelStudioManufacturerSelection manufacturers { settings };
    LabelPrintStore printing { usb, settings };
    LabelStudioScreen screen { designer, templates, manufacturers, printing, settings };
};

// The source reference is what a saved set is found by later; the name serves as the title too.
LabelSetWorkflowDraft draft(const QString &source, const QString &name)
{
    return { .sourceReference = source, .suggestedName = name, .metadata = { .title = name } };
}

MiniDiscLabelProfile label(const QString &id, MiniDiscLabelArea area)
{
    return { .id = id, .name = id, .area = area, .dimensions { 40, 40 } };
}

} // namespace

class TestLabelStudio : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        // The run has to end before emplace() removes the previous test's folder, in which its
        // stores work.
        m_run.reset();
        m_folder.emplace();
        start();
    }
    void cleanup() { m_run.reset(); }

    void theChoiceStaysValid()
    {
        // The first maker by name, its first medium and that one's first label.
        QCOMPARE(screen().manufacturers().first(), u"BASF / EMTEC"_s);
        QCOMPARE(choice(), u"BASF / EMTEC, MiniDisc 74, Disc / MiniDisc Front"_s);
        QCOMPARE(screen().sizeText(), u"37 mm × 54 mm"_s);
        // These are 300 pixels to an inch: 37 / 25.4 × 300 = 437.0, and 54 / 25.4 × 300 = 637.8,
        // rounded to 638.
        QCOMPARE(screen().pixelText(), u"437 × 638 px"_s);

        choose(u"Sony"_s);
        // Both numbers are places in lists that depend on the maker, so the maker is chosen first.
        screen().chooseMedium(1);
        screen().chooseLabelType(2);
        const QString chosen = choice();
        QCOMPARE(chosen, u"Sony, MiniDisc 80, Disc Spine"_s);
        start();
        QCOMPARE(choice(), chosen);

        m_run->manufacturers.setEnabled(u"sony"_s, false);
        // Maker and medium fall back to the first ones, MiniDisc 80 to MiniDisc 74, but the kind
        // of label is kept.
        QCOMPARE(choice(), u"BASF / EMTEC, MiniDisc 74, Disc Spine"_s);
        switchAllMakersOff();
        QVERIFY(screen().manufacturers().isEmpty());
        QVERIFY(!designer().profile());
    }

    void theUsersOwnMediaAreAlwaysOffered()
    {
        switchAllMakersOff();
        const UserMiniDiscTemplate own { u"own"_s, u"Eigenbau"_s, u"Rund"_s,
            { label(u"spine"_s, MiniDiscLabelArea::CaseSpine), label(u"inlay"_s, MiniDiscLabelArea::Inlay),
                label(u"front"_s, MiniDiscLabelArea::FrontDisc),
                label(u"case"_s, MiniDiscLabelArea::CaseLabel) } };
        m_run->templates.save(own);
        QCOMPARE(screen().manufacturers(), QStringList { u"Eigenbau"_s });
        // The first label of the template's own list is chosen, whatever its area.
        QCOMPARE(designer().profile()->id, u"spine"_s);

        // Cards, exports and prints have an order of their own.
        QStringList cards;
        for (int row = 0; row < screen().cards()->rowCount(); ++row)
            cards << screen().cards()->index(row).data(LabelCardModel::ProfileID).toString();
        QCOMPARE(cards, (QStringList { u"front"_s, u"inlay"_s, u"case"_s, u"spine"_s }));

        // Saved under the same id, the template replaces the old one, and the label being shown
        // has to take on the new width at once.
        UserMiniDiscTemplate resized = own;
        resized.labelProfiles.front().dimensions.widthMM = 55;
        m_run->templates.save(resized);
        QCOMPARE(designer().profile()->dimensions.widthMM, 55);
        QCOMPARE(screen().sizeText(), u"55 mm × 40 mm"_s);

        m_run->templates.remove(own.id);
        QVERIFY(screen().manufacturers().isEmpty());
    }

    void aSavedDesignSurvivesItsMedium_data()
    {
        // The column holds a function that is run between opening a set and saving it again.
        QTest::addColumn<std::function<void(Run &)>>("change");
        // Data rows check the type of a value exactly, so the parameter turns each lambda into the
        // column's std::function first.
        const auto row = [](const char *name, const std::function<void(Run &)> &change) {
            QTest::newRow(name) << change;
        };
        const auto overrideMedium = [](Run &run) {
            const QString medium = u"basf-emtec-74"_s;
            // The override has the standard's own labels, so what changes is where the medium
            // comes from, not its sizes.
            run.templates.saveOverride(medium, run.templates.editableStandardTemplate(medium)->labelProfiles);
        };
        row("overridden", overrideMedium);
        row("override reset", [=](Run &run) {
            overrideMedium(run);
            run.templates.resetOverride(u"basf-emtec-74"_s);
        });
        row("another one", [](Run &run) {
            run.templates.save(run.templates.makeNewTemplate());
            // The screen now shows a different medium than the one the set was designed on, and
            // the set is saved from there.
            run.screen.chooseManufacturer(int(run.screen.manufacturers().indexOf(u"Eigener Hersteller"_s)));
        });
    }

    void aSavedDesignSurvivesItsMedium()
    {
        QFETCH(std::function<void(Run &)>, change);
        designer().add(LabelElementKind::Line);
        screen().chooseLabelType(1);
        designer().add(LabelElementKind::Symbol);
        // Returns once the save is reported, so the run can be ended right after it.
        saveAs(u"Set"_s);

        start();
        open(u"Set"_s);
        change(*m_run);
        screen().saveLabelSet();
        // Saving an opened set updates it; the wording differs from that of a new one, so a second
        // set made by mistake would be noticed.
        waitForMessage(u"Label-Set „Set“ aktualisiert."_s);

        start();
        open(u"Set"_s);
        // A third run reads what was written: the line on the first card, the symbol on the second
        // and nothing on the other two.
        QCOMPARE(kindsOnEachLabel(),
            (QList<int> { int(LabelElementKind::Line), int(LabelElementKind::Symbol), -1, -1 }));
    }

    void aSetOfADeletedTemplateOpensOnASubstitute()
    {
        m_run->templates.save(m_run->templates.makeNewTemplate());
        choose(u"Eigener Hersteller"_s);
        screen().chooseLabelType(1);
        designer().add(LabelElementKind::Line);
        screen().setPrintsCropMarks(true);
        saveAs(u"Set"_s);
        screen().newLabelSet();
        // Switched off here, the crop marks can be on at the end only because the opened set
        // brought them back.
        screen().setPrintsCropMarks(false);
        m_run->templates.remove(m_run->templates.templates().front().id);
        // The substitute is looked for where the user is, so TDK and not the first maker by name
        // is expected below.
        choose(u"TDK"_s);

        open(u"Set"_s);
        QCOMPARE(designer().statusMessage(),
            u"Die gelöschte Benutzer-Vorlage wurde durch ein verfügbares Standardprofil ersetzt."_s);
        QCOMPARE(choice(), u"TDK, MiniDisc 74, Disc / MiniDisc Front"_s);
        // The line was drawn on the second label of the deleted template and has to lie on the
        // second card of the substitute.
        QCOMPARE(kindsOnEachLabel(), (QList<int> { -1, int(LabelElementKind::Line), -1, -1 }));
        QVERIFY(screen().printsCropMarks());
    }

    // Its design would else turn to another medium behind the user's back.
    void anOpenedSetKeepsItsSwitchedOffMaker()
    {
        choose(u"Sony"_s);
        saveAs(u"Set"_s);
        m_run->manufacturers.setEnabled(u"sony"_s, false);
        // The set was saved but not opened, and so it does not hold on to its maker.
        QVERIFY(choice().startsWith(u"BASF"_s));

        open(u"Set"_s);
        // Changes to templates and to other makers make the screen check its choice again; the
        // opened set's maker has to outlast both.
        m_run->templates.save(m_run->templates.makeNewTemplate());
        m_run->manufacturers.setEnabled(u"tdk"_s, false);
        QVERIFY(choice().startsWith(u"Sony"_s));
        // Switching Sony on ends the exception. Switched off once more, it is given up like any
        // other maker.
        m_run->manufacturers.setEnabled(u"sony"_s, true);
        m_run->manufacturers.setEnabled(u"sony"_s, false);
        QVERIFY(choice().startsWith(u"BASF"_s));
    }

    void aDiscFindsItsLabelsAgain()
    {
        // A draft is compared with the saved sets, so these have to be read before it can be taken
        // at once.
        QTRY_VERIFY(!designer().isReading());
        designer().setPendingWorkflowDraft(draft(u"disc:1"_s, u"Eins"_s));
        // No saved set has this source, so the draft becomes a new design immediately. It counts
        // as unchanged until something is drawn.
        QVERIFY(!designer().pendingWorkflowDraft());
        QCOMPARE(designer().labelSetName(), u"Eins"_s);
        QCOMPARE(screen().fields()->title(), u"Eins"_s);
        QVERIFY(designer().statusMessage().isEmpty());
        QVERIFY(!designer().hasUnsavedChanges());
        designer().add(LabelElementKind::Line);
        screen().saveLabelSetAsNew();
        waitForMessage(u"Label-Set „Eins“ gespeichert."_s);

        // The spaces around the name are dropped, as the message below shows. This draft is saved
        // without the user asking for it, even though it is empty.
        LabelSetWorkflowDraft recorded = draft(u"disc:2"_s, u" Zwei "_s);
        recorded.savesImmediately = true;
        designer().setPendingWorkflowDraft(recorded);
        waitForMessage(u"Label-Set „Zwei“ gespeichert."_s);
        QVERIFY(designer().elements().empty());

        // The saved sets are still being read as the draft comes.
        start();
        designer().setPendingWorkflowDraft(draft(u"disc:1"_s, u"Neuer Name"_s));
        waitForMessage(u"Das vorhandene Label-Set wurde geöffnet."_s);
        // The source decides, not the name: the set saved for disc:1 opens with its own name and
        // its line, and no third set appears.
        QCOMPARE(designer().labelSetName(), u"Eins"_s);
        QCOMPARE(designer().elements().size(), 1U);
        QCOMPARE(designer().labelSets().size(), 2U);
    }

    void aDraftWaitsForAMedium()
    {
        QTRY_VERIFY(!designer().isReading());
        switchAllMakersOff();
        designer().setPendingWorkflowDraft(draft(u"disc:1"_s, u"Eins"_s));
        // Without a medium there is nothing to design on, so the draft is kept. There is room for
        // one, and the later draft takes the place of the earlier.
        designer().setPendingWorkflowDraft(draft(u"disc:2"_s, u"Zwei"_s));
        QVERIFY(designer().labelSetName().isEmpty());
        m_run->manufacturers.setEnabled(u"tdk"_s, true);
        QCOMPARE(designer().labelSetName(), u"Zwei"_s);
    }

    void anUnsavedDesignIsAskedFor()
    {
        QTRY_VERIFY(!designer().isReading());
        designer().setPendingWorkflowDraft(draft(u"disc:1"_s, u"Eins"_s));
        // The line makes the design an unsaved one; without it the next draft would replace it
        // without a question.
        designer().add(LabelElementKind::Line);

        designer().setPendingWorkflowDraft(draft(u"disc:2"_s, u"Zwei"_s));
        QVERIFY2(
            screen().replacementQuestion().contains(u"„Eins“"_s), qPrintable(screen().replacementQuestion()));
        // Keeping the design also drops the waiting draft, so the same draft has to be handed over
        // again below.
        screen().keepDesign();
        QVERIFY(screen().replacementQuestion().isEmpty());
        QCOMPARE(designer().labelSetName(), u"Eins"_s);
        QCOMPARE(designer().elements().size(), 1U);
        QVERIFY(!designer().pendingWorkflowDraft());

        designer().setPendingWorkflowDraft(draft(u"disc:2"_s, u"Zwei"_s));
        screen().replaceDesign();
        QVERIFY(screen().replacementQuestion().isEmpty());
        QCOMPARE(designer().labelSetName(), u"Zwei"_s);
        QVERIFY(designer().elements().empty());
    }

    void pictures()
    {
        const QString file = m_folder->filePath(u"cover.png"_s);
        // The content is no real picture. Importing takes the bytes as they are, which lets the
        // test compare them.
        writeAtomically(file, "picture");
        screen().importCover(QUrl::fromLocalFile(file));
        screen().importImage(QUrl::fromLocalFile(file));
        // The cover was asked for first, so it has arrived as well once the picture is there.
        QTRY_COMPARE(designer().elements().size(), 1U);
        QCOMPARE(designer().elements().front().imageName, u"cover.png"_s);
        QCOMPARE(designer().elements().front().imageData, "picture");
        QCOMPARE(designer().labelSetMetadata().coverData, "picture");

        // What arrives late goes neither to another label nor to another set.
        screen().importImage(QUrl::fromLocalFile(file));
        // The label changes before the event loop can deliver the file, so the picture comes too
        // late for the label it was meant for.
        screen().chooseLabelType(1);
        waitForMessage(
            u"Bild konnte nicht importiert werden: Inzwischen wird ein anderes Label bearbeitet."_s);
        // Files are read one after the other, so the second message also ends the wait for the first file.
        screen().importCover(QUrl::fromLocalFile(file));
        screen().newLabelSet();
        screen().importImage(QUrl::fromLocalFile(m_folder->filePath(u"gone.png"_s)));
        QTRY_VERIFY(designer().statusMessage().contains(u"gone.png"_s));
        QVERIFY(!screen().fields()->hasCover());
        screen().importImage(QUrl::fromLocalFile(file));
        screen().newLabelSet();
        const QString large = m_folder->filePath(u"large.png"_s);
        writeAtomically(large, {});
        // QFile::resize() needs an existing file, hence the empty one, and gives it its size
        // without 50 MB having to be written.
        QVERIFY(QFile::resize(large, 50'000'001));
        screen().importCover(QUrl::fromLocalFile(large));
        QTRY_VERIFY(designer().statusMessage().startsWith(u"Cover konnte nicht importiert werden: "_s));
        QVERIFY(designer().elements().empty());
    }

    void filesAndPrints()
    {
        QVERIFY(!screen().canOutput());
        designer().add(LabelElementKind::Rectangle);
        screen().chooseLabelType(1);
        // The shown label is empty; what counts is that some label of the set has a design.
        QVERIFY(screen().canOutput());

        const QString folder = m_folder->filePath(u"Labels"_s);
        screen().exportPNGSet(QUrl::fromLocalFile(folder));
        QVERIFY(screen().isExporting());
        // The folder does not exist yet, so this first export has to end with a message that names
        // it.
        QTRY_VERIFY(!screen().isExporting());
        QVERIFY(designer().statusMessage().contains(folder));
        QDir().mkdir(folder);
        screen().exportPNGSet(QUrl::fromLocalFile(folder));
        waitForMessage(u"PNG-Set gespeichert: Labels"_s);
        // With the slash at the end, the text after the last one is empty, yet the message still
        // has to name the folder.
        screen().exportPDFSet(QUrl::fromLocalFile(folder + u'/'));
        waitForMessage(u"PDF-Set gespeichert: Labels"_s);
        // One label has a design, so each format gives one file for it and one for the whole set.
        QCOMPARE(QDir(folder).entryList(QDir::Files),
            (QStringList {
                u"Disc.pdf"_s, u"Disc.png"_s, u"MiniDisc-Label-Set.pdf"_s, u"MiniDisc-Label-Set.png"_s }));

        screen().printSet();
        // The printer is found in its own time, and print() has to wait for it.
        QTRY_VERIFY(m_run->printing.canPrint());
        m_run->printing.print();
        waitForMessage(u"Label-Set an „Brother QL-560“ übergeben."_s);
        QCOMPARE(m_run->printer.pages().size(), 1U);
    }

    void properties()
    {
        designer().add(LabelElementKind::Text);
        LabelElementProperties properties;
        properties.setDesigner(&designer());
        properties.setElementID(designer().selectedElementID());
        const auto element = [this]() -> const LabelDesignElement & { return designer().elements().front(); };

        // The picker has whole points up to 20. Looking at it changes nothing.
        for (const auto &[stored, shown] :
            { std::pair(0.4, 1), std::pair(10.5, 11), std::pair(20.5, 20), std::pair(36.0, 20) }) {
            designer().updateElement(
                element().id, [size = stored](LabelDesignElement &changed) { changed.fontSize = size; });
            // 0.4 is raised to the lowest size 1, 10.5 is rounded up to 11, and 20.5 and 36 stop
            // at 20. The stored size stays what it was.
            QCOMPARE(properties.fontSize(), shown);
            QCOMPARE(element().fontSize, stored);
        }

        // An older text has a border as soon as its line has a width, until somebody decides.
        designer().updateElement(
            element().id, [](LabelDesignElement &changed) { changed.showsTextBorder.reset(); });
        properties.setLineWidth(0);
        // With nothing decided, the width alone counts: none at 0, a border at 0.5. After
        // setShowsBorder(false) even a width of 2 brings none back.
        QVERIFY(!properties.showsBorder());
        properties.setLineWidth(0.5);
        QVERIFY(properties.showsBorder());
        properties.setShowsBorder(false);
        properties.setLineWidth(2);
        QVERIFY(!properties.showsBorder());

        properties.setForeground(QColor(255, 0, 0, 128));
        // The opacity comes last, 128 being 80 in hexadecimal; QColor's own eight-digit form has
        // it first.
        QCOMPARE(element().foregroundHex, u"#FF000080"_s);
        QCOMPARE(properties.foreground(), QColor(255, 0, 0, 128));
        properties.setDataBinding(3);
        QCOMPARE(element().dataBinding, LabelDataBinding::Artist);
        properties.setDataBinding(0);
        // Place 0 in the list stands for no binding and is stored as an empty optional.
        QCOMPARE(element().dataBinding, std::nullopt);

        // The row shows what the label made of the number.
        properties.setWidth(1000);
        QCOMPARE(properties.width(), designer().profile()->dimensions.widthMM);
        properties.setX(-3);
        QCOMPARE(properties.x(), 0);
        properties.setRotation(400);
        // Unlike width and position, the angle is not brought into a range.
        QCOMPARE(properties.rotation(), 400);

        designer().deleteSelected();
        // The properties still hold the id of the deleted element. Writing has to do nothing, and
        // reading the width gives the same value as before.
        properties.setText(u"zu spät"_s);
        QCOMPARE(properties.width(), designer().profile()->dimensions.widthMM);
        QVERIFY(designer().elements().empty());
    }

private:
    LabelStudioScreen &screen() { return m_run->screen; }
    LabelDesignerStore &designer() { return m_run->designer; }

    void start()
    {
        m_run.reset();
        m_run.emplace(m_folder->path());
    }

    // QList::value() gives an empty text for an index outside the list, so this can be called with
    // no maker left.
    QString choice()
    {
        return u"%1, %2, %3"_s.arg(screen().manufacturers().value(screen().manufacturerIndex()),
            screen().media().value(screen().mediumIndex()),
            screen().labelTypes().value(screen().labelTypeIndex()));
    }

    void choose(const QString &manufacturer)
    {
        // A name that is not offered is passed on as -1.
        screen().chooseManufacturer(int(screen().manufacturers().indexOf(manufacturer)));
    }

    void switchAllMakersOff()
    {
        for (const QString &id : m_run->manufacturers.enabledIDs())
            m_run->manufacturers.setEnabled(id, false);
    }

    // A message that is already there ends the wait at once, so a text can be awaited only if
    // another came before it.
    void waitForMessage(const QString &message) { QTRY_COMPARE(designer().statusMessage(), message); }

    void saveAs(const QString &name)
    {
        designer().setLabelSetName(name);
        screen().saveLabelSetAsNew();
        waitForMessage(u"Label-Set „%1“ gespeichert."_s.arg(name));
    }

    void open(const QString &name)
    {
        QTRY_VERIFY(!designer().isReading());
        // The list is complete only after reading has ended. The name should be unique, as each
        // set that has it is opened in turn.
        for (const SavedLabelDesign &saved : designer().labelSets()) {
            if (saved.name == name)
                screen().openLabelSet(saved.id);
        }
        QCOMPARE(designer().labelSetName(), name);
    }

    // What lies on each card's label, -1 for nothing.
    QList<int> kindsOnEachLabel()
    {
        QList<int> kinds;
        for (int row = 0; row < screen().cards()->rowCount(); ++row) {
            const QString id = screen().cards()->index(row).data(LabelCardModel::ProfileID).toString();
            const LabelDesignElements elements = designer().elementsFor(id);
            kinds << (elements.empty() ? -1 : int(elements.front().kind));
        }
        return kinds;
    }

    // Declared before the run and so destroyed after it: the folder is removed when nobody works
    // in it any more.
    std::optional<QTemporaryDir> m_folder;
    std::optional<Run> m_run;
};

QTEST_GUILESS_MAIN(TestLabelStudio)

#include "tst_labelstudio.moc"
