/*
 * Drives RipperMetadata and ManualMetadataSearch against a MusicBrainzServer that belongs to the
 * test, whose made-up releases, delay and failure text decide what a look-up brings. init() builds
 * a new chain of disc, server, service, metadata and search before a case, and cleanup() takes the
 * users of the server down again. The cases load the disc through load(), then choose, apply or
 * edit a release and check what the metadata keeps. Answers arrive through the event loop, so
 * results are polled for with a time limit.
 */
#include "musicbrainzserver.h"

#include "musicbrainz/musicbrainzdiscreference.h"
#include "musicbrainz/musicbrainzservice.h"
#include "ripper/manualmetadatasearch.h"
#include "ripper/rippermetadata.h"

#include <QSignalSpy>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// Tracks are numbered from 1 and last 200 seconds each. The cases tell discs apart by their track
// count alone: disc(8) and disc(3) have the same path, title and artist, yet have to count as two
// discs.
AudioCDInfo disc(int tracks)
{
    AudioCDInfo info { .volumePath = u"/dev/sr0"_s, .albumTitle = u"Von der Disc"_s, .albumArtist = u"Niemand"_s };
    for (int number = 1; number <= tracks; ++number) {
        info.tracks.push_back({ .number = number,
            .title = u"Track %1"_s.arg(number),
            .durationSeconds = 200,
            .frameCount = 200 * framesPerSecond });
    }
    return info;
}

} // namespace

class TestRipMetadata : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        m_disc = disc(8);
        // The releases are made for this very disc: they get its disc ID and eight lengths of 200
        // seconds, so that looking up m_disc finds them.
        m_server = std::make_unique<MusicBrainzServer>(madeUpReleases(
            MusicBrainzDiscReference::of(m_disc)->discID, std::vector<double>(m_disc.tracks.size(), 200)));
        const QUrl address(m_server->address({}));
        m_service = std::make_unique<MusicBrainzService>(address, address);
        m_metadata = std::make_unique<RipperMetadata>(*m_service);
        m_search = std::make_unique<ManualMetadataSearch>(*m_service, *m_metadata);
    }

    void cleanup()
    {
        // The reverse order of init(), as the search was given the metadata and the service, and
        // the metadata the service. The server stays until the next init() replaces it, when its
        // users are gone.
        m_search.reset();
        m_metadata.reset();
        m_service.reset();
    }

    void aReleaseIsAppliedWithItsCover()
    {
        load();
        QCOMPARE(m_metadata->releases()->count(), 3);
        // Three releases match, yet none is chosen for the user: applying fails and the disc's own
        // title stays until selectRelease().
        QVERIFY(!m_metadata->hasSelectedRelease() && !m_metadata->applySelectedRelease());
        QCOMPARE(m_metadata->displayAlbumTitle(), u"Von der Disc"_s);

        // At once, before its cover is there.
        const QString id = m_metadata->releases()->releases().front().id;
        m_metadata->selectRelease(id);
        QVERIFY(m_metadata->applySelectedRelease());
        QCOMPARE(m_metadata->displayTitle(m_disc.tracks[1]), u"Letzte Fähre"_s);
        QCOMPARE(m_metadata->metadataSource(), CDMetadataSource::MusicBrainz);
        QTRY_VERIFY_WITH_TIMEOUT(m_metadata->appliedMetadata()->coverArtwork, 15'000);

        // The same disc keeps it, another one never gets it.
        m_metadata->loadDisc(m_disc);
        QCOMPARE(m_metadata->appliedMetadata()->musicBrainzRelease->id, id);
        m_metadata->loadDisc(disc(3));
        QVERIFY(!m_metadata->appliedMetadata());
        // This commit names the eight-track disc while disc(3) is loaded, as when an editor is
        // closed after the disc was changed. The mismatch is the reason to drop it.
        const MetadataEditorCommit late { .sourceKind = MetadataEditorSourceKind::AudioCD };
        m_metadata->applyEditorCommit(late, m_disc);
        QVERIFY(!m_metadata->appliedMetadata());
    }

    void aChosenCoverStays()
    {
        load();
        // Set after load(), so that the look-up is quick and the cover slow: the commit below then
        // overtakes the cover.
        m_server->delay = std::chrono::milliseconds(300);
        m_metadata->selectRelease(m_metadata->releases()->releases().front().id);
        QVERIFY(m_metadata->applySelectedRelease());
        MetadataEditorCommit commit = *m_metadata->appliedMetadata();
        commit.coverArtwork = FLACCoverArtwork { .data = "chosen", .mimeType = u"image/png"_s };
        m_metadata->applyEditorCommit(commit, m_disc);
        // Nor does choosing the release once more replace it.
        m_metadata->selectRelease(commit.musicBrainzRelease->id);
        // That something does not happen cannot be polled for. 1500 ms give a cover delayed by 300
        // ms ample time to arrive.
        QTest::qWait(1500);
        QCOMPARE(m_metadata->appliedMetadata()->coverArtwork, commit.coverArtwork);
    }

    void theEditorsReleaseStaysWhenTheLookUpIsLate()
    {
        load();
        // A copy, because the release is needed after reset().
        const MusicBrainzRelease chosen = m_metadata->releases()->releases().back();
        m_metadata->reset();
        m_metadata->loadDisc(disc(3));
        m_disc = disc(3);
        QVERIFY(m_metadata->isSearching());
        MetadataEditorCommit commit { .sourceKind = MetadataEditorSourceKind::AudioCD };
        commit.musicBrainzRelease = chosen;
        m_metadata->applyEditorCommit(commit, m_disc);
        // Taking the editor's release ends the search at once. A late answer must not extend the
        // list either, which holds the chosen release alone.
        QVERIFY(!m_metadata->isSearching());
        QTest::qWait(1500);
        QCOMPARE(m_metadata->selectedReleaseID(), chosen.id);
        QCOMPARE(m_metadata->releases()->count(), 1);
    }

    void onlyTheLastChoiceCounts()
    {
        load();
        const std::vector<MusicBrainzRelease> releases = m_metadata->releases()->releases();
        m_server->delay = std::chrono::milliseconds(300);
        m_metadata->selectRelease(releases[0].id);
        // Chosen while the first cover is still delayed. Going back to the first release below
        // yields other bytes, which proves that the cover kept here was the second one's.
        m_metadata->selectRelease(releases[1].id);
        QTRY_VERIFY_WITH_TIMEOUT(!m_metadata->isLoadingCover(), 15'000);
        const QByteArray second = m_metadata->selectedCover();
        QVERIFY(!second.isEmpty());
        m_metadata->selectRelease(releases[0].id);
        QTRY_VERIFY_WITH_TIMEOUT(!m_metadata->isLoadingCover(), 15'000);
        QVERIFY(m_metadata->selectedCover() != second);
        // This one has none, and none of the others' stays.
        m_metadata->selectRelease(releases[2].id);
        QVERIFY(m_metadata->selectedCover().isEmpty());
    }

    void aServerThatIsDownLeavesTheDiscsTitles()
    {
        m_server->failure = "503 Service Unavailable";
        load();
        QVERIFY(m_metadata->statusMessage().startsWith(u"MusicBrainz ist momentan nicht erreichbar."_s));
        m_server->failure.clear();
        // No new loadDisc() is needed after a failure: this call alone has to lead to presented
        // results once the server answers again.
        m_metadata->showResultsOrSearch();
        QTRY_VERIFY_WITH_TIMEOUT(m_metadata->property("isResultsPresented").toBool(), 15'000);
    }

    void searchesByHand()
    {
        load();
        m_search->present();
        QCOMPARE(m_search->property("artist").toString(), u"Niemand"_s);
        m_search->setProperty("artist", u"Die Leuchtturmwärter"_s);
        m_search->setProperty("album", u"Hafenkonzert"_s);
        m_search->search();
        QTRY_VERIFY_WITH_TIMEOUT(!m_search->property("isSearching").toBool(), 15'000);
        // Results come in pages of 50, so loadMore() makes it 100. It goes on with the terms
        // search() sent; the edited album would count at the next search().
        QCOMPARE(m_search->results()->count(), 50);
        // More of the search that was sent, whatever is being typed.
        m_search->setProperty("album", u"Polka"_s);
        m_search->loadMore();
        QTRY_COMPARE_WITH_TIMEOUT(m_search->results()->count(), 100, 15'000);

        m_search->selectRelease(m_search->results()->releases().front().id);
        // Choosing a release does not make it applicable at once, hence the wait before apply(),
        // which closes the search and hands the titles to m_metadata.
        QTRY_VERIFY_WITH_TIMEOUT(m_search->canApply(), 15'000);
        m_search->apply();
        QVERIFY(!m_search->isPresented());
        QVERIFY(m_metadata->displayTitle(m_disc.tracks[0]).endsWith(u"(live)"_s));
    }

private:
    void load()
    {
        m_metadata->loadDisc(m_disc);
        QTRY_VERIFY_WITH_TIMEOUT(!m_metadata->isSearching(), 15'000);
    }

    AudioCDInfo m_disc;
    std::unique_ptr<MusicBrainzServer> m_server;
    std::unique_ptr<MusicBrainzService> m_service;
    std::unique_ptr<RipperMetadata> m_metadata;
    std::unique_ptr<ManualMetadataSearch> m_search;
};

QTEST_GUILESS_MAIN(TestRipMetadata)
#include "tst_ripmetadata.moc"
