#include "disclibrarystore.h"

#include "netmddiscinfo.h"

#include "base/files.h"
#include "logging/logging.h"

#include <QCoroFuture>

#include <algorithm>
#include <cmath>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Far more than any cover needs, and still stored within a moment.
constexpr qint64 largestArtwork = 20'000'000;

} // namespace

DiscLibraryStore::DiscLibraryStore() = default;
DiscLibraryStore::~DiscLibraryStore() = default;

void DiscLibraryStore::configure(std::unique_ptr<MiniDiscRepository> repository)
{
    if (m_repository)
        return;
    m_repository = std::move(repository);
    reload();
}

template <class Work>
bool DiscLibraryStore::attempt(Work work)
{
    if (!m_repository)
        return false;
    try {
        work();
        return true;
    } catch (const Error &error) {
        qCCritical(AppLogger::database).noquote() << u"Datenbankfehler: %1"_s.arg(error.description());
        m_errorMessage = error.description();
        return false;
    }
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
    if (attempt([&] { m_discs.setDiscs(m_repository->fetch(m_searchText)); }))
        setSelectedDiscID(m_discs.row(m_selectedDiscID) < 0 ? QString() : m_selectedDiscID);
}

void DiscLibraryStore::setSelectedDiscID(const QString &id)
{
    const bool isOther = m_selectedDiscID != id;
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
    std::vector<MDTrack> tracks;
    attempt([&] { tracks = m_repository->tracks(discID); });
    return tracks;
}

QByteArray DiscLibraryStore::artwork(const QString &discID)
{
    QByteArray data;
    attempt([&] { data = m_repository->artwork(discID); });
    return data;
}

void DiscLibraryStore::newDisc()
{
    DiscDraft draft;
    draft.mdNumber = u"MD-0001"_s;
    if (!m_repository || attempt([&] { draft.mdNumber = m_repository->nextMDNumber(); }))
        present(std::move(draft));
}

void DiscLibraryStore::editSelectedDisc()
{
    if (!m_selectedDisc)
        return;
    attempt([&] { present(draftOf(*m_selectedDisc)); });
}

void DiscLibraryStore::cancelEditing() { present({}); }

void DiscLibraryStore::present(std::optional<DiscDraft> draft)
{
    if (m_presentedDraft == draft)
        return;
    m_presentedDraft = std::move(draft);
    emit presentedDraftChanged();
}

DiscDraft DiscLibraryStore::draftOf(const MiniDisc &disc)
{
    return DiscDraft(disc, m_repository->tracks(disc.id), m_repository->artwork(disc.id));
}

bool DiscLibraryStore::save(const DiscDraft &draft) { return saveRecord(draft).has_value(); }

std::optional<QString> DiscLibraryStore::saveRecord(const DiscDraft &draft)
{
    QString id = draft.recordID;
    const auto write = [&] {
        if (id.isEmpty())
            id = m_repository->create(draft);
        else
            m_repository->update(id, draft);
    };
    if (!attempt(write))
        return {};
    // A disc that the recorder brings in meanwhile must not close what the user is typing.
    if (m_presentedDraft && m_presentedDraft->id == draft.id)
        present({});
    setSelectedDiscID(id);
    reload();
    return id;
}

void DiscLibraryStore::readArtwork(const QUrl &file)
{
    if (!m_presentedDraft)
        return;
    const QString draftID = m_presentedDraft->id;
    m_job.start(
        [=, this](std::stop_token stop) { return readArtworkFile(file.toLocalFile(), draftID, stop); });
}

QCoro::Task<void> DiscLibraryStore::readArtworkFile(QString path, QString draftID, std::stop_token stop)
{
    QByteArray data;
    QString failure;
    try {
        const auto read = [path] { return readWhole(path, largestArtwork); };
        data = co_await m_queue.run(read);
        if (data.isEmpty())
            failure = tr("„%1“ ist leer.").arg(path);
    } catch (const Error &error) {
        failure = error.description();
    }
    // The editor may have been closed meanwhile, or opened for another disc.
    if (!m_job.isCurrent(stop) || !m_presentedDraft || m_presentedDraft->id != draftID)
        co_return;
    if (failure.isEmpty())
        emit artworkRead(data);
    else
        m_errorMessage = failure;
}

QString DiscLibraryStore::removalQuestion() const
{
    if (!m_pendingDeletion)
        return {};
    return tr("%1 – %2 wird nur aus Orvane entfernt. Die physische MiniDisc bleibt unverändert.")
        .arg(m_pendingDeletion->mdNumber, m_pendingDeletion->discTitle);
}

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
    if (!m_pendingDeletion || !m_repository)
        return;
    const QString id = m_pendingDeletion->id;
    setPendingDeletion({});
    if (!attempt([&] { m_repository->remove(id); }))
        return;
    setSelectedDiscID({});
    reload();
}

std::vector<MiniDisc> DiscLibraryStore::matchingDiscs(const NetMDDiscInfo &disc)
{
    const auto lastsAsLong = [](const MDTrack &stored, const NetMDTrackInfo &read) {
        return std::abs(stored.durationSeconds - read.durationSeconds) < 1;
    };
    std::vector<MiniDisc> matches;
    attempt([&] {
        for (const MiniDisc &candidate :
            m_repository->fetchWithTitle(disc.title, qint64(disc.tracks.size()))) {
            if (std::ranges::equal(m_repository->tracks(candidate.id), disc.tracks, lastsAsLong))
                matches.push_back(candidate);
        }
    });
    return matches;
}

std::optional<QString> DiscLibraryStore::importNetMDDiscAsNew(const NetMDDiscInfo &disc)
{
    DiscDraft draft;
    draft.discType = DiscType::Unknown;
    draft.takeContents(disc);
    if (!attempt([&] { draft.mdNumber = m_repository->nextMDNumber(); }))
        return {};
    const std::optional<QString> id = saveRecord(draft);
    if (id) {
        qCInfo(AppLogger::importData).noquote()
            << u"NetMD-Disc als %1 mit %2 Titeln importiert"_s.arg(draft.mdNumber).arg(draft.tracks.size());
    }
    return id;
}

bool DiscLibraryStore::updateFromNetMD(const NetMDDiscInfo &disc, const QString &recordID)
{
    std::optional<DiscDraft> draft;
    attempt([&] {
        if (const std::optional<MiniDisc> record = m_repository->find(recordID))
            draft = draftOf(*record);
    });
    if (!draft)
        return false;
    draft->takeContents(disc);
    if (!save(*draft))
        return false;
    qCInfo(AppLogger::importData).noquote()
        << u"Sammlungseintrag %1 von NetMD aktualisiert"_s.arg(draft->mdNumber);
    return true;
}

} // namespace Orvane
