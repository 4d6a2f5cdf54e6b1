#include "transferscreen.h"

#include "audio/audiofiledetector.h"
#include "base/formats.h"

#include <QCoroFuture>
#include <QStandardPaths>

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

struct DiscRoom
{
    double occupiedSeconds;
    double freeSeconds;
};

DiscRoom roomOf(const NetMDDiscInfo &disc)
{
    if (disc.capacity)
        return { disc.capacity->recordedSeconds, disc.capacity->availableSeconds };
    // The most that any disc holds, in LP2.
    constexpr double assumedSeconds = 9600;
    const double occupied = std::accumulate(disc.tracks.begin(), disc.tracks.end(), 0.0,
        [](double sum, const NetMDTrackInfo &track) { return sum + track.durationSeconds; });
    return { occupied, std::max(0.0, assumedSeconds - occupied) };
}

double requiredSeconds(const TransferStore &store)
{
    return store.requiredSeconds() / capacityFactor(store.targetMode());
}

QString percentText(double fraction)
{
    return TransferScreen::tr("%1 %").arg(std::lround(std::clamp(fraction, 0.0, 1.0) * 100));
}

} // namespace

TransferScreen::TransferScreen(TransferStore &store, NetMDStore &netMD, DiscLibraryStore &library)
    : m_store(&store)
    , m_netMD(&netMD)
    , m_library(&library)
{
    const auto watch
        = [this](auto bindable, auto react) { m_notifiers.push_back(bindable.addNotifier(react)); };
    const auto tellChange = [this] { emit changed(); };
    const auto tellProgress = [this] { emit progressChanged(); };
    const auto renewRows = [this] { updateRows(); };

    watch(m_netMD->bindableStatus(), [this] { updateDevice(); });
    watch(m_netMD->bindableDisc(), renewRows);
    watch(m_netMD->bindableIsReadingDisc(), tellChange);
    watch(m_netMD->bindableIsWritingDisc(), tellChange);
    watch(m_store->bindableTracks(), renewRows);
    watch(m_store->bindableTargetMode(), tellChange);
    watch(m_store->bindableAnalysisIssueCount(), tellChange);
    watch(m_store->bindableFolderScanIncomplete(), tellChange);
    watch(m_store->bindableIsAnalyzing(), [this] {
        emit changed();
        if (!m_store->isAnalyzing() && !m_store->tracks().isEmpty())
            emit imported();
    });
    watch(m_store->bindableIsTransferring(), [this] {
        // It was about the disc before.
        if (m_store->isTransferring())
            m_collectionMessage.clear();
        emit changed();
    });
    watch(m_store->bindableResultMessage(), tellChange);
    watch(m_store->bindableCompletedLabelDraft(), tellChange);
    watch(m_store->bindableProgress(), tellProgress);
    watch(m_store->bindableTrackProgress(), tellProgress);
    watch(m_store->bindableStage(), tellProgress);
    watch(m_store->bindableCurrentTrackNumber(), tellProgress);

    updateRows();
    updateDevice();
    resetMode();
}

void TransferScreen::updateRows()
{
    m_rows.show(m_netMD->disc(), m_store->tracks());
    emit changed();
}

void TransferScreen::updateDevice()
{
    const QString id = device() ? device()->id() : QString();
    if (id == m_deviceID)
        return;
    m_deviceID = id;
    resetMode();
    emit deviceChanged();
    emit changed();
}

NetMDDeviceCapabilityState TransferScreen::capability(TransferTargetMode mode) const
{
    return device() ? device()->capabilityState(deviceFeature(mode)) : NetMDDeviceCapabilityState::Unknown;
}

bool TransferScreen::isModeSelectable(TransferTargetMode mode) const
{
    return device() ? capability(mode) == NetMDDeviceCapabilityState::Supported
                    : mode == TransferTargetMode::SpStereo;
}

void TransferScreen::resetMode()
{
    if (!isModeSelectable(m_store->targetMode()))
        m_store->setTargetMode(TransferTargetMode::SpStereo);
}

QString TransferScreen::fileFilter()
{
    QStringList patterns;
    for (const QString &extension : AudioFileDetector::supportedExtensions())
        patterns << u"*."_s + extension << u"*."_s + extension.toUpper();
    return tr("Audiodateien") + u" ("_s + patterns.join(u' ') + u')';
}

QUrl TransferScreen::musicFolder()
{
    return QUrl::fromLocalFile(QStandardPaths::writableLocation(QStandardPaths::MusicLocation));
}

void TransferScreen::importFiles(const QList<QUrl> &files)
{
    QStringList paths;
    for (const QUrl &file : files)
        paths << file.toLocalFile();
    m_store->importSelection({ .paths = paths });
}

void TransferScreen::importFolder(const QUrl &folder)
{
    m_job.start(
        [this, path = folder.toLocalFile()](std::stop_token stop) { return examineFolder(path, stop); });
}

QCoro::Task<void> TransferScreen::examineFolder(QString folder, std::stop_token stop)
{
    const auto examine = [folder] { return folderScanWarning(folder); };
    const std::optional<TransferFolderScanWarning> warning = co_await m_queue.run(examine);
    if (!m_job.isCurrent(stop))
        co_return;
    m_folder = folder;
    m_folderWarning = warning;
    if (warning)
        emit changed();
    else
        m_store->importSelection({ .paths = { folder } });
}

void TransferScreen::confirmFolder()
{
    if (!m_folderWarning)
        return;
    recordFolderScan(u"Transfer-Ordnerscan vom Benutzer bestätigt · %1 Unterordner · %2"_s.arg(
        QString::number(m_folderWarning->directSubfolderCount), m_folderWarning->folderName));
    m_folderWarning.reset();
    m_store->importSelection({ .paths = { m_folder } });
    emit changed();
}

void TransferScreen::cancelFolder()
{
    if (!m_folderWarning)
        return;
    recordFolderScan(u"Transfer-Ordnerscan vom Benutzer abgebrochen · %1 Unterordner · %2"_s.arg(
        QString::number(m_folderWarning->directSubfolderCount), m_folderWarning->folderName));
    m_folderWarning.reset();
    emit changed();
}

QString TransferScreen::selectionWarning() const
{
    if (m_store->folderScanIncomplete())
        return tr("Auswahl zu groß für den gewählten Transfermodus.");
    if (const int count = m_store->analysisIssueCount())
        return tr("%1 Datei(en) nicht lesbar").arg(count);
    return {};
}

QString TransferScreen::deviceText() const
{
    const QString deviceName = device() ? device()->modelName : tr("Kein NetMD-Gerät");
    const auto &disc = m_netMD->disc();
    if (!disc)
        return deviceName + u" · "_s + tr("MiniDisc noch nicht eingelesen");
    return QStringList { deviceName, disc->title.isEmpty() ? tr("Unbenannte MiniDisc") : disc->title,
        LocalizedCountFormatter::tracks(qint64(disc->tracks.size())) }
        .join(u" · "_s);
}

QVariantList TransferScreen::capabilities() const
{
    struct Answer
    {
        const char *name;
        QChar mark;
    };
    // In the order of NetMDDeviceCapabilityState.
    constexpr std::array answers { Answer { "supported", u'✓' }, Answer { "unsupported", u'–' },
        Answer { "unknown", u'?' } };
    QVariantList list;
    if (!device())
        return list;
    for (const TransferTargetMode mode : allTransferTargetModes) {
        const Answer &answer = answers[size_t(capability(mode))];
        list += QVariantMap { { u"text"_s, QString(shortName(mode) + u' ' + answer.mark) },
            { u"answer"_s, QString::fromLatin1(answer.name) } };
    }
    return list;
}

QString TransferScreen::capabilityNotice() const
{
    if (!device() || NetMDDeviceCapabilityCatalog::profile(device()->usb.vendorID, device()->usb.productID))
        return {};
    return tr("Für %1 liegt noch kein geprüftes MDLP-Capability-Profil vor. LP2 und LP4 bleiben deaktiviert.")
        .arg(device()->modelName);
}

QString TransferScreen::newTitlesText() const { return tr("%1 neue Titel").arg(m_store->tracks().size()); }

QVariantList TransferScreen::modes() const
{
    QVariantList list;
    for (const TransferTargetMode mode : allTransferTargetModes)
        list += QVariantMap { { u"text"_s, displayName(mode) }, { u"enabled"_s, isModeSelectable(mode) } };
    return list;
}

void TransferScreen::chooseMode(int mode)
{
    const auto wanted = TransferTargetMode(std::clamp(mode, 0, int(allTransferTargetModes.size()) - 1));
    if (isModeSelectable(wanted))
        m_store->setTargetMode(wanted);
}

QString TransferScreen::qualityNotice() const
{
    const bool isDoubtful
        = std::ranges::find(m_store->tracks(), TransferQuality::Warning, &TransferTrack::quality)
        != m_store->tracks().end();
    return isDoubtful
        ? tr("Die Quelle ist bereits stark komprimiert oder technisch auffällig. Durch die erneute "
             "ATRAC-Konvertierung kann die Qualität weiter sinken.")
        : QString();
}

QString TransferScreen::occupiedText() const
{
    return m_netMD->disc() ? DurationFormatter::string(roomOf(*m_netMD->disc()).occupiedSeconds) : u"–"_s;
}

QString TransferScreen::freeText() const
{
    return m_netMD->disc() ? DurationFormatter::string(roomOf(*m_netMD->disc()).freeSeconds) : u"–"_s;
}

QString TransferScreen::requiredText() const { return DurationFormatter::string(requiredSeconds(*m_store)); }

bool TransferScreen::canTransfer() const
{
    const auto &disc = m_netMD->disc();
    return disc && capability(m_store->targetMode()) == NetMDDeviceCapabilityState::Supported
        && disc->canBeWritten() && !m_store->tracks().isEmpty() && !m_store->folderScanIncomplete()
        && !m_store->isAnalyzing() && !m_store->isTransferring()
        && !m_netMD->isWritingDisc()
        // Less than a second too much is let through: the recorder rounds.
        && roomOf(*disc).freeSeconds + 1 >= requiredSeconds(*m_store);
}

bool TransferScreen::endsWithLastTransfer() const
{
    const auto &disc = m_netMD->disc();
    const auto &draft = m_store->completedLabelDraft();
    if (!disc || !draft || !draft->metadata.trackTitles)
        return false;
    const QStringList &titles = *draft->metadata.trackTitles;
    return titles.size() <= qsizetype(disc->tracks.size())
        && std::equal(titles.rbegin(), titles.rend(), disc->tracks.rbegin(),
            [](const QString &title, const NetMDTrackInfo &track) { return track.title == title; });
}

void TransferScreen::startTransfer()
{
    m_asksToRepeat = endsWithLastTransfer();
    if (!m_asksToRepeat)
        m_store->startTransfer(*m_netMD);
    emit changed();
}

void TransferScreen::dismissRepetition()
{
    m_asksToRepeat = false;
    emit changed();
}

QString TransferScreen::progressText() const { return percentText(m_store->progress()); }

QString TransferScreen::trackProgressText() const { return percentText(m_store->trackProgress()); }

bool TransferScreen::isRecording() const
{
    return m_store->stage() >= TransferWorkflowStage::StartingTransfer
        && m_store->stage() <= TransferWorkflowStage::Finished && m_store->currentTrackNumber() > 0
        && m_store->currentTrackCount() > 0;
}

QString TransferScreen::trackCounter() const
{
    if (!isRecording())
        return {};
    return tr("· Track %1 von %2").arg(m_store->currentTrackNumber()).arg(m_store->currentTrackCount());
}

int TransferScreen::recordedRow() const
{
    return isRecording() ? m_rows.newTracksRow() + m_store->currentTrackNumber() : -1;
}

QVariant TransferScreen::labelDraft() const
{
    const auto &draft = m_store->completedLabelDraft();
    return draft ? QVariant::fromValue(*draft) : QVariant();
}

void TransferScreen::importToCollection()
{
    const auto &disc = m_netMD->disc();
    if (!disc)
        return;
    const auto matches = m_library->matchingDiscs(*disc);
    if (matches.size() == 1 && m_library->updateFromNetMD(*disc, matches.front().id)) {
        m_collectionMessage = tr("%1 wurde aktualisiert.").arg(matches.front().mdNumber);
    } else if (const std::optional<QString> id = m_library->importNetMDDiscAsNew(*disc)) {
        for (const MiniDisc &record : m_library->matchingDiscs(*disc)) {
            if (record.id == *id)
                m_collectionMessage = tr("%1 wurde angelegt.").arg(record.mdNumber);
        }
    }
    emit changed();
}

} // namespace Orvane
