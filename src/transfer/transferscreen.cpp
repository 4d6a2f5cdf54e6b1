/*
 * Joins the transfer list, the recorder and the disc collection into what one screen shows and
 * offers. The constructor watches the store and the recorder and turns their changes into a few
 * signals; the texts and flags are then worked out afresh from both when they are read. Files go
 * straight to the store, while a folder is examined in the background first and may wait for the
 * user's answer. A start goes to the store together with the recorder, unless the list is already
 * recorded and the user has to be asked.
 */
#include "transferscreen.h"

#include "audio/audiofiledetector.h"
#include "base/formats.h"
#include "netmd/netmdgroupheader.h"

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

// Uses the recorder's own figures where there are any. Otherwise the track lengths are added up
// and taken from the assumed size: 3000 seconds of tracks leave 6600 free, and an overfull disc
// leaves 0 and not less.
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

// Seconds of disc, not of music, so that the result can be compared with the free room: at a
// factor of 2, 3600 seconds of music need 1800.
double requiredSeconds(const TransferStore &store)
{
    return store.requiredSeconds() / capacityFactor(store.targetMode());
}

// The clamp turns the negative fraction that stands for "no recording" into 0 %. 0.456 becomes 46
// %.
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
    // The notifiers must be kept: a property notifier ends its subscription when it is destroyed,
    // and the screen would hear of nothing.
    const auto watch
        = [this](auto bindable, auto react) { m_notifiers.push_back(bindable.addNotifier(react)); };
    const auto tellChange = [this] { emit changed(); };
    const auto tellProgress = [this] { emit progressChanged(); };

    watch(m_netMD->bindableStatus(), [this] { updateDevice(); });
    watch(m_netMD->bindableDisc(), [this] {
        // Compares first, so that the rows are built from a list that already knows the new disc.
        m_store->compareWithDisc(*m_netMD);
        updateRows();
    });
    watch(m_netMD->bindableIsReadingDisc(), tellChange);
    watch(m_netMD->bindableIsWritingDisc(), tellChange);
    watch(m_store->bindableTracks(), [this] { updateRows(); });
    watch(m_store->bindableTargetMode(), tellChange);
    watch(m_store->bindableAnalysisIssueCount(), tellChange);
    watch(m_store->bindableFolderScanIncomplete(), tellChange);
    watch(m_store->bindableIsAnalyzing(), [this] {
        emit changed();
        // Tells of an import only when an analysis has ended and left something in the list.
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
    // Has a signal of its own, so that the frequent reports of a recording don't make everything
    // tied to changed() be read again.
    watch(m_store->bindableProgress(), tellProgress);
    watch(m_store->bindableDiscTitle(), tellChange);

    // A notifier reports only later changes, so the present state is taken over by hand.
    updateRows();
    updateDevice();
    // Needed as well: without a device the id stays empty, updateDevice() sees no change and
    // leaves the mode unchecked.
    resetMode();
}

void TransferScreen::updateRows()
{
    m_rows.show(m_netMD->disc(), m_store->tracks());
    emit changed();
}

// The status changes for many reasons, but only another device id resets the mode and emits
// deviceChanged().
void TransferScreen::updateDevice()
{
    const QString id = device() ? device()->id() : QString();
    if (id != m_deviceID) {
        m_deviceID = id;
        resetMode();
        emit deviceChanged();
    }
    emit changed();
}

NetMDDeviceCapabilityState TransferScreen::capability(TransferTargetMode mode) const
{
    return device() ? device()->capabilityState(deviceFeature(mode)) : NetMDDeviceCapabilityState::Unknown;
}

// With a device only a mode known to be supported can be chosen; unknown is not enough. Without
// one only SP is offered.
bool TransferScreen::isModeSelectable(TransferTargetMode mode) const
{
    return device() ? capability(mode) == NetMDDeviceCapabilityState::Supported
                    : mode == TransferTargetMode::SpStereo;
}

// Falls back to SP without asking whether the device supports it; if it doesn't, obstacle() says
// so.
void TransferScreen::resetMode()
{
    if (!isModeSelectable(m_store->targetMode()))
        m_store->setTargetMode(TransferTargetMode::SpStereo);
}

QString TransferScreen::fileFilter()
{
    QStringList patterns;
    // Each extension is given in lower and upper case, as "*.flac *.FLAC", because name filters
    // can be case-sensitive.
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

// Looks at the folder through the queue, then either keeps it for the user's answer or imports it
// at once. The path comes by value, since it is needed again after the wait.
QCoro::Task<void> TransferScreen::examineFolder(QString folder, std::stop_token stop)
{
    const auto examine = [folder] { return folderScanWarning(folder); };
    const std::optional<TransferFolderScanWarning> warning = co_await m_queue.run(examine);
    // The user may have picked another folder meanwhile; an outdated answer must not replace the
    // newer one.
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
    // Logged before the reset, because the count and the name come from the warning.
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
    // The path may stay behind, as confirmFolder() does nothing without a warning.
    m_folderWarning.reset();
    emit changed();
}

QString TransferScreen::selectionWarning() const
{
    // An incomplete scan takes precedence over unreadable files, so at most one warning is shown.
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
        // The state's numeric value picks the answer, so a supported LP2 gives the text "LP2 ✓"
        // and the answer "supported".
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

QString TransferScreen::titleNotice() const
{
    const auto &disc = m_netMD->disc();
    // Compared in its normalised form, so that differences which normalising removes raise no
    // notice. An empty title on either side raises none either.
    const QString title = NetMDGroupHeader::normalizedTransferTitle(m_store->discTitle());
    return disc && !disc->title.isEmpty() && !title.isEmpty() && title != disc->title
        ? tr("Ersetzt den Disc-Titel „%1“.").arg(disc->title)
        : QString();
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
    // The number is a row of modes(), which follows the enumeration. It is clamped before the
    // cast, so -1 becomes SP and 7 becomes LP4; a mode that can't be selected is then ignored.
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

// Counted in seconds of disc: 2400.8 needed with 2400 free give 0, while 2402 give 2. Without a
// disc there is nothing to exceed.
double TransferScreen::excessSeconds() const
{
    const auto &disc = m_netMD->disc();
    const double excess = disc ? requiredSeconds(*m_store) - roomOf(*disc).freeSeconds : 0;
    // Less than a second too much is let through: the recorder rounds.
    return excess > 1 ? excess : 0;
}

// Gives the first reason that applies, from the selection through the device to the disc, so the
// order decides what the user reads. The text is also empty while canImport() is false, so
// emptiness alone doesn't mean that a start is possible.
QString TransferScreen::obstacle() const
{
    if (!canImport())
        return {};
    const auto &disc = m_netMD->disc();
    if (m_store->folderScanIncomplete())
        return tr("Auswahl zu groß für den gewählten Transfermodus.");
    if (m_store->tracks().isEmpty())
        return tr("Es sind noch keine Titel ausgewählt.");
    if (!device()) {
        return m_netMD->status().connectionState.kind == NetMDConnectionState::MultipleDevices
            ? tr("Es sind mehrere NetMD-Geräte angeschlossen.")
            : tr("Es ist kein NetMD-Gerät verbunden.");
    }
    if (m_netMD->isReadingDisc())
        return tr("Die MiniDisc wird gerade eingelesen.");
    if (m_netMD->isWritingDisc())
        return tr("Die MiniDisc wird gerade beschrieben.");
    if (!disc)
        return tr("Es ist keine MiniDisc eingelesen.");
    if (!disc->canBeWritten())
        return tr("Die MiniDisc ist schreibgeschützt.");
    if (capability(m_store->targetMode()) != NetMDDeviceCapabilityState::Supported)
        return tr("Das NetMD-Gerät nimmt nicht in %1 auf.").arg(shortName(m_store->targetMode()));
    if (!isTooLong())
        return {};
    // Recorded tracks take up room on this very disc, so a list that is already there is named as
    // such and not as too long. Otherwise the excess is rounded up: 2.3 seconds are told as 3.
    return m_store->isRecorded()
        ? tr("Diese Titel sind schon auf der MiniDisc.")
        : tr("%1 zu lang für diese MiniDisc.").arg(DurationFormatter::string(std::ceil(excessSeconds())));
}

void TransferScreen::startTransfer()
{
    // A list that is already recorded is not started here; the flag makes the screen ask first.
    m_asksToRepeat = m_store->isRecorded();
    if (!m_asksToRepeat)
        m_store->startTransfer(*m_netMD);
    emit changed();
}

void TransferScreen::dismissRepetition()
{
    m_asksToRepeat = false;
    emit changed();
}

QString TransferScreen::progressText() const { return percentText(m_store->progress().fraction); }

QString TransferScreen::trackProgressText() const { return percentText(m_store->progress().itemFraction); }

QString TransferScreen::trackCounter() const
{
    const TransferProgress &now = m_store->progress();
    // Relies on the order of the stages. Finished and Failed lie above the limit too, but a
    // failure resets the number to 0 and so hides the counter.
    if (now.stage < TransferWorkflowStage::StartingTransfer || now.itemNumber == 0)
        return {};
    return tr("· Track %1 von %2").arg(now.itemNumber).arg(now.itemCount);
}

int TransferScreen::recordedRow() const
{
    const TransferProgress &now = m_store->progress();
    const bool isRecording = now.stage >= TransferWorkflowStage::StartingTransfer
        && now.stage <= TransferWorkflowStage::Titling;
    // The number counts from 1, so the first new track lies one row below newTracksRow(). Outside
    // the recording stages, and from Finishing on, no row is marked.
    return isRecording ? m_rows.newTracksRow() + now.itemNumber : -1;
}

void TransferScreen::importToCollection()
{
    const auto &disc = m_netMD->disc();
    if (!disc)
        return;
    // A failure is the collection's to tell.
    const auto show = [this](const std::optional<MiniDisc> &record) {
        // Without a record the earlier message stays as it is, but the screen is told to look
        // again.
        if (record)
            m_collectionMessage = DiscLibraryStore::entryMessage(*record);
        emit changed();
    };
    // With the screen as context the callback is dropped if the screen is gone before the
    // collection has answered.
    QCoro::connect(m_library->enterNetMDDisc(*disc), this, show);
}

} // namespace Orvane
