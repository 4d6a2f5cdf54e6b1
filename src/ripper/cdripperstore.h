#pragma once

#include "cdripprogress.h"
#include "manualmetadatasearch.h"
#include "riptrackmodel.h"

#include "audio/flaccompression.h"
#include "base/bindingroom.h"
#include "base/bindings.h"
#include "base/outcome.h"
#include "base/workflowclaim.h"
#include "opticaldisc/discsession.h"

#include <QTimer>
#include <QUrl>

namespace Orvane {

class RipJob;
class Settings;
struct RipOrder;

// What a rip has made.
struct RippedAlbum
{
    QString folder;
    // In the disc's order.
    QStringList files;
};

// The CD in the drive on its way to a folder of FLAC files.
class CDRipperStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")

    Q_PROPERTY(Orvane::RipperMetadata *metadata READ metadata CONSTANT)
    Q_PROPERTY(Orvane::ManualMetadataSearch *manualSearch READ manualSearch CONSTANT)
    Q_PROPERTY(Orvane::RipTrackModel *tracks READ tracks CONSTANT)

    Q_PROPERTY(bool hasDisc READ hasDisc BINDABLE bindableHasDisc)
    // "Audio-CD-Laufwerk · 12 Tracks · 48:20"
    Q_PROPERTY(QString discSummary READ discSummary NOTIFY discChanged)
    // In place of the disc: what stands there, why, and what helps.
    Q_PROPERTY(QString placeholderSymbol READ placeholderSymbol BINDABLE bindablePlaceholderSymbol)
    Q_PROPERTY(QString placeholderText READ placeholderText BINDABLE bindablePlaceholderText)
    Q_PROPERTY(bool isAccessDenied READ isAccessDenied BINDABLE bindableIsAccessDenied)
    Q_PROPERTY(bool hasMedium READ hasMedium BINDABLE bindableHasMedium)
    Q_PROPERTY(QString statusText READ statusText BINDABLE bindableStatusText)
    Q_PROPERTY(QString errorMessage READ errorMessage WRITE setErrorMessage BINDABLE bindableErrorMessage)
    Q_PROPERTY(bool isRefreshing READ isRefreshing BINDABLE bindableIsRefreshing)
    Q_PROPERTY(bool canRefresh READ canRefresh BINDABLE bindableCanRefresh)
    Q_PROPERTY(bool canEjectDisc READ canEjectDisc BINDABLE bindableCanEjectDisc)

    // Empty when none is chosen.
    Q_PROPERTY(QString destinationPath READ destinationPath BINDABLE bindableDestinationPath)
    // Where the choice of one begins.
    Q_PROPERTY(QUrl suggestedFolder READ suggestedFolder NOTIFY discChanged)
    // What keeps a rip from starting; empty when nothing does.
    Q_PROPERTY(QString ripHindrance READ ripHindrance BINDABLE bindableRipHindrance)
    Q_PROPERTY(bool isRipping READ isRipping BINDABLE bindableIsRipping)
    Q_PROPERTY(Orvane::CDRipProgress progress READ progress BINDABLE bindableProgress)
    Q_PROPERTY(QString completedAlbumFolder READ completedAlbumFolder BINDABLE bindableCompletedAlbumFolder)

    Q_PROPERTY(bool usesAdvancedFLACCompression READ usesAdvancedFLACCompression WRITE
            setUsesAdvancedFLACCompression BINDABLE bindableUsesAdvancedFLACCompression)
    // 5 to 8
    Q_PROPERTY(int flacCompressionLevel READ flacCompressionLevel WRITE setFlacCompressionLevel BINDABLE
            bindableFlacCompressionLevel)
    Q_PROPERTY(bool importsAfterSuccessfulRip READ importsAfterSuccessfulRip WRITE
            setImportsAfterSuccessfulRip BINDABLE bindableImportsAfterSuccessfulRip)
    Q_PROPERTY(bool ejectsAfterSuccessfulRip READ ejectsAfterSuccessfulRip WRITE setEjectsAfterSuccessfulRip
            BINDABLE bindableEjectsAfterSuccessfulRip)

public:
    CDRipperStore(OpticalDrives &drives, MusicBrainzService &service, Settings &settings);
    ~CDRipperStore() override;

    RipperMetadata *metadata() { return &m_metadata; }
    ManualMetadataSearch *manualSearch() { return &m_manualSearch; }
    RipTrackModel *tracks() { return &m_tracks; }
    WorkflowClaim &workflowClaim() { return m_workflowClaim; }

    // While the screen is shown: the disc is followed as it comes and goes.
    Q_INVOKABLE void startMonitoring();
    Q_INVOKABLE void stopMonitoring() { m_session.stopMonitoring(); }
    Q_INVOKABLE void refresh() { m_session.refresh(DiscSession::Reason::ByHand); }
    // A workflow drives the ripper by itself.
    void suspendAutomaticRefreshForWorkflow() { m_session.suspend(); }
    void resumeAutomaticRefreshAfterWorkflow() { m_session.resume(); }

    const std::optional<AudioCDInfo> &disc() const { return m_session.disc(); }
    bool hasDisc() const { return m_hasDisc; }
    QBindable<bool> bindableHasDisc() { return &m_hasDisc; }
    QString discSummary() const;
    QString placeholderSymbol() const { return m_placeholderSymbol; }
    QBindable<QString> bindablePlaceholderSymbol() { return &m_placeholderSymbol; }
    QString placeholderText() const { return m_placeholderText; }
    QBindable<QString> bindablePlaceholderText() { return &m_placeholderText; }
    bool isAccessDenied() const { return m_isAccessDenied; }
    QBindable<bool> bindableIsAccessDenied() { return &m_isAccessDenied; }
    bool hasMedium() const { return m_hasMedium; }
    QBindable<bool> bindableHasMedium() { return &m_hasMedium; }
    QString statusText() const { return m_session.statusText(); }
    QBindable<QString> bindableStatusText() { return m_session.bindableStatusText(); }
    QString errorMessage() const { return m_errorMessage; }
    void setErrorMessage(const QString &text) { m_errorMessage = text; }
    QBindable<QString> bindableErrorMessage() { return &m_errorMessage; }
    bool isRefreshing() const { return m_session.isRefreshing(); }
    QBindable<bool> bindableIsRefreshing() { return m_session.bindableIsRefreshing(); }
    bool canRefresh() const { return m_canRefresh; }
    QBindable<bool> bindableCanRefresh() { return &m_canRefresh; }

    bool canEjectDisc() const { return m_canEjectDisc; }
    QBindable<bool> bindableCanEjectDisc() { return &m_canEjectDisc; }
    Q_INVOKABLE void ejectDisc();
    // True when the disc is out.
    QCoro::Task<bool> eject();

    QString destinationPath() const { return m_destinationPath; }
    QBindable<QString> bindableDestinationPath() { return &m_destinationPath; }
    QUrl suggestedFolder() const;
    Q_INVOKABLE void setDestination(const QUrl &folder);

    QString ripHindrance() const { return m_ripHindrance; }
    QBindable<QString> bindableRipHindrance() { return &m_ripHindrance; }
    bool isRipping() const { return m_isRipping; }
    QBindable<bool> bindableIsRipping() { return &m_isRipping; }
    Q_INVOKABLE void startRip();
    // Finished tracks stay; of the one under way nothing is left. Ends a workflow's rip as well.
    Q_INVOKABLE void cancelRip();

    // Throws what would keep such a rip from beginning. To be asked before anything is given up for it.
    QCoro::Task<void> checkRipForWorkflow(QString destination, std::stop_token stop);
    // For the session that owns the store: rips all tracks, which stay ticked, into this folder and with
    // these titles. The user's own folder and settings neither count nor change, but for the encoder's.
    QCoro::Task<Outcome<RippedAlbum>> ripForWorkflow(
        QString sessionID, QString destination, MetadataEditorCommit metadata, std::stop_token stop);
    bool hasDestinationAccessForWorkflow() const;
    // The files of the last rip are gone.
    void forgetCompletedRip();

    const CDRipProgress &progress() const { return m_progress.value(); }
    QBindable<CDRipProgress> bindableProgress() { return &m_progress; }
    // Of the last rip that succeeded; empty for none.
    QString completedAlbumFolder() const { return m_completedAlbumFolder; }
    QBindable<QString> bindableCompletedAlbumFolder() { return &m_completedAlbumFolder; }
    // Of the last rip, however it ended.
    const QStringList &completedFiles() const { return m_completedFiles; }

    bool usesAdvancedFLACCompression() const { return m_usesAdvancedFLACCompression; }
    void setUsesAdvancedFLACCompression(bool isAdvanced);
    QBindable<bool> bindableUsesAdvancedFLACCompression() { return &m_usesAdvancedFLACCompression; }
    int flacCompressionLevel() const { return m_flacCompressionLevel; }
    void setFlacCompressionLevel(int level);
    QBindable<int> bindableFlacCompressionLevel() { return &m_flacCompressionLevel; }
    bool importsAfterSuccessfulRip() const { return m_importsAfterSuccessfulRip; }
    void setImportsAfterSuccessfulRip(bool imports);
    QBindable<bool> bindableImportsAfterSuccessfulRip() { return &m_importsAfterSuccessfulRip; }
    bool ejectsAfterSuccessfulRip() const { return m_ejectsAfterSuccessfulRip; }
    void setEjectsAfterSuccessfulRip(bool ejects);
    QBindable<bool> bindableEjectsAfterSuccessfulRip() { return &m_ejectsAfterSuccessfulRip; }

signals:
    void discChanged();
    // A rip succeeded, and its files belong into the music library: the folder under which artists have theirs.
    void importRequested(const QString &folder);

private:
    QCoro::Task<void> ejectForUser();
    void bindPlaceholder();
    void replaceDisc();
    static QString claimedText();
    FLACCompression compression() const { return { usesAdvancedFLACCompression(), flacCompressionLevel() }; }
    QCoro::Task<void> ripForUser(RipOrder order, bool imports, bool ejects, std::stop_token stop);
    QCoro::Task<Outcome<RippedAlbum>> rip(RipOrder order, std::stop_token stop);
    void begin(const RipOrder &order);
    // The album's folder; the files are told one by one.
    QCoro::Task<QString> ripTracks(
        std::shared_ptr<RipJob> job, std::vector<CDAudioTrack> tracks, std::stop_token stop);
    void tell(const Outcome<QString> &folder);
    void showTrackProgress();

    Settings &m_settings;
    OpticalDrives &m_drives;
    WorkflowClaim m_workflowClaim;
    RipperMetadata m_metadata;
    ManualMetadataSearch m_manualSearch;
    RipTrackModel m_tracks;
    DiscSession m_session;
    DriveReservation m_reservation;
    // The reader's thread writes how much of the track is done, a timer shows it.
    std::atomic<double> m_trackFraction = 0;
    QTimer m_progressTimer;
    QStringList m_completedFiles;
    // Of the rip under way.
    std::stop_source m_ripStop;

    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, bool, m_hasDisc)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, bool, m_hasMedium)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, bool, m_isAccessDenied)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, bool, m_canRefresh)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, bool, m_canEjectDisc)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, int, m_selectedCount)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, QString, m_placeholderSymbol)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, QString, m_placeholderText)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, QString, m_errorMessage)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, QString, m_destinationPath)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, QString, m_ripHindrance)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, bool, m_isRipping)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, CDRipProgress, m_progress)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, QString, m_completedAlbumFolder)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, bool, m_usesAdvancedFLACCompression)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, int, m_flacCompressionLevel)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, bool, m_importsAfterSuccessfulRip)
    Q_OBJECT_BINDABLE_PROPERTY(CDRipperStore, bool, m_ejectsAfterSuccessfulRip)
    Bindings m_bindings;

    SerialQueue m_queue;
    Job m_ejection;
    Job m_job;
};

} // namespace Orvane
