/*
 * Holds the state behind the disc collection: the list found by the search text, the selected
 * disc, the draft in the editor and a removal waiting for its answer. Reads go through read() on
 * the store's own repository while the caller waits. Changes go through write(), which hands them
 * to m_writer and afterwards brings editor, selection and list up to date. Database failures of
 * both end in take(), which logs them and keeps the message. Until configure() has been called,
 * reads give nothing and writes end at once.
 */
#include "disclibrarystore.h"

#include "minidiscrepository.h"
#include "netmddiscinfo.h"

#include "base/files.h"
#include "base/pictures.h"
#include "logging/logging.h"

#include <QCoroFuture>
#include <QPointer>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Far more than any cover needs, and still stored within a moment.
constexpr qint64 largestArtwork = 20'000'000;

MiniDisc importAsNew(MiniDiscRepository &repository, const NetMDDiscInfo &disc)
{
    DiscDraft draft;
    // takeContents() leaves the type alone, so whatever a new draft starts with would otherwise be
    // stored.
    draft.discType = DiscType::Unknown;
    draft.takeContents(disc);
    draft.mdNumber = repository.nextMDNumber();
    const MiniDisc record = repository.create(draft);
    qCInfo(AppLogger::importData).noquote()
        << u"NetMD-Disc als %1 mit %2 Titeln importiert"_s.arg(record.mdNumber).arg(record.trackCount);
    return record;
}

std::optional<MiniDisc> update(
    MiniDiscRepository &repository, const NetMDDiscInfo &disc, const QString &recordID)
{
    // Starting from the stored disc keeps what takeContents() doesn't set, such as artist, notes
    // and cover.
    std::optional<DiscDraft> draft = repository.draft(recordID);
    if (!draft)
        return {};
    draft->takeContents(disc);
    const MiniDisc record = repository.update(recordID, *draft);
    qCInfo(AppLogger::importData).noquote()
        << u"Sammlungseintrag %1 von NetMD aktualisiert"_s.arg(record.mdNumber);
    return record;
}

} // namespace

DiscLibraryStore::DiscLibraryStore() = default;
DiscLibraryStore::~DiscLibraryStore() = default;

void DiscLibraryStore::configure(const OrvaneDatabase &database)
{
    if (m_database)
        return;
    // Only the address is kept, also by work under way in m_writer, so the database must outlive
    // both.
    m_database = &database;
    // If this fails, m_repository stays null and read() gives nothing, while write() still tries
    // with a repository of its own.
    take(attempt([&] { m_repository = std::make_unique<MiniDiscRepository>(database); }));
    reload();
}

template <class Value>
std::optional<Value> DiscLibraryStore::take(const Outcome<Value> &outcome)
{
    if (outcome.error) {
        qCCritical(AppLogger::database).noquote() << u"Datenbankfehler: %1"_s.arg(outcome.failure());
        m_errorMessage = outcome.failure();
    }
    return outcome.value;
}

template <class Reading>
auto DiscLibraryStore::read(Reading reading)
{
    using Value = std::invoke_result_t<Reading, MiniDiscRepository &>;
    // Empty means no repository or a failed read. Where the reading itself returns an optional,
    // the result is nested: the outer one tells of failure, the inner one of a record that wasn't
    // found.
    return m_repository ? take(attempt([&] { return reading(*m_repository); })) : std::optional<Value>();
}

void DiscLibraryStore::setSearchText(const QString &text)
{
    if (m_searchText != text) {
        m_searchText = text;
        emit searchTextChanged();
    }
    reload();
}

void DiscLibraryStore::reload()
{
    const auto discs = read([&](MiniDiscRepository &repository) { return repository.fetch(m_searchText); });
    // After a failed read the list and the selection stay as they were.
    if (!discs)
        return;
    // First, or the screen would select the neighbour of a row that goes.
    if (std::ranges::none_of(*discs, [&](const auto &disc) { return disc->id == m_selectedDiscID; }))
        setSelectedDiscID({});
    m_discs.setDiscs(*discs);
    // The same id once more, since its record may have changed: a new title then emits
    // selectedDiscChanged() alone.
    setSelectedDiscID(m_selectedDiscID);
}

void DiscLibraryStore::setSelectedDiscID(const QString &id)
{
    const bool isOther = m_selectedDiscID != id;
    // Both members are set before either signal goes out, so that a slot never sees the new id
    // with the old disc. An id that isn't in the list is kept, with no disc to it.
    m_selectedDiscID = id;
    std::optional<MiniDisc> disc;
    if (const int row = m_discs.row(id); row >= 0)
        disc = *m_discs.discs()[size_t(row)];
    const bool isChanged = m_selectedDisc != disc;
    m_selectedDisc = std::move(disc);
    if (isOther)
        emit selectedDiscIDChanged();
    if (isChanged)
        emit selectedDiscChanged();
}

std::vector<MDTrack> DiscLibraryStore::tracks(const QString &discID)
{
    return read([&](MiniDiscRepository &repository) { return repository.tracks(discID); })
        .value_or(std::vector<MDTrack>());
}

QByteArray DiscLibraryStore::artwork(const QString &discID)
{
    return read([&](MiniDiscRepository &repository) { return repository.artwork(discID); })
        .value_or(QByteArray());
}

void DiscLibraryStore::newDisc()
{
    DiscDraft draft;
    const auto number = read([](MiniDiscRepository &repository) { return repository.nextMDNumber(); });
    // A failed read opens no editor; without any repository it still opens, under MD-0001.
    if (m_repository && !number)
        return;
    draft.mdNumber = number.value_or(u"MD-0001"_s);
    present(std::move(draft));
}

void DiscLibraryStore::editSelectedDisc()
{
    const auto draft
        = read([&](MiniDiscRepository &repository) { return repository.draft(m_selectedDiscID); });
    if (draft && *draft)
        present(**draft);
}

void DiscLibraryStore::cancelEditing()
{
    // During a save the draft stays: write() closes it on success and leaves it open after a
    // failure.
    if (!m_isSaving)
        present({});
}

bool DiscLibraryStore::isPresented(const QString &draftID) const
{
    return m_presentedDraft && m_presentedDraft->id == draftID;
}

void DiscLibraryStore::present(std::optional<DiscDraft> draft)
{
    if (m_presentedDraft == draft)
        return;
    m_presentedDraft = std::move(draft);
    m_hasUnsavedChanges = false;
    m_artwork.reset();
    emit isReadingArtworkChanged();
    emit presentedDraftChanged();
}

QCoro::Task<std::optional<MiniDisc>> DiscLibraryStore::write(Change change, QString draftID)
{
    if (!m_database)
        co_return {};
    // The work holds copies and no pointer to the store, which may be gone before it has run.
    const auto work = [database = m_database, change] {
        MiniDiscRepository repository(*database);
        return change(repository);
    };
    const QPointer<DiscLibraryStore> self(this);
    const auto outcome = co_await m_writer.attempt(work);
    // The program may end meanwhile; the writer then finishes what was begun.
    if (!self)
        co_return {};
    // Flattens the nested optional: a failure, a removal and a record that wasn't found all give
    // no record here.
    const std::optional<MiniDisc> record = take(outcome).value_or(std::nullopt);
    // A disc that the recorder brings in must not close what the user is typing.
    if (isPresented(draftID)) {
        m_isSaving = false;
        if (record)
            present({});
    }
    // Has to come before reload(), which keeps the selection if the search finds the disc and
    // clears it otherwise. A new disc isn't in the list yet, so its details follow with the
    // reload.
    if (record)
        setSelectedDiscID(record->id);
    // A removal has a value without a record, so it too refreshes the list; a failure doesn't.
    if (outcome.value)
        reload();
    co_return record;
}

QCoro::Task<std::optional<MiniDisc>> DiscLibraryStore::save(DiscDraft draft)
{
    const bool isEdited = isPresented(draft.id);
    // Without a database write() returns at once and would never take the flag back.
    if (isEdited && m_database)
        m_isSaving = true;
    // The change is copied on its way to the writer; a plain bool would be set in the copy and not
    // be seen here.
    const auto losesTrackEdits = std::make_shared<bool>(false);
    const Change save = [draft, original = isEdited ? *m_presentedDraft : DiscDraft(),
                            artwork = isEdited ? m_artwork : std::nullopt,
                            losesTrackEdits](MiniDiscRepository &repository) mutable {
        // Waits within the work for a picture that is still being read. If that reading failed,
        // the error ends the save before anything is stored.
        if (artwork)
            draft.artworkData = artwork->result().valueOrThrow();
        if (draft.recordID.isEmpty())
            return repository.create(draft);
        // Read anew and merged, not overwritten: if a recorder brought a new title while the user
        // changed the notes, both are kept.
        std::optional<DiscDraft> stored = repository.draft(draft.recordID);
        if (!stored)
            throw RepositoryError::discNotFound();
        *losesTrackEdits = !stored->takeEdits(draft, original);
        return repository.update(draft.recordID, *stored);
    };
    const std::optional<MiniDisc> record = co_await write(save, draft.id);
    if (record && *losesTrackEdits)
        m_errorMessage = tr("%1 wurde inzwischen neu aufgenommen. Die neuen Tracks bleiben, wie sie sind; alle "
                            "anderen Änderungen sind gesichert.")
                             .arg(record->mdNumber);
    co_return record;
}

void DiscLibraryStore::readArtwork(const QUrl &file)
{
    if (!m_presentedDraft)
        return;
    const auto read = [path = file.toLocalFile()] {
        const QByteArray data = readWhole(path, largestArtwork);
        // The decoded picture is only a test; the file's own bytes are what is returned.
        if (readPicture(data, { 256, 256 }, Qt::KeepAspectRatio).isNull())
            throw FileError(tr("„%1“ lässt sich nicht als Bild lesen.").arg(path));
        return data;
    };
    // Kept so that save() can wait for the picture when the user saves before it has been read.
    m_artwork = m_reader.attempt(read);
    emit isReadingArtworkChanged();
    m_job.start([this](std::stop_token stop) { return takeArtwork(stop); });
}

QCoro::Task<void> DiscLibraryStore::takeArtwork(std::stop_token stop)
{
    // The id and the reading are copied before the wait, since both members may be replaced during
    // it.
    const QString draftID = m_presentedDraft->id;
    const auto reading = *m_artwork;
    const auto picture = co_await reading;
    // The editor may have been closed meanwhile, or opened for another disc.
    if (!m_job.isCurrent(stop) || !isPresented(draftID))
        co_return;
    // Otherwise save() would go on putting this picture over whatever cover the draft has by then,
    // or fail each time because of a reading that failed.
    m_artwork.reset();
    emit isReadingArtworkChanged();
    if (picture.value)
        emit artworkRead(*picture.value);
    else
        m_errorMessage = picture.failure();
}

QString DiscLibraryStore::removalQuestion() const
{
    if (!m_pendingDeletion)
        return {};
    return tr("%1 – %2 wird nur aus Orvane entfernt. Die physische MiniDisc bleibt unverändert.")
        .arg(m_pendingDeletion->mdNumber, m_pendingDeletion->discTitle);
}

void DiscLibraryStore::requestLabelsForSelectedDisc()
{
    if (m_selectedDisc)
        emit labelsRequested(*m_selectedDisc);
}

// Holds a copy of the disc, so a later change of selection doesn't alter what confirmDeletion()
// removes.
void DiscLibraryStore::askForRemovalOfSelectedDisc() { setPendingDeletion(m_selectedDisc); }

void DiscLibraryStore::cancelDeletion() { setPendingDeletion({}); }

void DiscLibraryStore::setPendingDeletion(std::optional<MiniDisc> disc)
{
    if (m_pendingDeletion == disc)
        return;
    m_pendingDeletion = std::move(disc);
    emit pendingDeletionChanged();
}

void DiscLibraryStore::confirmDeletion()
{
    if (!m_pendingDeletion || !m_database)
        return;
    const auto remove = [id = m_pendingDeletion->id](MiniDiscRepository &repository) {
        repository.remove(id);
        return std::optional<MiniDisc>();
    };
    // The id is already copied into the work. With nothing pending any more, a second confirmation
    // does nothing.
    setPendingDeletion({});
    write(remove);
}

std::optional<MiniDisc> DiscLibraryStore::findDisc(const QString &id)
{
    return read([&](MiniDiscRepository &repository) { return repository.find(id); }).value_or(std::nullopt);
}

std::vector<MiniDisc> DiscLibraryStore::matchingDiscs(const NetMDDiscInfo &disc)
{
    return read([&](MiniDiscRepository &repository) { return repository.matchingDiscs(disc); })
        .value_or(std::vector<MiniDisc>());
}

QCoro::Task<std::optional<MiniDisc>> DiscLibraryStore::enterNetMDDisc(NetMDDiscInfo disc)
{
    const auto enter = [disc](MiniDiscRepository &repository) {
        const std::vector<MiniDisc> matches = repository.matchingDiscs(disc);
        // Only a single match tells which record is meant; with none, or with two or more, a new
        // one is made.
        return matches.size() == 1 ? update(repository, disc, matches.front().id)
                                   : importAsNew(repository, disc);
    };
    return write(enter);
}

QCoro::Task<std::optional<MiniDisc>> DiscLibraryStore::importNetMDDiscAsNew(NetMDDiscInfo disc)
{
    return write([disc](MiniDiscRepository &repository) { return importAsNew(repository, disc); });
}

QCoro::Task<std::optional<MiniDisc>> DiscLibraryStore::updateFromNetMD(NetMDDiscInfo disc, QString recordID)
{
    return write(
        [disc, recordID](MiniDiscRepository &repository) { return update(repository, disc, recordID); });
}

QCoro::Task<std::optional<MiniDisc>> DiscLibraryStore::replaceFromNetMD(NetMDDiscInfo disc, QString recordID)
{
    const auto replace = [disc, recordID](MiniDiscRepository &repository) -> std::optional<MiniDisc> {
        const std::vector<MiniDisc> matches = repository.matchingDiscs(disc);
        // The recorder's disc still matches this record, so artist, cover and track ids remain
        // valid and a plain update will do.
        if (std::ranges::find(matches, recordID, &MiniDisc::id) != matches.end())
            return update(repository, disc, recordID);
        std::optional<DiscDraft> draft = repository.draft(recordID);
        if (!draft)
            return {};
        // Has to come before takeContents(), or the earlier recording's artist and cover would
        // stay, and its tracks would pass on their ids to new ones with the same numbers.
        draft->forgetMusic();
        draft->takeContents(disc);
        return repository.update(recordID, *draft);
    };
    return write(replace);
}

QString DiscLibraryStore::entryMessage(const MiniDisc &record)
{
    // Equal times are taken to mean that the record has not been changed since it was created.
    return (record.updatedAt == record.createdAt ? tr("%1 wurde angelegt.") : tr("%1 wurde aktualisiert."))
        .arg(record.mdNumber);
}

} // namespace Orvane
