#pragma once

#include "library/disclibrarystore.h"
#include "netmd/netmdstore.h"
#include "transferlistmodel.h"
#include "transferstore.h"

#include <QUrl>
#include <QVariantList>

namespace Orvane {

// What the transfer's screen says and allows: the transfer list seen together with the recorder and its disc.
class TransferScreen : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(Orvane::TransferStore *store READ store CONSTANT)
    Q_PROPERTY(Orvane::NetMDStore *netMDStore READ netMDStore CONSTANT)

    // For the dialogs that choose files and folders.
    Q_PROPERTY(QString fileFilter READ fileFilter CONSTANT)
    Q_PROPERTY(QUrl musicFolder READ musicFolder CONSTANT)
    Q_PROPERTY(bool canImport READ canImport NOTIFY changed)
    // What is wrong with the selection; empty when nothing is.
    Q_PROPERTY(QString selectionWarning READ selectionWarning NOTIFY changed)
    // The folder that was chosen looks like a whole collection.
    Q_PROPERTY(bool asksForFolder READ asksForFolder NOTIFY changed)

    // "Sony MZ-N707 · Mix · 12 Tracks"
    Q_PROPERTY(QString deviceText READ deviceText NOTIFY changed)
    // [{ text: "LP2 ✓", answer: "supported" }, …], else "unsupported" or "unknown"
    Q_PROPERTY(QVariantList capabilities READ capabilities NOTIFY deviceChanged)
    Q_PROPERTY(QString capabilityNotice READ capabilityNotice NOTIFY deviceChanged)

    Q_PROPERTY(bool showsEditor READ showsEditor NOTIFY changed)
    Q_PROPERTY(Orvane::TransferListModel *rows READ rows CONSTANT)
    // The title that the disc would lose; empty when it keeps it.
    Q_PROPERTY(QString titleNotice READ titleNotice NOTIFY changed)
    Q_PROPERTY(QString newTitlesText READ newTitlesText NOTIFY changed)
    // Entries of a ComboBox; those that the recorder can't record are disabled.
    Q_PROPERTY(QVariantList modes READ modes NOTIFY deviceChanged)
    Q_PROPERTY(int mode READ mode NOTIFY changed)
    Q_PROPERTY(QString modeInformation READ modeInformation NOTIFY changed)
    Q_PROPERTY(QString qualityNotice READ qualityNotice NOTIFY changed)

    // "–" while no disc was read.
    Q_PROPERTY(QString occupiedText READ occupiedText NOTIFY changed)
    Q_PROPERTY(QString freeText READ freeText NOTIFY changed)
    Q_PROPERTY(QString requiredText READ requiredText NOTIFY changed)
    Q_PROPERTY(bool offersReading READ offersReading NOTIFY changed)
    Q_PROPERTY(bool isTooLong READ isTooLong NOTIFY changed)
    Q_PROPERTY(bool canTransfer READ canTransfer NOTIFY changed)
    // What is missing before the transfer can start; empty when nothing is, or while something is under way.
    Q_PROPERTY(QString obstacle READ obstacle NOTIFY changed)
    // The disc already ends with what was to be recorded.
    Q_PROPERTY(bool asksToRepeat READ asksToRepeat NOTIFY changed)

    Q_PROPERTY(QString progressText READ progressText NOTIFY progressChanged)
    Q_PROPERTY(QString trackProgressText READ trackProgressText NOTIFY progressChanged)
    // "· Track 3 von 12"; empty before the recording begins.
    Q_PROPERTY(QString trackCounter READ trackCounter NOTIFY progressChanged)
    // Of the track that is being recorded, else -1.
    Q_PROPERTY(int recordedRow READ recordedRow NOTIFY progressChanged)
    // What was recorded, then where it was catalogued.
    Q_PROPERTY(QString resultText READ resultText NOTIFY changed)
    // There are labels to be made for the disc just recorded, and somebody makes them.
    Q_PROPERTY(bool offersLabelSet READ offersLabelSet NOTIFY changed)

public:
    TransferScreen(TransferStore &store, NetMDStore &netMD, DiscLibraryStore &library);

    TransferStore *store() { return m_store; }
    NetMDStore *netMDStore() { return m_netMD; }

    static QString fileFilter();
    static QUrl musicFolder();
    bool canImport() const { return !m_store->isAnalyzing() && !m_store->isTransferring(); }
    Q_INVOKABLE void importFiles(const QList<QUrl> &files);
    // Asks first when it seems too large for a disc.
    Q_INVOKABLE void importFolder(const QUrl &folder);
    bool asksForFolder() const { return m_folderWarning.has_value(); }
    Q_INVOKABLE void confirmFolder();
    Q_INVOKABLE void cancelFolder();
    QString selectionWarning() const;

    QString deviceText() const;
    QVariantList capabilities() const;
    QString capabilityNotice() const;

    bool showsEditor() const { return m_netMD->hasDisc() || !m_store->tracks().isEmpty(); }
    TransferListModel *rows() { return &m_rows; }
    QString titleNotice() const;
    QString newTitlesText() const;
    QVariantList modes() const;
    int mode() const { return int(m_store->targetMode()); }
    // Does nothing for a mode that the recorder can't record.
    Q_INVOKABLE void chooseMode(int mode);
    QString modeInformation() const { return information(m_store->targetMode()); }
    QString qualityNotice() const;

    QString occupiedText() const;
    QString freeText() const;
    QString requiredText() const;
    bool offersReading() const { return m_netMD->isConnected() && !m_netMD->hasDisc(); }
    bool isTooLong() const { return excessSeconds() > 0; }
    bool canTransfer() const { return canImport() && obstacle().isEmpty(); }
    QString obstacle() const;
    // Asks first when all of it is on the disc already.
    Q_INVOKABLE void startTransfer();
    bool asksToRepeat() const { return m_asksToRepeat && m_store->isRecorded(); }
    Q_INVOKABLE void repeatTransfer() { m_store->startTransfer(*m_netMD); }
    Q_INVOKABLE void dismissRepetition();

    QString progressText() const;
    QString trackProgressText() const;
    QString trackCounter() const;
    int recordedRow() const;
    QString resultText() const
    {
        return m_collectionMessage.isEmpty() ? m_store->resultMessage() : m_collectionMessage;
    }
    bool offersLabelSet() const { return m_store->completedLabelDraft() && m_store->isLabelSetTaken(); }
    // Updates the one record that is this disc, or makes a new one.
    Q_INVOKABLE void importToCollection();

signals:
    void changed();
    void deviceChanged();
    void progressChanged();
    // The list has new tracks.
    void imported();

private:
    const NetMDDeviceDescriptor *device() const
    {
        return m_netMD->status().connectionState.connectedDevice();
    }
    NetMDDeviceCapabilityState capability(TransferTargetMode mode) const;
    bool isModeSelectable(TransferTargetMode mode) const;
    // 0 when it fits.
    double excessSeconds() const;
    void resetMode();
    void updateDevice();
    void updateRows();
    QCoro::Task<void> examineFolder(QString folder, std::stop_token stop);

    TransferStore *m_store;
    NetMDStore *m_netMD;
    DiscLibraryStore *m_library;
    TransferListModel m_rows;
    QString m_deviceID;
    QString m_folder;
    std::optional<TransferFolderScanWarning> m_folderWarning;
    bool m_asksToRepeat = false;
    QString m_collectionMessage;
    std::vector<QPropertyNotifier> m_notifiers;

    SerialQueue m_queue;
    Job m_job;
};

} // namespace Orvane
