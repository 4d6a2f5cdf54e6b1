/*
 * Drives a label designer store through its public calls and compares the elements, texts, status
 * messages and saved lists that come back. Each test starts with an empty temporary folder and a
 * medium of two labels, a 68 × 68 mm disc front and a 40 × 10 mm spine. Saving ends later than the
 * call that starts it, so tests wait for the status message before they rely on it. To see what
 * really reached the files, they destroy the store and open a new one on the same folder. Geometry
 * and track numbering are also tested directly, without the store.
 */
#include "labels/labeldesignerstore.h"
#include "labels/labelgeometry.h"
#include "labels/labeltracklist.h"

#include "base/files.h"

#include <QDir>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

MiniDiscLabelProfile label(
    const QString &id, double width, double height, MiniDiscLabelArea area = MiniDiscLabelArea::FrontDisc)
{
    return { .id = id, .name = id, .area = area, .dimensions { width, height } };
}

const MiniDiscLabelProfile square = label(u"square"_s, 68, 68);
// At 10 mm this label is lower than a new symbol, which is 12 mm high, so it brings out the cases
// where an element has to be cut down.
const MiniDiscLabelProfile strip = label(u"strip"_s, 40, 10, MiniDiscLabelArea::DiscSpine);

QRectF box(const LabelDesignElement &element)
{
    return { element.xMM, element.yMM, element.widthMM, element.heightMM };
}

// The wanted boxes hold values such as 15.3 and 0.24 that have no exact binary form. The tolerance
// is absolute, so it also works where a coordinate is 0.
bool isNear(const QRectF &box, const QRectF &wanted)
{
    const auto near = [](double left, double right) { return std::abs(left - right) < 1e-9; };
    return near(box.x(), wanted.x()) && near(box.y(), wanted.y()) && near(box.width(), wanted.width())
        && near(box.height(), wanted.height());
}

// The element is made for the square label, so it is a text that isn't turned; only its box is
// replaced. Tests look up elements by their ids and compare their order, so they need make() to
// give a different id on each call.
LabelDesignElement elementAt(const QRectF &box)
{
    LabelDesignElement element = LabelDesignElement::make(LabelElementKind::Text, square);
    element.xMM = box.x();
    element.yMM = box.y();
    element.widthMM = box.width();
    element.heightMM = box.height();
    return element;
}

} // namespace

class TestLabelDesigner : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test calls this before each test function and again before each data row, so rows can't
    // see one another's elements or files.
    void init()
    {
        // The store has to go before its folder is replaced, because destroying it finishes the
        // writes that are still under way.
        m_store.reset();
        m_folder.emplace();
        open();
        m_store->setMedium({ square, strip }, square);
    }

    void newElements_data()
    {
        QTest::addColumn<MiniDiscLabelProfile>("profile");
        QTest::addColumn<LabelElementKind>("kind");
        QTest::addColumn<QRectF>("wanted");
        using enum LabelElementKind;
        const MiniDiscLabelProfile tiny = label(u"tiny"_s, 2, 2);
        // Centred on the label: (20 - 11) / 2 = 4.5 and (100 - 12) / 2 = 44. The line and frame
        // rows follow the same rule, for example (200 - 45) / 2 = 77.5.
        QTest::newRow("text") << label(u"upright"_s, 20, 100) << Text << QRectF(4.5, 44, 11, 12);
        QTest::newRow("line") << label(u"wide"_s, 200, 50) << Line << QRectF(77.5, 24.5, 45, 1);
        QTest::newRow("frame") << square << Frame << QRectF(9, 16.5, 50, 35);
        // The usual 50 × 35 mm frame doesn't fit here. It shrinks to 34 × 7.6 mm and stays
        // centred, with 3 mm free at the sides and 1.2 mm above and below.
        QTest::newRow("frame on a strip") << strip << Frame << QRectF(3, 1.2, 34, 7.6);
        QTest::newRow("frame on a tiny label") << tiny << Frame << QRectF(0.24, 0.24, 1.52, 1.52);
        // Symbols are centred in height only: (68 - 12) / 2 = 28. Their left edge lies at 0.225 of
        // the width, which is 15.3 of 68 here and 9 of 40 on the strip, where the height is also
        // cut from 12 to 10.
        QTest::newRow("symbol") << square << Symbol << QRectF(15.3, 28, 12, 12);
        QTest::newRow("symbol on a strip") << strip << Symbol << QRectF(9, 0, 12, 10);
    }

    void newElements()
    {
        QFETCH(MiniDiscLabelProfile, profile);
        QFETCH(LabelElementKind, kind);
        QFETCH(QRectF, wanted);
        // The profile needn't belong to the medium that init() has set. It starts without
        // elements, which is why exactly one is expected after add().
        m_store->setProfile(profile);
        m_store->add(kind);
        QCOMPARE(m_store->elements().size(), 1U);
        QVERIFY(isNear(box(m_store->elements().front()), wanted));
        QCOMPARE(m_store->selectedElementID(), m_store->elements().front().id);
    }

    void textReadsAlongTheLabel()
    {
        // Five times as high as wide, so a text is turned by 90 degrees to run along the long
        // side. Symbols aren't turned, and neither is a text on a square label.
        MiniDiscLabelProfile upright = label(u"upright"_s, 20, 100);
        QCOMPARE(LabelDesignElement::make(LabelElementKind::Text, upright).renderedRotationDegrees(), 90);
        QCOMPARE(LabelDesignElement::make(LabelElementKind::Symbol, upright).renderedRotationDegrees(), 0);
        QCOMPARE(LabelDesignElement::make(LabelElementKind::Text, square).renderedRotationDegrees(), 0);
        // An explicit orientation wins over the one that follows from the proportions.
        upright.orientation = MiniDiscLabelOrientation::Horizontal;
        QCOMPARE(LabelDesignElement::make(LabelElementKind::Text, upright).renderedRotationDegrees(), 0);
    }

    void imagesAndTexts()
    {
        m_store->addImage("bytes", u"a.png"_s);
        // A new picture gets 34 × 25 mm, centred: (68 - 34) / 2 = 17 and (68 - 25) / 2 = 21.5.
        QVERIFY(isNear(box(m_store->elements().back()), { 17, 21.5, 34, 25 }));
        // Nothing is left of this text once it is trimmed, so no element is added and the image
        // remains the only one.
        m_store->addMetadataText(u" \n "_s);
        QCOMPARE(m_store->elements().size(), 1U);
        m_store->addMetadataText(u" Titel\n"_s);
        QCOMPARE(m_store->elements().back().text, u"Titel"_s);
        QCOMPARE(m_store->elements().back().showsTextBorder, true);

        m_store->setProfile(strip);
        m_store->addTrackList();
        // The strip has its own list of elements, still empty here. Without track titles
        // addTrackList() adds nothing and only sets the message.
        QVERIFY(m_store->elements().empty());
        QCOMPARE(m_store->statusMessage(), u"Für dieses Label-Set ist keine Trackliste vorhanden."_s);
        m_store->setLabelSetMetadata({ .trackTitles = QStringList { u"Intro"_s, u"2. Song"_s, u"Outro"_s } });
        m_store->addTrackList();
        // A title that already has a number keeps it; the others get their position in the list.
        QCOMPARE(m_store->elements().back().text, u"1. Intro\n2. Song\n3. Outro"_s);
        // The list fills the label up to a margin of 0.8 mm on each side: 40 - 1.6 = 38.4 and 10 -
        // 1.6 = 8.4.
        QVERIFY(isNear(box(m_store->elements().back()), { 0.8, 0.8, 38.4, 8.4 }));
        // B gets 2 because it is second in the list. The 3 before it isn't counted on from.
        QCOMPARE(numberedTrackList({ u"3. A"_s, u"B"_s }), u"3. A\n2. B"_s);

        // Of all texts only the track list stays upright on a tall label.
        m_store->setProfile(label(u"tall"_s, 37, 54));
        m_store->addMetadataText(u"Titel"_s);
        QCOMPARE(m_store->elements().back().renderedRotationDegrees(), 90.0);
        m_store->addTrackList();
        QCOMPARE(m_store->elements().back().renderedRotationDegrees(), 0.0);
    }

    void trackNumbers_data()
    {
        QTest::addColumn<QString>("title");
        QTest::addColumn<bool>("isNumbered");
        // Digits, a dot and a space make a number, even with no title after them. Numbers of other
        // scripts count too, and the last one takes two QChars, so looking at single QChars would
        // miss it.
        for (const QString &title : { u"01. Intro"_s, u"12. "_s, u"٣. Lied"_s, u"一. Lied"_s, u"𝟙. Lied"_s })
            QTest::newRow(qUtf8Printable(title)) << title << true;
        // The dot appended to the row's name keeps the name of the empty title from being empty
        // itself.
        for (const QString &title :
            { u"1.Intro"_s, u"1 Intro"_s, u"Track 1. Intro"_s, u". Intro"_s, u""_s, u"1"_s })
            QTest::newRow(qUtf8Printable(title + u'.')) << title << false;
    }

    void trackNumbers()
    {
        QFETCH(QString, title);
        QFETCH(bool, isNumbered);
        QCOMPARE(hasTrackNumberPrefix(title), isNumbered);
    }

    void elementsStayOnTheLabel()
    {
        // The left edge moves from -3 to 0, the width is cut from 50 to the label's 40, and the
        // height is raised from 0.2 to the least allowed, 0.5. The top edge at 8 can stay, as 8.5
        // is still within 10.
        LabelDesignElement element = elementAt({ -3, 8, 50, 0.2 });
        constrain(element, strip.dimensions);
        QCOMPARE(box(element), QRectF(0, 8, 40, 0.5));
    }

    void dragging()
    {
        m_store->setProfile(strip);
        const LabelDesignElement element = elementAt({ 10, 5, 4, 2 });
        LabelDesignElement line = elementAt({ 0, 0, 20, 10 });
        line.kind = LabelElementKind::Line;
        m_store->setElements({ element, line });

        int changes = 0;
        // The notifier is removed when this object is destroyed, so it has to be kept in a
        // variable although nothing reads it.
        const auto counter = m_store->bindableElements().addNotifier([&] { ++changes; });
        // The arguments are the position at the start of the drag, the distance in points and the
        // points per millimetre. 4 / 4 = 1 mm leads to (11, 6), and the grid draws 11 to 12 while
        // 6 stays.
        m_store->move(element.id, { 10, 5 }, { 4, 4 }, 4);
        QCOMPARE(box(m_store->elements()[0]), QRectF(12, 6, 4, 2));
        // Both coordinates change in a single notification, so observers don't see a half finished
        // move.
        QCOMPARE(changes, 1);
        m_store->setSnapToGrid(false);
        // The same start is given again and the result is (11, 6), not (13, 7): a move counts from
        // where the drag began, not from where the element is now.
        m_store->move(element.id, { 10, 5 }, { 4, 4 }, 4);
        QCOMPARE(box(m_store->elements()[0]), QRectF(11, 6, 4, 2));
        // -100 points are -25 mm, which would leave -5 × -15 mm. A text stops at 2 × 2 mm, while
        // the line below may become as thin as 0.5 mm.
        m_store->resize(element.id, { 20, 10 }, { -100, -100 }, 4);
        QCOMPARE(box(m_store->elements()[0]), QRectF(11, 6, 2, 2));
        m_store->resize(line.id, { 20, 10 }, { -100, -100 }, 4);
        QCOMPARE(box(m_store->elements()[1]), QRectF(0, 0, 2, 0.5));

        // Changes made through a callback are kept on the label as well: the element is now 2 mm
        // wide, so 40 - 2 = 38 is the furthest it can go.
        m_store->updateElement(element.id, [](LabelDesignElement &changed) { changed.xMM = 100; });
        QCOMPARE(m_store->elements()[0].xMM, 38);
    }

    void copying_data()
    {
        QTest::addColumn<QPointF>("from");
        QTest::addColumn<QPointF>("to");
        // A copy is put 2 mm to the right of and 2 mm below its source.
        QTest::newRow("beside it") << QPointF(3, 4) << QPointF(5, 6);
        // There is no room to the right, since 38 + 2 is already the label's edge, so only the
        // vertical shift remains.
        QTest::newRow("at the right edge") << QPointF(38, 2) << QPointF(38, 4);
        // Held back in both directions, the copy would cover its source exactly at (38, 8). It
        // goes 2 mm up and to the left instead.
        QTest::newRow("in the corner") << QPointF(38, 8) << QPointF(36, 6);
    }

    void copying()
    {
        QFETCH(QPointF, from);
        QFETCH(QPointF, to);
        m_store->setProfile(strip);
        // Copying needs a selected element and pasting needs something copied, and so far there is
        // neither.
        QVERIFY(!m_store->canCopy() && !m_store->canPaste());
        const LabelDesignElement element = elementAt({ from, QSizeF(2, 2) });
        m_store->setElements({ element });
        m_store->selectElement(element.id);
        m_store->copySelected();
        // What was copied has to outlive its source. Deleting also ends the selection, so
        // canCopy() becomes false while canPaste() stays true.
        m_store->deleteSelected();
        QVERIFY(m_store->elements().empty() && !m_store->canCopy() && m_store->canPaste());
        m_store->pasteCopied();
        QCOMPARE(box(m_store->elements().front()).topLeft(), to);
        // A pasted element needs its own id, because elements are selected, moved and deleted by
        // id.
        QVERIFY(m_store->elements().front().id != element.id);
        QCOMPARE(m_store->selectedElementID(), m_store->elements().front().id);
    }

    void layers()
    {
        const LabelDesignElements elements { elementAt({}), elementAt({}), elementAt({}) };
        m_store->setElements(elements);
        m_store->selectElement(elements[0].id);
        // The first element is already the lowest layer, so moving it down changes nothing. Moving
        // it up swaps it with its neighbour.
        m_store->moveLayer(-1);
        QVERIFY(m_store->elements() == elements);
        m_store->moveLayer(1);
        QVERIFY(m_store->elements() == LabelDesignElements({ elements[1], elements[0], elements[2] }));
        // The selected element isn't among the new ones, so the selection has to be cleared with
        // it.
        m_store->setElements({ elements[2] });
        QVERIFY(m_store->selectedElementID().isEmpty());
    }

    void eachLabelKeepsItsElements()
    {
        m_store->add(LabelElementKind::Text);
        const LabelDesignElements onSquare = m_store->elements();
        m_store->setProfile(strip);
        QVERIFY(m_store->elements().empty());
        m_store->add(LabelElementKind::Line);
        const LabelDesignElements onStrip = m_store->elements();
        m_store->setProfile(square);
        QVERIFY(m_store->elements() == onSquare);
        QVERIFY(m_store->elementsFor(strip.id) == onStrip);

        MiniDiscLabelProfile smaller = square;
        smaller.dimensions.widthMM = 30;
        // Choosing a profile with the id of the current one doesn't replace it, so the old width
        // of 68 stays. Only renewProfile() takes over new dimensions.
        m_store->setProfile(smaller);
        QCOMPARE(m_store->profile()->dimensions.widthMM, 68);
        m_store->renewProfile(smaller);
        // Renewing alone leaves the elements as they are, even where they now stick out. The next
        // update cuts the changed element to the label, even if its callback does nothing.
        QVERIFY(m_store->elements() == onSquare);
        m_store->updateElement(onSquare[0].id, [](LabelDesignElement &) {});
        QCOMPARE(m_store->elements()[0].widthMM, 30);
    }

    void theDesignFollowsTheMedium()
    {
        const MiniDiscLabelProfile otherDisc = label(u"other-disc"_s, 37, 54);
        const MiniDiscLabelProfile otherCase = label(u"other-case"_s, 53, 72, MiniDiscLabelArea::CaseLabel);
        m_store->add(LabelElementKind::Text);
        const LabelDesignElements onSquare = m_store->elements();
        m_store->setProfile(strip);
        m_store->add(LabelElementKind::Line);
        const LabelDesignElements onStrip = m_store->elements();

        // The last user template was deleted, and all makers are off.
        m_store->setMedium({}, {});
        // Without a label there is nothing to show, but the store has to hold on to both designs
        // for the next medium.
        QVERIFY(m_store->elements().empty());
        m_store->setMedium({ otherDisc, otherCase }, otherDisc);
        // Designs move to the new label of the same area. The square and the other disc are both
        // disc fronts, while the strip's spine design has no counterpart in a case label and waits
        // in the store.
        QVERIFY(m_store->elements() == onSquare);
        QVERIFY(m_store->elementsFor(otherCase.id).empty());
        m_store->add(LabelElementKind::Symbol);
        const LabelDesignElements changed = m_store->elements();

        // Back again, with what was changed meanwhile and with what found no place there.
        m_store->setMedium({ square, strip }, strip);
        QVERIFY(m_store->elements() == onStrip);
        QVERIFY(m_store->elementsFor(square.id) == changed);
    }

    void spinesAreLaidDownOnce()
    {
        const LabelDesignElement upright = elementAt({ 1, 5, 8, 20 });
        // Turned by 90 degrees within 40 × 10 mm: the new left edge is 40 - 5 - 20 = 15, the new
        // top edge is the old left edge 1, and width and height change places.
        const QRectF laidDown(15, 1, 20, 8);
        QCOMPARE(box(orientedElements({ upright }, strip, {}).front()), laidDown);
        // The last argument tells whether the elements are already laid down. With true they are
        // left alone, and labels other than spines aren't turned in either case.
        QCOMPARE(box(orientedElements({ upright }, strip, true).front()), box(upright));
        QCOMPARE(box(orientedElements({ upright }, square, false).front()), box(upright));
        // 30 mm of width become a height that the strip can't hold, so it is cut to 10. The left
        // edge is 40 - 0 - 5 = 35.
        QCOMPARE(box(orientedElements({ elementAt({ 0, 0, 30, 5 }) }, strip, false).front()),
            QRectF(35, 0, 5, 10));

        // This set doesn't say that its spines are laid down, so loading turns them. The saved set
        // has to say so, or the second loading below would turn them again.
        MiniDiscLabelSetProject set { .id = u"1"_s, .name = u"Alt"_s };
        set.layouts = { { .profileID = strip.id, .elements = { upright } } };
        m_store->loadLabelSet(set, { strip }, strip);
        QCOMPARE(box(m_store->elements().front()), laidDown);
        m_store->saveLabelSetAsNew(u"medium"_s, false, { strip });
        QTRY_COMPARE(m_store->statusMessage(), u"Label-Set „Alt“ gespeichert."_s);
        open();
        m_store->loadLabelSet(*m_store->readLabelSet(m_store->labelSets().front()), { strip }, strip);
        QCOMPARE(box(m_store->elements().front()), laidDown);
    }

    void templates()
    {
        m_store->saveTemplateAsNew();
        QCOMPARE(m_store->statusMessage(), u"Bitte einen Namen für die Vorlage eingeben."_s);
        m_store->saveLoadedTemplate();
        QCOMPARE(m_store->statusMessage(), u"Bitte zuerst eine bestehende Vorlage laden."_s);

        m_store->add(LabelElementKind::Text);
        const LabelDesignElements design = m_store->elements();
        // The second name is trimmed before it is saved. Both saves are started without waiting in
        // between, and the message of the last one shows that it is done.
        for (const QString &name : { u"Set 10"_s, u" Set 9\n"_s }) {
            m_store->setTemplateName(name);
            m_store->saveTemplateAsNew();
        }
        QTRY_COMPARE(m_store->statusMessage(), u"Vorlage „Set 9“ gespeichert."_s);
        // Numbers within names are compared by value, so 9 comes before 10.
        QCOMPARE(names(m_store->templatesForProfile()), QStringList({ u"Set 9"_s, u"Set 10"_s }));
        m_store->setTemplateName(u"Set 11"_s);
        // A template that was just saved as new counts as the loaded one, so this renames Set 9
        // and leaves Set 10 alone.
        m_store->saveLoadedTemplate();
        QTRY_COMPARE(m_store->statusMessage(), u"Vorlage „Set 11“ aktualisiert."_s);

        m_store->setProfile(strip);
        // Templates belong to one profile, and changing the profile also forgets which one was
        // loaded.
        QVERIFY(m_store->templatesForProfile().empty() && m_store->loadedTemplateID().isEmpty());
        m_store->setProfile(square);
        m_store->setElements({});
        open();
        m_store->setProfile(square);
        const SavedLabelDesigns saved = m_store->templatesForProfile();
        QCOMPARE(names(saved), QStringList({ u"Set 10"_s, u"Set 11"_s }));
        m_store->loadTemplate(saved[1]);
        QVERIFY(m_store->elements() == design);
        QCOMPARE(m_store->templateName(), u"Set 11"_s);
        m_store->deleteTemplate(saved[1]);
        QTRY_COMPARE(m_store->statusMessage(), u"Vorlage „Set 11“ gelöscht."_s);
        // Deleting a template forgets that it was loaded but leaves the elements on the label.
        QVERIFY(m_store->loadedTemplateID().isEmpty() && m_store->elements() == design);
        QCOMPARE(names(m_store->templatesForProfile()), QStringList(u"Set 10"_s));
    }

    void labelSets()
    {
        // The two source references differ on purpose: the draft's own has to replace the one in
        // its metadata, as the saved set shows further down.
        const LabelSetWorkflowDraft draft { u"netmd:1"_s, u" Disc "_s,
            { .title = u"Titel"_s, .sourceReference = u"else"_s } };
        m_store->prepareUnsavedLabelSet(draft);
        // Filling in a draft isn't a change by the user, so there is nothing to warn about yet.
        QVERIFY(!m_store->hasUnsavedChanges());
        m_store->saveLoadedLabelSet(u"medium"_s, false, { square, strip });
        QCOMPARE(m_store->statusMessage(), u"Bitte zuerst ein bestehendes Label-Set laden."_s);
        m_store->add(LabelElementKind::Text);
        const LabelDesignElements design = m_store->elements();
        QVERIFY(m_store->hasUnsavedChanges());
        m_store->saveLabelSetAsNew(u"medium"_s, true, { square, strip });
        // It is not in the file yet.
        QVERIFY(m_store->hasUnsavedChanges());
        QTRY_COMPARE(m_store->statusMessage(), u"Label-Set „Disc“ gespeichert."_s);
        QVERIFY(!m_store->hasUnsavedChanges());
        const QString id = m_store->loadedSetID();
        QCOMPARE(m_store->labelSet(u"netmd:1"_s)->id, id);
        // References are compared with case, and an empty one finds no set.
        QVERIFY(!m_store->labelSet(u"NETMD:1"_s) && !m_store->labelSet(u""_s));

        m_store->setLabelSetName(u"Anders"_s);
        m_store->saveLoadedLabelSet(u"medium"_s, true, { square, strip });
        QTRY_COMPARE(m_store->statusMessage(), u"Label-Set „Anders“ aktualisiert."_s);
        open();
        QCOMPARE(names(m_store->labelSets()), QStringList(u"Anders"_s));
        const auto saved = m_store->readLabelSet(m_store->labelSets().front());
        // The set was saved again under a new name but kept its id, so it replaced the old entry
        // instead of adding a second.
        QVERIFY(saved && saved->id == id && saved->printCropMarks);
        QCOMPARE(saved->metadata.sourceReference, u"netmd:1"_s);
        // Loaded for a medium without the square label. Its elements can't be shown, but they
        // mustn't be lost.
        m_store->loadLabelSet(*saved, { strip }, strip);
        QVERIFY(m_store->elements().empty());
        // By the profile that was saved with it.
        QVERIFY(m_store->elementsFor(square.id) == design);

        QVERIFY(!m_store->hasUnsavedChanges());
        m_store->deleteLabelSet(m_store->labelSets().front());
        // The list and the loaded id change at once, while the message comes only after the file
        // is written.
        QVERIFY(m_store->loadedSetID().isEmpty() && m_store->labelSets().empty());
        QTRY_COMPARE(m_store->statusMessage(), u"Label-Set „Anders“ gelöscht."_s);
        // Its labels are still there, and now nowhere else.
        QVERIFY(m_store->elementsFor(square.id) == design && m_store->hasUnsavedChanges());
    }

    void savesEvenThoughTheFileIsNotReadYet()
    {
        save(u"Eins"_s);
        m_store.reset();
        m_store.emplace(m_folder->path());
        QVERIFY(m_store->isReading());
        // Both saves arrive while the list in the file is still unknown. They have to be added to
        // what is read, not written over it, or the first set would be lost.
        save(u"Zwei"_s);
        save(u"Drei"_s);
        // The program ends at once.
        m_store.reset();
        open();
        QCOMPARE(names(m_store->labelSets()), QStringList({ u"Eins"_s, u"Zwei"_s, u"Drei"_s }));
    }

    void aFailedWriteKeepsTheChange()
    {
        const QString file = m_folder->filePath(u"label-sets.json"_s);
        // A folder that isn't empty now has the name of the file, so the finished file can't be
        // put in its place and the write fails.
        QDir().mkpath(file + u"/in the way"_s);
        save(u"Eins"_s);
        QTRY_VERIFY(m_store->statusMessage().startsWith(u"Label-Sets konnten nicht gespeichert werden: "_s));
        QVERIFY(m_store->hasUnsavedChanges());
        QDir(file).removeRecursively();
        save(u"Zwei"_s);
        QTRY_COMPARE(m_store->statusMessage(), u"Label-Set „Zwei“ gespeichert."_s);
        open();
        // The failed set stayed in memory and went into the file with the next successful save.
        QCOMPARE(names(m_store->labelSets()), QStringList({ u"Eins"_s, u"Zwei"_s }));
    }

    void aDamagedFileIsKept()
    {
        save(u"Eins"_s);
        m_store->setTemplateName(u"Vorlage"_s);
        m_store->add(LabelElementKind::Text);
        m_store->saveTemplateAsNew();
        // Destroying the store waits for the template to be written, so the file below is complete
        // when it is read.
        m_store.reset();
        const QString file = m_folder->filePath(u"templates.json"_s);
        const QByteArray damaged
            = readWhole(file, 100'000).replace("\"kind\": \"text\"", "\"kind\": \"cloud\"");
        writeAtomically(file, damaged);

        open();
        // The message counts entries from 1 but elements from 0. The label sets have a file of
        // their own and are still read.
        QCOMPARE(m_store->statusMessage(),
            u"Vorlagen konnten nicht geladen werden: Eintrag 1: Das Feld „elements[0].kind“ hat einen ungültigen Wert."_s);
        QCOMPARE(names(m_store->labelSets()), QStringList(u"Eins"_s));
        m_store->setProfile(square);
        m_store->setTemplateName(u"Neu"_s);
        m_store->saveTemplateAsNew();
        QTRY_COMPARE(m_store->statusMessage(), u"Vorlage „Neu“ gespeichert."_s);
        // Before the new template is written, the unreadable file is put aside under another name
        // with its bytes unchanged.
        QCOMPARE(readWhole(m_folder->filePath(u"templates-unreadable.json"_s), 100'000), damaged);
        open();
        m_store->setProfile(square);
        QCOMPARE(names(m_store->templatesForProfile()), QStringList(u"Neu"_s));
    }

private:
    void open()
    {
        m_store.reset();
        m_store.emplace(m_folder->path());
        // Runs the event loop until reading has ended. Before that the lists are incomplete.
        QTRY_VERIFY(!m_store->isReading());
    }

    // Only starts the save. Callers wait for the message, or destroy the store, which finishes the
    // write.
    void save(const QString &name)
    {
        m_store->setLabelSetName(name);
        m_store->saveLabelSetAsNew(u"medium"_s, false, { square });
    }

    static QStringList names(const SavedLabelDesigns &designs)
    {
        QStringList names;
        for (const SavedLabelDesign &design : designs)
            names << design.name;
        return names;
    }

    // Members are destroyed in reverse order, so the store finishes its writes while the folder
    // still exists.
    std::optional<QTemporaryDir> m_folder;
    std::optional<LabelDesignerStore> m_store;
};

QTEST_GUILESS_MAIN(TestLabelDesigner)
#include "tst_labeldesigner.moc"
