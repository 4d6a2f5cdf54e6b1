/*
 * Keeps the album being edited beside the original it was opened with, and tells from their
 * difference whether there is something to save. Typed values, values of a MusicBrainz release and
 * covers all change m_document and end in noteEdit(). m_appliedTags remembers which tags came from
 * a release, under the track's ID or, for the whole album, an empty one. Saving works on a
 * snapshot: files are written one by one, the commit handler is told, and the snapshot becomes the
 * new original. A document that arrives during a save or over unsaved changes waits in m_next.
 */
#include "metadataeditorstore.h"

#include "editorlog.h"
#include "musicbrainzmetadatamapper.h"

#include "audio/flacblocks.h"
#include "base/files.h"
#include "base/pictures.h"
#include "base/strictvalues.h"
#include "base/taskoutcome.h"

#include <QCoroFuture>
#include <QFileInfo>
#include <QMetaEnum>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;
using EditorLog::record;
using EditorLog::recordFailure;

namespace {

QString readOnlyFilesText(qint64 count)
{
    return count == 1
        ? MetadataEditorStore::tr("Gespeichert. Eine nicht schreibbare Datei blieb unverändert.")
        : MetadataEditorStore::tr("Gespeichert. %1 nicht schreibbare Dateien blieben unverändert.")
              .arg(count);
}

} // namespace

MetadataEditorStore::MetadataEditorStore(MusicBrainzService &service, CommitHandler commitHandler)
    : m_commitHandler(std::move(commitHandler))
    , m_lookup(service)
{
    connect(&m_lookup, &ReleaseLookup::changed, this, &MetadataEditorStore::changed);
    connect(&m_lookup, &ReleaseLookup::statusChanged, this, &MetadataEditorStore::setStatus);
    connect(&m_lookup, &ReleaseLookup::failed, this, &MetadataEditorStore::setErrorMessage);
}

MetadataEditorStore::~MetadataEditorStore() = default;

void MetadataEditorStore::open(const MetadataEditorDocument &document)
{
    const bool isSameDisc = m_document && document.audioCD && m_document->audioCD
        && document.audioCD->tracks == m_document->audioCD->tracks;
    // The same disc reported again must not cost the user the edits made so far.
    if (m_isChanged && isSameDisc)
        return;
    // Only one document waits; a later one takes its place. During a save nothing is asked yet,
    // because saveDocument opens the waiting document at its end and the question comes then if
    // changes are left.
    if (m_isSaving || m_isChanged) {
        m_next = document;
        m_asksToDiscard = !m_isSaving;
        emit changed();
        return;
    }
    show(document);
    record(u"Album geöffnet · "_s + displayName(document.sourceKind)
        + u" · %1 Tracks"_s.arg(document.tracks.size()));
    emit opened();
}

// Resets everything that belongs to one album. It asks nothing, so callers settle unsaved changes
// first.
void MetadataEditorStore::show(const MetadataEditorDocument &document)
{
    // A picture still being read was chosen for the album before.
    m_coverReading.cancel();
    m_document = document;
    m_original = document;
    m_appliedTags.clear();
    m_replacesCover = false;
    m_written.clear();
    m_isChanged = false;
    m_wasSaved = false;
    m_statusMessage.clear();
    m_errorMessage.clear();
    m_trackModel.setTracks(document.tracks);
    // Only now: a list whose rows change moves its own mark.
    m_selectedIndex = document.tracks.empty() ? -1 : 0;
    m_lookup.open(document.initialSuggestions, document.initialSelectedReleaseID,
        document.albumFields.albumArtist, document.albumFields.album, document.audioCD);
    emit changed();
}

QString MetadataEditorStore::title() const
{
    const QString album = albumFields().album;
    // An album without a name goes by the title of its source.
    return album.isEmpty() && m_document ? m_document->sourceTitle : album;
}

// Has to follow each change of m_document, which must be present.
void MetadataEditorStore::noteEdit()
{
    m_trackModel.setTracks(m_document->tracks);
    // A value typed back to what it was counts as unchanged. Applied tags count even when the
    // values are equal, since they are still to be written to the files.
    m_isChanged = m_document->albumFields != m_original.albumFields || m_document->tracks != m_original.tracks
        || m_document->coverArtwork != m_original.coverArtwork || !m_appliedTags.isEmpty();
    emit changed();
}

void MetadataEditorStore::setStatus(const QString &text)
{
    m_statusMessage = text;
    emit changed();
}

void MetadataEditorStore::setErrorMessage(const QString &text)
{
    m_errorMessage = text;
    emit changed();
}

MetadataEditorAlbumFields MetadataEditorStore::albumFields() const
{
    return m_document ? m_document->albumFields : MetadataEditorAlbumFields();
}

void MetadataEditorStore::setAlbumFields(MetadataEditorAlbumFields fields)
{
    if (!m_document)
        return;
    MetadataEditorAlbumFields &album = m_document->albumFields;
    // Only switching the mark on fills in the artist, and only a blank one; a name already there
    // stays.
    if (fields.compilation && !album.compilation && fields.albumArtist.trimmed().isEmpty())
        fields.albumArtist = u"Various Artists"_s;
    if (fields == album)
        return;
    // The tracks follow only when the album's number itself changes, so differing disc numbers
    // survive an edit of, say, the genre.
    for (MetadataEditorTrack &track : m_document->tracks) {
        if (fields.discNumber != album.discNumber)
            track.discNumber = fields.discNumber;
        if (fields.discTotal != album.discTotal)
            track.discTotal = fields.discTotal;
    }
    // Must run before the assignment below: album refers to the document's fields, and the
    // comparison needs their old values.
    forgetApplied({}, LocalAudioMetadataWriter::changedTags({ fields, {} }, { album, {} }).keys());
    album = fields;
    noteEdit();
}

MetadataEditorTrack MetadataEditorStore::selectedTrack() const
{
    return m_document && m_selectedIndex >= 0 ? m_document->tracks[size_t(m_selectedIndex)]
                                              : MetadataEditorTrack();
}

void MetadataEditorStore::setSelectedTrack(MetadataEditorTrack track)
{
    const MetadataEditorTrack before = selectedTrack();
    // A field that loses the keyboard may still speak of the track before.
    if (m_selectedIndex < 0 || track.id != before.id || track == before)
        return;
    // The album's side is empty in both, so only what changed in the track itself is compared.
    // Such tags now hold the user's values and are no longer the release's.
    forgetApplied(track.id, LocalAudioMetadataWriter::changedTags({ {}, track }, { {}, before }).keys());
    m_document->tracks[size_t(m_selectedIndex)] = track;
    noteEdit();
}

void MetadataEditorStore::forgetApplied(const QString &trackID, const QStringList &tags)
{
    const auto applied = m_appliedTags.find(trackID);
    if (applied == m_appliedTags.end())
        return;
    applied->subtract({ tags.begin(), tags.end() });
    // An empty set must not stay behind, because noteEdit takes any entry in the map for an
    // unsaved change.
    if (applied->isEmpty())
        m_appliedTags.erase(applied);
}

void MetadataEditorStore::setSelectedIndex(int index)
{
    // Keeps the index either at an existing track or at -1, which the other methods rely on when
    // they use it unchecked.
    if (!m_document || index < 0 || index >= int(m_document->tracks.size()) || index == m_selectedIndex)
        return;
    m_selectedIndex = index;
    emit changed();
}

MetadataEditorAlbumFields MetadataEditorStore::releaseFields() const
{
    // Mapped onto empty fields, so that nothing of the edited album mixes with the release's
    // values.
    return m_lookup.release() ? MusicBrainzMetadataMapper::apply(*m_lookup.release(), {}, {}).album
                              : MetadataEditorAlbumFields();
}

// The release's track that fits the selected one, or null. It points into the lookup's release and
// is for use at once, not for keeping.
const MusicBrainzTrackMetadata *MetadataEditorStore::selectedMusicBrainzTrack() const
{
    const std::optional<MusicBrainzRelease> &release = m_lookup.release();
    if (!release || m_selectedIndex < 0)
        return nullptr;
    const MetadataEditorTrack &track = m_document->tracks[size_t(m_selectedIndex)];
    const auto number = parseSignedInteger(track.trackNumber);
    // The track's disc number goes first, then the album's, then 1. Track "3" without a disc
    // number, on an album with disc "2", is looked for as 3 on disc 2.
    const qint64 disc = parseSignedInteger(track.discNumber)
                            .value_or(parseSignedInteger(m_document->albumFields.discNumber).value_or(1));
    const auto find = [&](auto fits) {
        const auto found = std::ranges::find_if(release->tracks, fits);
        return found == release->tracks.end() ? nullptr : &*found;
    };
    const auto *onDisc = find([&](const MusicBrainzTrackMetadata &other) {
        return other.discNumber == disc && (!number || other.number == *number);
    });
    // Without a readable track number the first track of the disc is the answer. With one that the
    // disc lacks, the first track of that number on any disc is taken.
    if (onDisc || !number)
        return onDisc;
    return find([&](const MusicBrainzTrackMetadata &other) { return other.number == *number; });
}

MetadataEditorTrack MetadataEditorStore::releaseTrack() const
{
    MetadataEditorTrack track;
    if (const MusicBrainzTrackMetadata *found = selectedMusicBrainzTrack()) {
        track.title = found->title;
        track.artist = found->artist;
        track.trackNumber = QString::number(found->number);
        track.discNumber = QString::number(found->discNumber);
    }
    return track;
}

void MetadataEditorStore::applyFromMusicBrainz(Field field)
{
    const MusicBrainzTrackMetadata *found = selectedMusicBrainzTrack();
    const bool isOfTrack = field == Field::Title || field == Field::Artist;
    // Title and artist need a fitting track; the album's fields need only the release.
    if (!m_lookup.release() || (isOfTrack && !found))
        return;
    const MetadataEditorAlbumFields release = releaseFields();
    MetadataEditorAlbumFields album = albumFields();
    MetadataEditorTrack track = selectedTrack();
    QStringList tags;
    switch (field) {
    case Field::Album:
        album.album = release.album;
        tags << u"ALBUM"_s;
        break;
    case Field::AlbumArtist:
        album.albumArtist = release.albumArtist;
        tags << u"ALBUMARTIST"_s;
        break;
    case Field::Year:
        album.year = release.year;
        // The year is written under both names, so both are noted.
        tags << u"DATE"_s << u"YEAR"_s;
        break;
    case Field::DiscTotal:
        album.discTotal = release.discTotal;
        // A track's own total goes before the album's when files are written, so an old one would
        // hide the new value.
        for (MetadataEditorTrack &each : m_document->tracks)
            each.discTotal = release.discTotal;
        tags << u"DISCTOTAL"_s;
        break;
    case Field::Compilation:
        album.compilation = release.compilation;
        tags << u"COMPILATION"_s;
        // A compilation brings its album artist along; taking over that it is none leaves the
        // artist as it is.
        if (release.compilation) {
            album.albumArtist = release.albumArtist;
            tags << u"ALBUMARTIST"_s;
        }
        break;
    case Field::Title:
        track.title = found->title;
        tags << u"TITLE"_s;
        break;
    case Field::Artist:
        track.artist = found->artist;
        tags << u"ARTIST"_s;
        break;
    }
    m_document->musicBrainzRelease = m_lookup.release();
    m_document->albumFields = album;
    if (isOfTrack)
        m_document->tracks[size_t(m_selectedIndex)] = track;
    // Noted even if the value was the same before: writeFiles passes these tags as ones to write
    // in any case, which reaches files that differ from the known values.
    m_appliedTags[isOfTrack ? track.id : QString()].unite({ tags.begin(), tags.end() });
    record(
        u"Feld übernommen · "_s + QString::fromLatin1(QMetaEnum::fromType<Field>().valueToKey(int(field))));
    noteEdit();
}

void MetadataEditorStore::applySelectedTrackFromMusicBrainz()
{
    if (!hasReleaseTrack())
        return;
    const MetadataEditorTrack found = releaseTrack();
    MetadataEditorTrack &track = m_document->tracks[size_t(m_selectedIndex)];
    track.title = found.title;
    track.artist = found.artist;
    track.trackNumber = found.trackNumber;
    track.discNumber = found.discNumber;
    m_appliedTags[track.id].unite({ u"TITLE"_s, u"ARTIST"_s, u"TRACKNUMBER"_s, u"DISCNUMBER"_s });
    m_document->musicBrainzRelease = m_lookup.release();
    record(u"Track übernommen · %1-%2"_s.arg(found.discNumber, found.trackNumber));
    noteEdit();
}

void MetadataEditorStore::applyAllFromMusicBrainz()
{
    if (!m_document || !m_lookup.release())
        return;
    // The tracks are moved out and come back in the result, so m_document is incomplete until both
    // assignments below are done.
    auto mapped = MusicBrainzMetadataMapper::apply(
        *m_lookup.release(), m_document->albumFields, std::move(m_document->tracks));
    m_document->albumFields = std::move(mapped.album);
    m_document->tracks = std::move(mapped.tracks);
    m_document->musicBrainzRelease = m_lookup.release();
    m_appliedTags[{}].unite({ u"ALBUM"_s, u"ALBUMARTIST"_s, u"DATE"_s, u"YEAR"_s, u"COMPILATION"_s });
    // Only tracks that the release had values for are noted; the others keep their own tags.
    for (const QString &id : mapped.filledTracks) {
        m_appliedTags[id].unite(
            { u"TITLE"_s, u"ARTIST"_s, u"TRACKNUMBER"_s, u"TRACKTOTAL"_s, u"DISCNUMBER"_s, u"DISCTOTAL"_s });
    }
    record(u"Alle Felder übernommen · Release "_s + m_lookup.release()->id);
    noteEdit();
}

QByteArray MetadataEditorStore::cover() const
{
    return m_document && m_document->coverArtwork ? m_document->coverArtwork->data : QByteArray();
}

// Needs an open document. An empty cover is a choice too: with m_replacesCover set, saving then
// removes the picture from the files.
void MetadataEditorStore::replaceCover(const std::optional<FLACCoverArtwork> &cover)
{
    m_coverReading.cancel();
    m_document->coverArtwork = cover;
    m_replacesCover = true;
    noteEdit();
}

void MetadataEditorStore::applyCoverFromMusicBrainz()
{
    if (!m_document || !m_lookup.proposedArtwork())
        return;
    // Noted with the document because its ID goes into the files on saving.
    if (m_lookup.release())
        m_document->musicBrainzRelease = m_lookup.release();
    record(u"Cover übernommen"_s);
    replaceCover(m_lookup.proposedArtwork());
}

void MetadataEditorStore::removeCover()
{
    if (!isLibraryAlbum() || !m_document->coverArtwork)
        return;
    record(u"Cover entfernt"_s);
    replaceCover({});
}

void MetadataEditorStore::selectLocalCover(const QUrl &file)
{
    if (isLibraryAlbum() && file.isLocalFile())
        m_coverReading.start(
            [this, path = file.toLocalFile()](std::stop_token stop) { return readCover(path, stop); });
}

QCoro::Task<void> MetadataEditorStore::readCover(QString path, std::stop_token stop)
{
    // Runs through the queue and holds its own copy of the path, so it touches nothing of the
    // store.
    const auto read = [path] {
        constexpr qint64 largestFile = 100'000'000;
        const auto cover = coverArtworkOf(readWhole(path, largestFile));
        // Decoding to 8 × 8 pixels only proves that the picture can be read; the cover keeps the
        // file's own bytes.
        if (!cover || readPicture(cover->data, { 8, 8 }, Qt::KeepAspectRatio).isNull())
            throw Error(tr("Die ausgewählte Datei ist kein unterstütztes JPEG- oder PNG-Bild."));
        // Checked at the choice rather than first when the files are written.
        FLACBlocks::checkSize(*cover);
        return *cover;
    };
    const auto cover = co_await m_queue.attempt(read);
    // Another album, or a later choice of cover, may have come while the file was read; this
    // result must then not touch it.
    if (!m_coverReading.isCurrent(stop) || stop.stop_requested())
        co_return;
    if (cover.value) {
        record(u"Cover ausgewählt"_s);
        m_errorMessage.clear();
        replaceCover(cover.value);
    } else {
        recordFailure(u"Cover auswählen fehlgeschlagen · "_s + cover.failure());
        setErrorMessage(cover.failure());
    }
}

void MetadataEditorStore::discardChanges()
{
    if (!m_document || m_isSaving)
        return;
    // What a failed save left in files is to be found different from the original.
    const auto written = m_written;
    show(MetadataEditorDocument(m_original));
    m_written = written;
    // After show(), which clears the status.
    setStatus(tr("Änderungen verworfen."));
}

void MetadataEditorStore::close()
{
    if (m_isSaving)
        return;
    if (m_isChanged) {
        m_asksToDiscard = true;
        emit changed();
        return;
    }
    // Showing an empty document clears the track list, the lookup and the selection; only then
    // does the document itself go.
    show({});
    m_document.reset();
    emit changed();
    emit closed();
}

void MetadataEditorStore::answerDiscard(bool discards)
{
    // Taken out whatever the answer is, so that a refused document doesn't open after a later
    // save.
    const std::optional<MetadataEditorDocument> next = std::exchange(m_next, std::nullopt);
    m_asksToDiscard = false;
    emit changed();
    if (!discards)
        return;
    // Without this, open() and close() would ask the same question again.
    m_isChanged = false;
    if (next)
        open(*next);
    else
        close();
}

MetadataEditorCommit MetadataEditorStore::makeCommit() const
{
    MetadataEditorCommit commit;
    commit.sourceKind = m_document->sourceKind;
    commit.albumFields = m_document->albumFields;
    // Tracks of a CD are all writable, so only files of other formats are left out.
    std::ranges::copy_if(
        m_document->tracks, std::back_inserter(commit.tracks), &MetadataEditorTrack::isWritable);
    commit.coverArtwork = m_document->coverArtwork;
    commit.replacesCover = m_replacesCover;
    commit.musicBrainzRelease = m_document->musicBrainzRelease;
    return commit;
}

void MetadataEditorStore::save()
{
    if (m_isSaving)
        return;
    if (!m_document) {
        setErrorMessage(MetadataEditorWriteError::noDocument().description());
        return;
    }
    m_isSaving = true;
    m_errorMessage.clear();
    emit changed();
    m_saving.start([this](std::stop_token stop) { return saveDocument(stop); });
}

QCoro::Task<void> MetadataEditorStore::saveDocument(std::stop_token stop)
{
    // The user may go on meanwhile.
    const MetadataEditorDocument document = *m_document;
    // Document, commit and applied tags are copied together before the first wait. What the user
    // edits from here on isn't part of this save and is told apart from it at the end.
    const MetadataEditorCommit commit = makeCommit();
    const AppliedTags applied = m_appliedTags;
    auto outcome = co_await outcomeOf(writeFiles(commit, applied, stop));
    if (!outcome.value && !m_written.isEmpty()) {
        // The library shows what the files hold by now; why the others were left is the failure to be told.
        MetadataEditorCommit part = commit;
        const auto isUntouched
            = [this](const MetadataEditorTrack &track) { return !m_written.contains(track.id); };
        std::erase_if(part.tracks, isUntouched);
        co_await outcomeOf(m_commitHandler(part, document.audioCD));
    }
    QString notice;
    if (outcome.value) {
        const auto taken = co_await outcomeOf(m_commitHandler(commit, document.audioCD));
        notice = taken.value.value_or(QString());
        outcome.error = taken.error;
        // Files written but not taken by the handler don't count as saved: the original and
        // m_written stay, and the next save goes on from there.
        if (!taken.value)
            outcome.value.reset();
        if (outcome.error && isLibraryAlbum())
            outcome.error = std::make_shared<Error>(
                tr("Die Dateien sind gespeichert, aber die Musikbibliothek weiß noch nichts davon: %1")
                    .arg(outcome.failure()));
    }
    if (!m_saving.isCurrent(stop))
        co_return;
    m_isSaving = false;
    if (outcome.value) {
        // The snapshot, not the present document, becomes the original. The lookup's results go
        // with it, so that discarding later brings them back as well.
        m_original = document;
        m_original.initialSuggestions = m_lookup.results()->releases();
        m_original.initialSelectedReleaseID = m_lookup.selectedReleaseID();
        m_written.clear();
        m_wasSaved = true;
        for (auto tags = applied.begin(); tags != applied.end(); ++tags)
            forgetApplied(tags.key(), tags->values());
        // Stays set if the user chose another cover during the save, as that one is still to be
        // written.
        m_replacesCover = m_replacesCover && m_document->coverArtwork != document.coverArtwork;
        m_statusMessage = notice.isEmpty() ? savedText() : savedText() + u' ' + notice;
        record(u"Metadaten gespeichert · %1 Tracks"_s.arg(commit.tracks.size()));
    } else if (outcome.error) {
        m_errorMessage = outcome.failure();
        recordFailure(u"Schreibfehler · "_s + m_errorMessage);
    }
    // Compares with the new original, so edits made during the save show up as unsaved.
    noteEdit();
    if (outcome.value && !m_isChanged && readOnlyTrackCount() == 0)
        emit saved();
    // Last, with m_isSaving already false: open() then shows the waiting document, or asks if
    // changes are left.
    if (m_next) {
        const MetadataEditorDocument next = *std::exchange(m_next, std::nullopt);
        open(next);
    }
}

QCoro::Task<void> MetadataEditorStore::writeFiles(
    MetadataEditorCommit commit, AppliedTags applied, std::stop_token stop)
{
    // A CD has no files to tag; its values go to the commit handler alone.
    if (commit.sourceKind == MetadataEditorSourceKind::AudioCD)
        co_return;
    if (commit.tracks.empty())
        throw MetadataEditorWriteError::readOnlyFormat(
            m_document->tracks.empty() ? tr("unbekannt") : m_document->tracks.front().format);

    using namespace LocalAudioMetadataWriter;
    const QString releaseID = commit.musicBrainzRelease ? commit.musicBrainzRelease->id : QString();
    std::vector<Change> changes;
    for (const MetadataEditorTrack &track : commit.tracks) {
        // Tracks are matched by ID, so edits must leave the IDs as they were opened.
        const auto opened = std::ranges::find(m_original.tracks, track.id, &MetadataEditorTrack::id);
        // After a failed save some files are ahead of the original. If a title went from "A" to
        // "B" in the file and is set back to "A", it equals the original; only against the written
        // "B" does it count as a change.
        const WrittenFile known = m_written.value(track.id, { { m_original.albumFields, *opened } });
        changes.push_back({ .path = track.sourcePath,
            .wanted = { commit.albumFields, track },
            .known = known.values,
            .always = applied.value({}) + applied.value(track.id),
            .musicBrainzReleaseID = releaseID,
            .replacesCover = commit.replacesCover || known.hasOtherCover,
            .cover = commit.coverArtwork });
    }
    for (size_t place = 0; place < changes.size(); ++place) {
        // A stop takes effect between two files, not in the middle of one.
        throwIfStopped(stop);
        setStatus(tr("Datei %1 von %2 wird gespeichert …").arg(place + 1).arg(changes.size()));
        const auto writeFile = [change = changes[place]] { write(change); };
        const auto written = co_await m_queue.attempt(writeFile);
        if (written.error) {
            m_statusMessage.clear();
            // The index equals the number of files done: if the third of five fails, place is 2
            // and the last one saved is changes[1].
            const QString rest = place == 0
                ? tr("Keine Datei wurde geändert.")
                : tr("%1 von %2 Dateien sind schon gespeichert, die letzte davon ist „%3“. Alle anderen "
                     "blieben unverändert.")
                      .arg(place)
                      .arg(changes.size())
                      .arg(QFileInfo(changes[place - 1].path).fileName());
            throw Error(tr("„%1“ konnte nicht gespeichert werden: %2")
                            .arg(QFileInfo(changes[place].path).fileName(), written.failure())
                + u"\n\n"_s + rest);
        }
        // Noted after each single file, so that a failure further on still knows what this one
        // holds, its cover included.
        m_written.insert(commit.tracks[place].id,
            { { commit.albumFields, commit.tracks[place] }, commit.replacesCover });
    }
}

qint64 MetadataEditorStore::readOnlyTrackCount() const
{
    // Needs an open document, like savedText(), which builds on it.
    return std::ranges::count(m_document->tracks, false, &MetadataEditorTrack::isWritable);
}

QString MetadataEditorStore::savedText() const
{
    const qint64 readOnly = readOnlyTrackCount();
    return readOnly == 0 ? tr("Metadaten gespeichert.") : readOnlyFilesText(readOnly);
}

} // namespace Orvane
