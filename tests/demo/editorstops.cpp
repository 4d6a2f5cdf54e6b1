/*
 * Makes the tour's stops for the metadata editor, first for the disc in the CD drive and then for
 * an album of files. The disc stops work on the store from root.discEditor() and return the main
 * window; the two album stops work on root.albumEditor() and return that editor's own window. The
 * lambdas run only when the tour reaches them, and several rely on what an earlier one left: a
 * release is applied to the disc opened before, and the last stop answers the question raised just
 * before it.
 */
#include "editorstops.h"

#include "app/application.h"
#include "app/rootstore.h"
#include "metadataeditor/metadataeditorstore.h"
#include "ripper/cdripperstore.h"

#include <QDir>
#include <QQuickWindow>
#include <QStandardPaths>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// The first album of the demo's music, and a file that can't be written.
MetadataEditorDocument libraryAlbum()
{
    const QDir folder(
        QStandardPaths::writableLocation(QStandardPaths::MusicLocation) + u"/Pale Arcade/Low Tide Radio"_s);
    MetadataEditorDocument document;
    document.sourceTitle = u"Low Tide Radio"_s;
    document.sourceDescription = u"Musik"_s;
    document.albumFields = { .album = document.sourceTitle,
        .albumArtist = u"Pale Arcade"_s,
        .year = u"1997"_s,
        .discNumber = u"1"_s,
        .discTotal = u"1"_s };
    QStringList files = folder.entryList(QDir::Files);
    // The demo's music has no file of this name, so it follows the five real tracks as a sixth.
    files << u"Zugabe.mp3"_s;
    for (const QString &file : files) {
        MetadataEditorTrack track;
        track.id = track.libraryTrackID = file;
        track.sourcePath = folder.filePath(file);
        track.format = QFileInfo(file).suffix().toUpper();
        track.durationSeconds = 187;
        track.title = QFileInfo(file).completeBaseName();
        track.artist = u"Pale Arcade"_s;
        // The track isn't in the list yet, so the size plus 1 counts from 1 to 6.
        track.trackNumber = QString::number(document.tracks.size() + 1);
        track.trackTotal = QString::number(files.size());
        track.discNumber = track.discTotal = u"1"_s;
        document.tracks.push_back(track);
    }
    return document;
}

} // namespace

std::vector<Tour::Stop> editorStops(Application &application)
{
    RootStore &root = application.root();
    MetadataEditorStore &disc = *root.discEditor();
    MetadataEditorStore &album = *root.albumEditor();
    const auto albumWindow = [&application] {
        // The window is reached through QML properties, anew on each call: the main window's
        // albumEditor, then that object's window.
        return application.window().property("albumEditor").value<QObject *>()->property("window")
            .value<QQuickWindow *>();
    };
    std::vector<Tour::Stop> stops;
    stops.push_back({ u"editor-empty"_s, [&] {
                         root.setDestination(RootStore::SidebarDestination::Metadata);
                         return &application.window();
                     } });
    const auto findDisc = [&] {
        root.setDestination(RootStore::SidebarDestination::CDRipper);
        // The disc must be there before the search is asked about, or the second wait could pass
        // before a search has begun.
        waitUntil([&] { return root.cdRipper()->hasDisc(); });
        waitUntil([&] { return !root.cdRipper()->metadata()->isSearching(); });
    };
    // findDisc is copied into the lambda because the local one is gone when the tour runs the
    // stop.
    stops.push_back({ u"editor-without-release"_s, [&, findDisc] {
                         findDisc();
                         MetadataEditorDocument document = *root.cdRipper()->metadata()->editorDocument();
                         // Without its suggestions the editor opens the disc as if no release had
                         // been found.
                         document.initialSuggestions.clear();
                         disc.open(document);
                         root.setDestination(RootStore::SidebarDestination::Metadata);
                         return &application.window();
                     } });
    stops.push_back({ u"editor-disc"_s, [&, findDisc] {
                         findDisc();
                         root.editDisc();
                         return &application.window();
                     } });
    stops.push_back({ u"editor-applied"_s, [&] {
                         disc.lookup()->selectRelease(disc.lookup()->results()->releases().front().id);
                         // The cover arrives some time after the release is selected; without the
                         // wait it could be missing when the release is applied.
                         waitUntil([&] { return !disc.lookup()->cover().isEmpty(); });
                         disc.applyAllFromMusicBrainz();
                         return &application.window();
                     } });
    stops.push_back({ u"editor-saved"_s, [&] {
                         disc.save();
                         return &application.window();
                     } });
    stops.push_back({ u"editor-album"_s,
        [&, albumWindow] {
            album.open(libraryAlbum());
            album.lookup()->setProperty("artist", u"Die Leuchtturmwärter"_s);
            album.lookup()->setProperty("album", u"Hafenkonzert"_s);
            album.lookup()->search();
            waitUntil([&] { return !album.lookup()->isSearching(); });
            album.lookup()->selectRelease(album.lookup()->results()->releases().front().id);
            waitUntil([&] { return !album.lookup()->cover().isEmpty(); });
            return albumWindow();
        },
        { { 1180, 720 }, { 1600, 1200 } } });
    stops.push_back({ u"editor-album-question"_s,
        [&, albumWindow] {
            album.open(libraryAlbum());
            // Six tracks make 5 the last index, which is the file that can't be written.
            album.setSelectedIndex(int(libraryAlbum().tracks.size()) - 1);
            MetadataEditorAlbumFields fields = album.albumFields();
            // The changed genre gives close() something to ask about, so the window stays for the
            // picture.
            fields.genre = u"Shoegaze"_s;
            album.setAlbumFields(fields);
            album.close();
            return albumWindow();
        },
        { { 1180, 720 } } });
    stops.push_back({ u"editor-end"_s, [&] {
                         album.answerDiscard(true);
                         return &application.window();
                     } });
    return stops;
}

} // namespace Orvane
