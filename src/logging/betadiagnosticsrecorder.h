#pragma once

#include "base/error.h"
#include "betareport.h"
#include "logging.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QMap>
#include <QStringList>

#include <mutex>
#include <optional>
#include <span>
#include <stop_token>

namespace Orvane {

class DiagnosticsError : public ErrorType<DiagnosticsError>
{
public:
    using ErrorType::ErrorType;
};

struct BetaDiagnosticsSnapshot
{
    bool enabled = false;
    BetaLoggingLevel level = BetaLoggingLevel::Normal;
    QStringList devices;
    // The newest five, the oldest of them first.
    QStringList errors;
    // The size of the session's logs.
    qint64 byteCount = 0;

    bool operator==(const BetaDiagnosticsSnapshot &) const = default;
};

// Records what the program and its hardware do while the user takes part in diagnostics: log files, and a
// small picture of the devices, errors and outcomes. Any thread may call it; nothing that it can't write is
// ever reported to a caller.
class BetaDiagnosticsRecorder
{
    Q_DECLARE_TR_FUNCTIONS(BetaDiagnosticsRecorder)

public:
    struct Device
    {
        QString model;
        quint16 vendorID = 0;
        quint16 productID = 0;
        quint8 busNumber = 0;
        quint8 deviceAddress = 0;
    };

    struct Capacity
    {
        double recordedSeconds = 0;
        double totalSeconds = 0;
        double availableSeconds = 0;
    };

    struct Disc
    {
        qsizetype trackCount = 0;
        qsizetype groupCount = 0;
        bool isWriteProtected = false;
        std::optional<Capacity> capacity;
    };

    struct SourceTrack
    {
        // The file's extension; its name and title stay out of the log.
        QString type;
        QString codec;
        std::optional<qint64> bitrate;
        std::optional<double> sampleRate;
        double durationSeconds = 0;
    };

    static BetaDiagnosticsRecorder &shared();

    void log(const QString &text, BetaLogCategory category,
        BetaLoggingLevel minimumLevel = BetaLoggingLevel::Normal);

    // Failed calls. The code is libusb's.
    void recordUSBError(int code, const QString &operation, const QString &nativeName);
    void recordHardwareError(const QString &sessionID, const QString &operation, std::optional<int> code = {},
        const QString &nativeName = {});
    void recordNetMDError(const QString &text);

    // "Connect" or "Reconnect".
    void recordDevice(const Device &device, const QString &event);
    void recordPrinter(const QString &sessionID, quint8 busNumber, quint8 deviceAddress);
    void recordDisconnect();
    void recordDisc(const Disc &disc);

    // The outcome of an edit of the disc, such as "Rename Track";
    // an empty error text means that there is none to tell.
    void recordOperation(const QString &name, bool success, const QString &error = {});

    // The mode as "SP", "LP2" or "LP4".
    void recordTransferStart(const QString &mode, std::span<const SourceTrack> tracks);
    void recordTransferFinished(const QString &mode, bool success, const QString &error = {});

    // What follows is for the diagnostics store and for the end of the program.

    void beginSession(const QString &betaID, BetaLoggingLevel level);
    void stopRecording();
    void setLevel(BetaLoggingLevel level);
    void updateBetaID(const QString &id);
    BetaDiagnosticsSnapshot snapshot();
    QString currentSessionDirectory() const;

    // Packs the session as it is at the moment of the call; logging goes on meanwhile. Not for the main
    // thread. Throws Cancelled when asked to stop or when the diagnostics are deleted while it packs.
    BetaReport createReport(const std::stop_token &stop = {});

    // Deletes logs and reports. A report that is being made is to be stopped first. Throws FileError when the
    // session that is being recorded can't go on.
    void deleteDiagnostics();

    // Ends recording and deletes everything: diagnostics last for one run.
    void cleanupTemporaryFiles();

private:
    struct DeviceRecord
    {
        QString model;
        QString vendorID;
        QString productID;
        bool isRecorder = true;
    };

    BetaDiagnosticsRecorder() = default;

    void appendLocked(BetaLogCategory category, const QString &text);
    void recordErrorLocked(const QString &text);
    void recordOutcomeLocked(const QString &name, bool success, const QString &error);
    void createLogsLocked();
    void forgetRecordsLocked();
    QList<DeviceRecord> sortedDevicesLocked() const;
    QString compatibilityReportLocked() const;

    std::mutex m_lock;
    bool m_enabled = false;
    BetaLoggingLevel m_level = BetaLoggingLevel::Normal;
    QString m_betaID;
    QDateTime m_startedAt = QDateTime::currentDateTime();
    QMap<QString, DeviceRecord> m_currentDevices;
    QStringList m_recentErrors;
    QMap<QString, QString> m_compatibility;
    qint64 m_usbTimeouts = 0;
    qint64 m_netMDErrors = 0;
};

} // namespace Orvane
