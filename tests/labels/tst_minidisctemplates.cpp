/*
 * Tests the way from the bundled catalogue of media to the user's own: deriving ids, merging
 * templates and overrides into the catalogue, choosing manufacturers, storing and editing. The
 * store tests replace m_store over the same folder to stand for a restart of the program, so what
 * they check afterwards was read from disk. The editor works on that same store, and its tests
 * look at both sides.
 */
#include "labels/labelstudiomanufacturerselection.h"
#include "labels/minidisctemplateeditor.h"

#include "base/files.h"
#include "base/settings.h"

#include <QDir>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestMiniDiscTemplates : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        // The folder has to come first, since the store is given its path.
        m_folder.emplace();
        m_store.emplace(m_folder->path());
    }

    void theCatalogueIsWhole()
    {
        const MiniDiscMediaCatalog &catalog = MiniDiscMediaCatalog::bundled();
        const Settings defaults(m_folder->filePath(u"settings"_s));
        QCOMPARE(catalog.manufacturers.size(), 7U);
        for (const MiniDiscManufacturer &manufacturer : catalog.manufacturers) {
            const auto media = catalog.mediaProfilesFor(manufacturer.id);
            QCOMPARE(media.size(), 2U);
            QCOMPARE(media[0].series, u"MiniDisc 74"_s);
            QCOMPARE(catalog.labelProfilesFor(media[1]).size(), 4U);
        }
    }

    void manufacturerIDs_data()
    {
        QTest::addColumn<QString>("manufacturer");
        QTest::addColumn<QString>("id");
        // Accents are dropped, letters made lower case, and a run of other characters such as " &
        // " becomes a single hyphen. Blanks at the ends leave none.
        QTest::newRow("accents") << u"Müller & Söhne"_s << u"user-muller-sohne"_s;
        QTest::newRow("blanks") << u" BASF / Emtec "_s << u"user-basf-emtec"_s;
        // These characters take two UTF-16 units each. Going through the string unit by unit would
        // split them, and the second letter would miss its lower case form.
        QTest::newRow("beyond the first plane") << u"𝒮ony 𐐀"_s << u"user-𝒮ony-𐐨"_s;
        QTest::newRow("nothing") << u""_s << u"user-"_s;
    }

    void manufacturerIDs()
    {
        QFETCH(QString, manufacturer);
        QFETCH(QString, id);
        QCOMPARE(UserMiniDiscTemplate { .manufacturer = manufacturer }.manufacturerID(), id);
    }

    void mergesTheUsersMedia()
    {
        const MiniDiscMediaCatalog standard {
            .manufacturers { { u"sony"_s, u"Sony"_s }, { u"b"_s, u"Maxell 10"_s } },
            .labelProfiles { { .id = u"a"_s } },
            .mediaProfiles {
                { .id = u"m"_s, .manufacturerID = u"sony"_s, .labelProfileIDs { u"a"_s, u"?"_s, u"a"_s } } }
        };
        // Of the ids a, ? and a the unknown one is skipped, while the repeated one counts twice.
        QCOMPARE(standard.labelProfilesFor(standard.mediaProfiles[0]).size(), 2U);

        // "Sony" and "sony " give the same id and become one manufacturer, which stays apart from
        // the standard sony. The override for m replaces that medium's labels.
        const MiniDiscMediaCatalog merged = standard.including(
            { { u"0F8E"_s, u"Sony"_s, u"Eine"_s, { { .id = u"mine"_s } } },
                { u"1"_s, u"sony "_s, u"Andere"_s, {} }, { u"2"_s, u"Maxell 9"_s, u""_s, {} } },
            { { u"m"_s, { { .id = u"changed"_s } } }, { u"unknown"_s, { { .id = u"lost"_s } } } });
        QStringList makers;
        for (const MiniDiscManufacturer &manufacturer : merged.manufacturers)
            makers << manufacturer.id;
        // Sorted by name with numbers compared as numbers: Maxell 9 comes before Maxell 10, where
        // plain text order would put the 1 first.
        QCOMPARE(makers, QStringList({ u"user-maxell-9"_s, u"b"_s, u"sony"_s, u"user-sony"_s }));
        QCOMPARE(merged.labelProfilesFor(*merged.medium(u"m"_s)).front().id, u"changed"_s);
        QCOMPARE(merged.labelProfiles.size(), 3U);
        const auto mine = merged.mediaProfilesFor(u"user-sony"_s);
        QCOMPARE(mine.size(), 2U);
        // The media are not in the order they were given: "Andere" comes before "Eine". The
        // template's id 0F8E goes into the medium's id in lower case.
        QCOMPARE(mine[1].id, u"user-media-0f8e"_s);
        QCOMPARE(merged.labelProfilesFor(mine[1]).front().id, u"mine"_s);
    }

    void switchesManufacturersOff()
    {
        Settings settings(m_folder->filePath(u"settings"_s));
        LabelStudioManufacturerSelection selection(settings);
        const QString key = u"labelStudio.enabledManufacturers"_s;
        // Nothing is stored yet, and then each manufacturer asked for is on offer, the user's own
        // included.
        QVERIFY(selection.isOffered(u"tdk"_s) && selection.isOffered(u"user-x"_s));
        selection.setEnabled(u"tdk"_s, false);
        // Switching one off writes down the other six standard ones, in sorted order.
        QCOMPARE(settings.text(key), u"basf-emtec|fuji|maxell|okano|sony|verbatim"_s);
        QVERIFY(!selection.isOffered(u"tdk"_s));
        settings.set(key, u"|sony||later| tdk|"_s);
        // Empty parts between the bars are dropped, but blanks are kept, so " tdk" is an id of its
        // own and sorts first below.
        QCOMPARE(LabelStudioManufacturerSelection::decode(settings.text(key)).size(), 3);
        selection.setEnabled(u"fuji"_s, true);
        // An id that the catalogue doesn't know, such as "later", must survive a change to another
        // one.
        QCOMPARE(settings.text(key), u" tdk|fuji|later|sony"_s);
        settings.set(key, QString());
        QVERIFY(selection.enabledIDs().isEmpty());
    }

    void storesTemplates()
    {
        UserMiniDiscTemplate entry = m_store->makeNewTemplate();
        entry.name = u"  Meine \n"_s;
        // Out of range on purpose: width 0 is raised to 0.1, height 1e9 cut to 500 and the corner
        // radius -2 raised to 0.
        entry.labelProfiles[0].dimensions = { 0, 1e9, -2 };
        m_store->save(entry);
        // Saving the same id again replaces the entry instead of adding a second.
        m_store->save(entry);
        QCOMPARE(m_store->templates().size(), 1U);
        // Two labels share an area here, so the area alone can't make their ids unique; the
        // position is added, as in override-m1-frontDisc-2.
        m_store->saveOverride(u"m1"_s,
            { { .area = MiniDiscLabelArea::FrontDisc }, { .area = MiniDiscLabelArea::CaseLabel },
                { .area = MiniDiscLabelArea::FrontDisc } });

        // The program ends at once.
        m_store.emplace(m_folder->path());
        const UserMiniDiscTemplate &read = m_store->templates().front();
        QCOMPARE(read.name, u"Meine"_s);
        QVERIFY(read.labelProfiles[0].dimensions == (LabelDimensions { 0.1, 500, 0 }));
        // A radius that was never set must come back unset and not as 0.
        QVERIFY(!read.labelProfiles[1].dimensions.cornerRadiusMM);
        QCOMPARE(read.labelProfiles[3].id, u"user-label-%1-case-spine"_s.arg(entry.id.toLower()));
        QVERIFY(m_store->hasOverride(u"m1"_s));
        QCOMPARE(m_store->overrides().front().labelProfiles[2].id, u"override-m1-frontDisc-2"_s);

        m_store->remove(entry.id);
        m_store->resetOverride(u"m1"_s);
        m_store.emplace(m_folder->path());
        QVERIFY(m_store->templates().empty() && m_store->overrides().empty());
    }

    void laysOldSpinesDown()
    {
        UserMiniDiscTemplate entry = m_store->makeNewTemplate();
        // After saving and loading, the disc spine given as 3.5 x 60 is 60 wide, and the vertical
        // spine given as 60 x 3.5 is 3.5 wide. The front label has the same upright size as the
        // first but is no spine, so it keeps its width.
        entry.labelProfiles = { { .area = MiniDiscLabelArea::DiscSpine, .dimensions { 3.5, 60 } },
            { .area = MiniDiscLabelArea::Spine,
                .dimensions { 60, 3.5 },
                .orientation = MiniDiscLabelOrientation::Vertical },
            { .area = MiniDiscLabelArea::FrontDisc, .dimensions { 3.5, 60 } } };
        m_store->save(entry);
        m_store.emplace(m_folder->path());
        const auto widths = [](const UserMiniDiscTemplate &read) {
            QList<double> widths;
            for (const MiniDiscLabelProfile &profile : read.labelProfiles)
                widths << profile.dimensions.widthMM;
            return widths;
        };
        QCOMPARE(widths(m_store->templates().front()), QList<double>({ 60, 3.5, 3.5 }));
    }

    void aDamagedFileIsKept()
    {
        m_store->saveOverride(u"m1"_s, {});
        // The store has to be gone before the file is damaged, so that it can't write its own
        // state over it afterwards.
        m_store.reset();
        const QString file = m_folder->filePath(u"media-profiles.json"_s);
        writeAtomically(file, "[{}]");
        m_store.emplace(m_folder->path());
        QVERIFY(m_store->lastError().contains(u"[0].id"_s));
        // Overrides don't depend on the damaged file, so they must still be there.
        QVERIFY(m_store->hasOverride(u"m1"_s));
        m_store->save(m_store->makeNewTemplate());
        // The error goes away only once the save has been carried out, so this waits with the
        // event loop running. By then the damaged bytes must be under the other name.
        QTRY_COMPARE(m_store->lastError(), QString());
        QCOMPARE(readWhole(m_folder->filePath(u"media-profiles-unreadable.json"_s), 100), "[{}]");
    }

    void edits()
    {
        MiniDiscTemplateEditor editor;
        // The editor gets a pointer to the store inside the optional, so m_store must not be
        // replaced while the editor is in use.
        editor.setStore(&*m_store);
        QVERIFY(editor.canSave() && !editor.isEditingStandard());
        // Reads a value of the first label as QML would, looking up the role's number by its name.
        const auto first = [&](const char *role) {
            const LabelProfileModel &labels = *editor.labels();
            return labels.data(labels.index(0), labels.roleNames().key(role));
        };

        QVERIFY(!m_store->hasUnsavedTemplate());
        editor.setName(u" "_s);
        QVERIFY(!editor.canSave());
        editor.setName(u"Meine"_s);
        editor.setWidth(first("profileID").toString(), 700);
        // An id that no label has must be passed over without effect.
        editor.setWidth(u"another one"_s, 1);
        QVERIFY(m_store->hasUnsavedTemplate());
        editor.saveTemplate();
        QVERIFY(!m_store->hasUnsavedTemplate());
        // The editor shows what was stored: the width of 700 has been cut to 500.
        QCOMPARE(first("widthMM"), 500);
        const QString mine = editor.selectedTemplateID();
        QCOMPARE(editor.templates()->row(mine), 0);

        editor.setProperty("selectedStandard", 3);
        editor.editStandard();
        QVERIFY(editor.isEditingStandard() && editor.selectedTemplateID().isEmpty() && !editor.hasOverride());
        QCOMPARE(editor.manufacturer(), u"TDK"_s);
        editor.setOrientation(first("profileID").toString(), 0);
        editor.saveTemplate();
        QVERIFY(editor.hasOverride());
        QCOMPARE(first("orientation"), 0);
        editor.duplicateStandard();
        QCOMPARE(editor.name(), u"MiniDisc 80 – Kopie"_s);
        // The copy starts from the standard medium and not from the user's override, so the
        // orientation is 1 again although 0 was saved above.
        QCOMPARE(first("orientation"), 1);
        editor.editStandard();
        editor.resetStandard();
        QVERIFY(!editor.hasOverride());

        editor.selectTemplate(mine);
        QCOMPARE(editor.name(), u"Meine"_s);
        editor.deleteTemplate();
        QVERIFY(m_store->templates().empty() && editor.selectedTemplateID().isEmpty());
    }

private:
    // Both are optional so that a test can end a store and start another over the same folder. On
    // destruction the store goes first, while its folder still exists.
    std::optional<QTemporaryDir> m_folder;
    std::optional<MiniDiscTemplateStore> m_store;
};

QTEST_GUILESS_MAIN(TestMiniDiscTemplates)
#include "tst_minidisctemplates.moc"
