/*
 * Tests the disc editor together with a real store and database, and the label draft made from a
 * disc. For each test, init builds a new chain of database, store and editor and opens a new disc,
 * so a test starts in the middle of editing. Tests of saved values go through save and then
 * editSelectedDisc, which brings the stored disc back into the same editor. The label tests call
 * makeCollectionLabelDraft directly and leave the chain alone.
 */
#include "collection/collectionlabeldraft.h"
#include "collection/disceditor.h"

#include "base/newid.h"
#include "library/database.h"

#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// The duration follows from the number, 120 seconds for track 2, so that a list of durations also
// shows the order of the tracks.
MDTrack track(qint64 number, const QString &title, const QString &artist = {})
{
    MDTrack track;
    track.id = newID();
    track.trackNumber = number;
    track.title = title;
    track.artist = artist;
    track.durationSeconds = 60.0 * double(number);
    return track;
}

} // namespace

class TestDiscEditor : public QObject
{
    Q_OBJECT

private slots:
    // The store gets its database before the editor gets the store, and newDisc comes last so that
    // the editor is already listening when editing begins.
    void init()
    {
        m_database = OrvaneDatabase::makeContainer(true);
        m_store = std::make_unique<DiscLibraryStore>();
        m_store->configure(*m_database);
        m_editor = std::make_unique<DiscEditor>();
        m_editor->setStore(m_store.get());
        m_store->newDisc();
    }

    // Takes the chain down from its user end: the editor points to the store, and the store was
    // configured with the database.
    void cleanup()
    {
        m_editor.reset();
        m_store.reset();
        m_database.reset();
    }

    // An empty stored text means that no year was kept. Blanks and a plus sign are dropped, a
    // minus sign stays, and 25 nines are more than a 64-bit integer can hold.
    void yearIsKeptAsTypedAndStoredAsNumber_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("stored");
        QTest::newRow("blanks around") << u" 1994 "_s << u"1994"_s;
        QTest::newRow("plus") << u"+1994"_s << u"1994"_s;
        QTest::newRow("minus") << u"-5"_s << u"-5"_s;
        QTest::newRow("minus alone") << u"-"_s << QString();
        QTest::newRow("two signs") << u"+-5"_s << QString();
        QTest::newRow("letter") << u"19a4"_s << QString();
        QTest::newRow("fraction") << u"1994.0"_s << QString();
        QTest::newRow("too large") << QString(25, u'9') << QString();
        QTest::newRow("empty") << u"  "_s << QString();
    }

    // The first comparison shows that typing isn't corrected on the way. The second sees the text
    // made from the stored number, since editing starts afresh after the save.
    void yearIsKeptAsTypedAndStoredAsNumber()
    {
        QFETCH(QString, text);
        QFETCH(QString, stored);
        m_editor->setYearText(text);
        QCOMPARE(m_editor->yearText(), text);
        save();
        m_store->editSelectedDisc();
        QCOMPARE(m_editor->yearText(), stored);
    }

    void tracksAreNumberedInTheirOrder()
    {
        TrackDraftModel &tracks = *m_editor->trackModel();
        for (const QString &title : { u"A"_s, u"B"_s, u"C"_s, u"D"_s })
            set(tracks, tracks.add(), TrackDraftModel::Title, title);
        // The second argument is the row where the track ends up, counted after it was taken out:
        // from D, A, B, C, move(0, 2) leads to A, B, D, C.
        tracks.move(3, 0);
        QCOMPARE(titles(tracks), u"1 D, 2 A, 3 B, 4 C"_s);
        tracks.move(0, 2);
        QCOMPARE(titles(tracks), u"1 A, 2 B, 3 D, 4 C"_s);
        tracks.remove(1);
        QCOMPARE(titles(tracks), u"1 A, 2 D, 3 C"_s);

        save();
        // Editing has ended, so the save went through and the next titles come from the stored
        // disc.
        QVERIFY(!m_store->isEditing());
        m_store->editSelectedDisc();
        QCOMPARE(titles(tracks), u"1 A, 2 D, 3 C"_s);
    }

    void durationsFollowTheUsersNumberFormat()
    {
        // Has to come before the first text is typed, as the expected texts use a decimal comma.
        // The default locale holds for the whole process.
        QLocale::setDefault(QLocale(QLocale::German));
        TrackDraftModel &tracks = *m_editor->trackModel();
        const int row = tracks.add();
        // Returns what the field shows after the input, so a refused text gives the value from
        // before.
        const auto type = [&](const QString &text) {
            set(tracks, row, TrackDraftModel::Seconds, text);
            return tracks.data(tracks.index(row), TrackDraftModel::Seconds).toString();
        };
        QCOMPARE(type(u"59,5"_s), u"59,5"_s);
        // The total is rounded to whole seconds: 59.5 becomes 1:00.
        QCOMPARE(tracks.totalText(), u"Gesamt: 1:00"_s);
        QCOMPARE(type(u"3.5"_s), u"3,5"_s);
        QCOMPARE(type(u"lang"_s), u"3,5"_s);
        QCOMPARE(type(u"3:"_s), u"3,5"_s);
        // Parts between colons count as minutes and seconds, or hours before them: 3 * 60 + 20 is
        // 200, and 3600 + 3 * 60 + 20 is 3800.
        QCOMPARE(type(u"3:20"_s), u"200"_s);
        QCOMPARE(type(u"3,5"_s), u"3,5"_s);
        QCOMPARE(type(u"inf"_s), u"3,5"_s);
        QCOMPARE(type(u"3:20,5"_s), u"200,5"_s);
        QCOMPARE(type(u"3:x"_s), u"200,5"_s);
        QCOMPARE(type(u"1:03:20"_s), u"3800"_s);
        QCOMPARE(tracks.totalText(), u"Gesamt: 1:03:20"_s);
    }

    // The first save takes MD-0001 for the disc from init. The second disc asks for it in small
    // letters with blanks around and must still be refused, with the fields left exactly as typed.
    void aRefusedNumberKeepsEveryEdit()
    {
        save();
        m_store->newDisc();
        m_editor->setProperty("mdNumber", u" md-0001 "_s);
        m_editor->setProperty("discTitle", u"Zweite"_s);
        m_editor->trackModel()->add();
        save();
        QCOMPARE(m_store->errorMessage(), u"Diese MD-Nummer ist bereits vergeben."_s);
        QVERIFY(m_store->isEditing());
        QCOMPARE(m_editor->property("mdNumber"), u" md-0001 "_s);
        QCOMPARE(m_editor->property("discTitle"), u"Zweite"_s);
        QCOMPARE(m_editor->trackModel()->count(), 1);

        m_editor->setProperty("mdNumber", u"  "_s);
        QVERIFY(!m_editor->canSave());
    }

    void labelSaysWhatTheDiscHolds()
    {
        MiniDisc disc;
        disc.id = u"A8"_s;
        disc.mdNumber = u"MD-0007"_s;
        disc.discTitle = u" Funkhaus "_s;
        disc.year = 1996;
        disc.notes = u" leise "_s;
        disc.groups = QStringList { u"Seite A"_s };
        disc.recordingMode = RecordingMode::Lp2;
        // Tracks come unsorted, and two share number 2. They're ordered by number, then by title
        // without regard to case and with digits read as numbers, so "teil 9" precedes "Teil 10".
        // The blank title leaves just "5.", and the track without an artist doesn't spoil the
        // common one.
        const LabelSetWorkflowDraft draft = makeCollectionLabelDraft(disc,
            { track(5, u"  "_s), track(2, u"Teil 10"_s, u"Echolot "_s), track(2, u"teil 9"_s, u"Echolot"_s) },
            "png");

        MiniDiscLabelSetMetadata expected;
        expected.title = u"Funkhaus"_s;
        expected.artist = u"Echolot"_s;
        expected.year = u"1996"_s;
        expected.notes = u" leise "_s;
        expected.trackCount = u"3"_s;
        expected.discNumber = u"MD-0007"_s;
        expected.mode = u"LP2"_s;
        expected.coverData = "png";
        expected.trackTitles = QStringList { u"2. teil 9"_s, u"2. Teil 10"_s, u"5."_s };
        expected.trackDurationsSeconds = std::vector { 120.0, 120.0, 300.0 };
        expected.groups = disc.groups;
        expected.sourceReference = u"collection:A8"_s;
        // Compared on its own first, so that a wrong order is reported as such and not just as
        // some difference in the metadata.
        QCOMPARE(draft.metadata.trackTitles, expected.trackTitles);
        QVERIFY(draft.metadata == expected);
        QCOMPARE(draft.sourceReference, u"collection:A8"_s);
        QCOMPARE(draft.suggestedName, u"Funkhaus"_s);
        QVERIFY(!draft.savesImmediately);
    }

    void labelOfAnUnknownDiscStaysEmpty()
    {
        MiniDisc disc;
        disc.discTitle = u"  "_s;
        disc.recordingMode = RecordingMode::Unknown;
        LabelSetWorkflowDraft draft = makeCollectionLabelDraft(disc, {}, {});
        // The placeholder serves as the suggested name; the title on the label stays empty.
        QCOMPARE(draft.suggestedName, u"Unbenannte MiniDisc"_s);
        QCOMPARE(draft.metadata.title + draft.metadata.mode + draft.metadata.year, QString());
        QCOMPARE(draft.metadata.trackCount, u"0"_s);
        // The lists are there but empty, which differs from not being set.
        QVERIFY(draft.metadata.trackTitles && draft.metadata.trackTitles->isEmpty());
        QVERIFY(draft.metadata.trackDurationsSeconds && draft.metadata.trackDurationsSeconds->empty());

        // Two different artists have no common one, so the label names none.
        draft = makeCollectionLabelDraft(
            disc, { track(1, u"A"_s, u"Eins"_s), track(2, u"B"_s, u"Zwei"_s) }, {});
        QCOMPARE(draft.metadata.artist, QString());
    }

    // Unsaved changes are a matter of content, not of whether something was typed: an artist
    // entered and cleared again leaves nothing to ask about.
    void onlyChangesAreWorthAQuestion()
    {
        QVERIFY(!m_store->hasUnsavedChanges());
        m_editor->setProperty("artist", u"a"_s);
        QVERIFY(m_store->hasUnsavedChanges());
        m_editor->setProperty("artist", QString());
        QVERIFY(!m_store->hasUnsavedChanges());
        m_editor->trackModel()->add();
        QVERIFY(m_store->hasUnsavedChanges());
        m_store->cancelEditing();
        QVERIFY(!m_store->hasUnsavedChanges());
    }

private:
    // Saving runs on after the call, so this waits for its end. A refused save ends the wait too;
    // whether it succeeded is for the test to check.
    void save()
    {
        m_editor->save();
        QTRY_VERIFY(!m_store->isSaving());
    }

    static void set(TrackDraftModel &tracks, int row, int role, const QString &text)
    {
        tracks.setData(tracks.index(row), text, role);
    }

    // Number and title of each row in one text, so that a single comparison covers order and
    // numbering.
    static QString titles(const TrackDraftModel &tracks)
    {
        QStringList titles;
        for (int row = 0; row < tracks.count(); ++row) {
            const QModelIndex index = tracks.index(row);
            titles << tracks.data(index, TrackDraftModel::Number).toString() + u' '
                    + tracks.data(index, TrackDraftModel::Title).toString();
        }
        return titles.join(u", "_s);
    }

    std::unique_ptr<OrvaneDatabase> m_database;
    std::unique_ptr<DiscLibraryStore> m_store;
    std::unique_ptr<DiscEditor> m_editor;
};

// Runs with a core application and no GUI, which the models and the editor can do without.
QTEST_GUILESS_MAIN(TestDiscEditor)
#include "tst_disceditor.moc"
