/*
 * Keeps a diagnostics session as log files on disk plus a picture in memory of devices, recent
 * errors and outcomes, and packs both into a ZIP archive on request. The record methods take the
 * one lock, return at once while recording is off, and hand their text to the methods ending in
 * Locked, which sanitize it and write it. A session has to be begun before anything is recorded.
 * Making a report holds the lock only while it gathers its content and again at the end, so
 * logging can go on while the archive is written.
 */
#include "betadiagnosticsrecorder.h"

#include "base/files.h"
#include "base/formats.h"
#include "base/program.h"
#include "betalogsanitizer.h"
#include "ziparchive.h"

#include <QDir>
#include <QDirIterator>
#include <QFile>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QSysInfo>

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// The codes passed in are libusb's, where this one means that a call ran out of time. Both methods
// that take a code compare it with this to count timeouts.
constexpr int timeoutCode = -7;
// The list of errors in memory holds this many; the Errors log isn't cut.
constexpr qsizetype keptErrors = 20;
constexpr qsizetype shownErrors = 5;

QString rootDirectory() { return Program::dataFolder() + u"/BetaDiagnostics"_s; }

QString sessionDirectory() { return rootDirectory() + u"/CurrentSession"_s; }

QString reportsDirectory() { return rootDirectory() + u"/Reports"_s; }

QString logPath(BetaLogCategory category) { return sessionDirectory() + u'/' + fileName(category); }

// A line whose file is gone starts the file anew; one whose folder is gone is dropped.
void append(const QString &path, const QByteArray &line)
{
    QFile file(path);
    if (file.open(QIODevice::WriteOnly | QIODevice::Append))
        file.write(line);
}

// Includes hidden files and those in subfolders. A folder that doesn't exist counts as 0.
qint64 directorySize(const QString &path)
{
    qint64 size = 0;
    QDirIterator files(path, QDir::Files | QDir::Hidden | QDir::System, QDirIterator::Subdirectories);
    while (files.hasNext()) {
        files.next();
        size += files.fileInfo().size();
    }
    return size;
}

// Padded to four digits, so 0x4F9 becomes "04F9".
QString hexText(quint16 value) { return u"%1"_s.arg(value, 4, 16, QChar(u'0')).toUpper(); }

QString outcomeText(bool success) { return success ? u"OK"_s : u"FEHLER"_s; }

// Cut to whole numbers; some files claim lengths and rates that are none.
QString wholeNumberText(double value)
{
    // The limit keeps the conversion within the range of qint64, outside of which its result is
    // undefined. NaN fails the comparison too and becomes "unbekannt". 215.9 gives "215".
    return std::abs(value) < 1e15 ? QString::number(qint64(value)) : u"unbekannt"_s;
}

ArchiveEntry logEntry(BetaLogCategory category)
{
    ArchiveEntry entry { .name = fileName(category).toUtf8() };
    // "e": programs that are started meanwhile don't inherit it.
    entry.file.reset(std::fopen(QFile::encodeName(logPath(category)).constData(), "rbe"));
    // A log that can't be opened stays in the list as an entry without a file.
    if (entry.file) {
        // The position at the end is the length at this moment. Going back to the start matters,
        // as the archive is to be read from the first byte.
        std::fseek(entry.file.get(), 0, SEEK_END);
        entry.length = std::ftell(entry.file.get());
        std::rewind(entry.file.get());
    }
    return entry;
}

} // namespace

BetaDiagnosticsRecorder &BetaDiagnosticsRecorder::shared()
{
    // Made at the first call; the language sees to it that threads calling at the same time get
    // the same, finished object.
    static BetaDiagnosticsRecorder recorder;
    return recorder;
}

void BetaDiagnosticsRecorder::log(
    const QString &text, BetaLogCategory category, BetaLoggingLevel minimumLevel)
{
    const std::lock_guard guard(m_lock);
    // The session's level has to reach the one the message asks for. Both fields are read under
    // the lock because beginSession and setLevel may change them from another thread.
    if (m_enabled && m_level >= minimumLevel)
        appendLocked(category, text);
}

void BetaDiagnosticsRecorder::recordUSBError(int code, const QString &operation, const QString &nativeName)
{
    const std::lock_guard guard(m_lock);
    if (!m_enabled)
        return;
    if (code == timeoutCode)
        ++m_usbTimeouts;
    // Operation "Read" with name "IO" and code -1 gives "USB IO (-1) · Read" before it is
    // sanitized.
    recordErrorLocked(u"USB "_s + nativeName + u" ("_s + QString::number(code) + u") · "_s + operation);
}

void BetaDiagnosticsRecorder::recordHardwareError(
    const QString &sessionID, const QString &operation, std::optional<int> code, const QString &nativeName)
{
    const std::lock_guard guard(m_lock);
    if (!m_enabled)
        return;
    // A missing code never equals the number, so it isn't counted as a timeout.
    if (code == timeoutCode)
        ++m_usbTimeouts;
    // Only the parts that exist are joined, so no separator is left dangling: session "A1",
    // operation "Open" and code -1 without a name give "[A1] Open · -1".
    QStringList parts { u'[' + sessionID + u"] "_s + operation };
    if (!nativeName.isEmpty())
        parts << nativeName;
    if (code)
        parts << QString::number(*code);
    recordErrorLocked(parts.join(u" · "_s));
}

void BetaDiagnosticsRecorder::recordNetMDError(const QString &text)
{
    const std::lock_guard guard(m_lock);
    if (!m_enabled)
        return;
    ++m_netMDErrors;
    recordErrorLocked(text);
}

void BetaDiagnosticsRecorder::recordDevice(const Device &device, const QString &event)
{
    const std::lock_guard guard(m_lock);
    if (!m_enabled)
        return;
    const DeviceRecord record { device.model, hexText(device.vendorID), hexText(device.productID) };
    // Bus and address are part of the key, so two recorders of the same model are two entries. Bus
    // 1 and address 4 end it with ":001:004". A disconnect doesn't take the entry out; it stays
    // until the records are forgotten.
    const QString key = u"%1:%2:%3:%4"_s.arg(record.vendorID, record.productID)
                            .arg(device.busNumber, 3, 10, QChar(u'0'))
                            .arg(device.deviceAddress, 3, 10, QChar(u'0'));
    // Has to be asked before the insert, after which the key would be there in any case.
    const bool isKnown = m_currentDevices.contains(key);
    m_currentDevices.insert(key, record);
    // Each discovery connects anew; only the first time says something.
    if (isKnown && event != "Reconnect"_L1)
        return;
    appendLocked(BetaLogCategory::NetMD,
        event + u": "_s + record.model + u' ' + record.vendorID + u':' + record.productID
            + u" · Configuration 1 · Interface 0"_s);
    // The event itself is the key, so "Connect" and "Reconnect" each get a line in the
    // compatibility report.
    m_compatibility.insert(event, outcomeText(true));
}

void BetaDiagnosticsRecorder::recordPrinter(const QString &sessionID, quint8 busNumber, quint8 deviceAddress)
{
    const std::lock_guard guard(m_lock);
    if (!m_enabled)
        return;
    // The false marks it as no recorder, which keeps createReport from naming the printer as the
    // recorder's model.
    const DeviceRecord record { u"Brother QL-560"_s, u"04F9"_s, u"2027"_s, false };
    // The prefix keeps these keys apart from the recorders' keys, which begin with a vendor ID.
    // The same printer at the same place replaces its entry, though the log gets a line each time.
    m_currentDevices.insert(u"Brother-QL-560-%1:%2"_s.arg(busNumber).arg(deviceAddress), record);
    appendLocked(BetaLogCategory::Printer,
        u'[' + sessionID + u"] "_s + record.model + u" gefunden · "_s + record.vendorID + u':'
            + record.productID);
    m_compatibility.insert(record.model, u"erkannt"_s);
}

void BetaDiagnosticsRecorder::recordDisconnect()
{
    const std::lock_guard guard(m_lock);
    if (!m_enabled)
        return;
    appendLocked(BetaLogCategory::NetMD, u"Disconnect erkannt"_s);
    m_compatibility.insert(u"Disconnect"_s, outcomeText(true));
}

void BetaDiagnosticsRecorder::recordDisc(const Disc &disc)
{
    const std::lock_guard guard(m_lock);
    if (!m_enabled)
        return;
    appendLocked(BetaLogCategory::NetMD,
        u"TOC gelesen · Tracks %1 · Gruppen %2 · Schreibschutz %3"_s.arg(disc.trackCount)
            .arg(disc.groupCount)
            .arg(disc.isWriteProtected ? u"ja"_s : u"nein"_s));
    // A capacity the recorder didn't report is logged as such rather than as zeros.
    appendLocked(BetaLogCategory::NetMD,
        disc.capacity ? u"MiniDisc-Kapazität · belegt %1 · gesamt %2 · frei %3"_s.arg(
            DurationFormatter::string(disc.capacity->recordedSeconds),
            DurationFormatter::string(disc.capacity->totalSeconds),
            DurationFormatter::string(disc.capacity->availableSeconds))
                      : u"MiniDisc-Kapazität · vom Gerät nicht verfügbar"_s);
    m_compatibility.insert(u"TOC Read"_s, outcomeText(true));
}

void BetaDiagnosticsRecorder::recordOperation(const QString &name, bool success, const QString &error)
{
    const std::lock_guard guard(m_lock);
    if (!m_enabled)
        return;
    appendLocked(BetaLogCategory::NetMD, name + u": "_s + outcomeText(success));
    recordOutcomeLocked(name, success, error);
}

void BetaDiagnosticsRecorder::recordTransferStart(const QString &mode, std::span<const SourceTrack> tracks)
{
    const std::lock_guard guard(m_lock);
    if (!m_enabled)
        return;
    // The 0.0 makes the sum a double; a plain 0 would make it an int and cut off the fractions
    // after each track.
    const double seconds = std::accumulate(tracks.begin(), tracks.end(), 0.0,
        [](double sum, const SourceTrack &track) { return sum + track.durationSeconds; });
    appendLocked(BetaLogCategory::Transfer,
        u"Transfer gestartet · "_s + mode + u" · "_s + QString::number(tracks.size()) + u" Tracks · "_s
            + wholeNumberText(seconds) + u" s"_s);
    for (const SourceTrack &track : tracks) {
        appendLocked(BetaLogCategory::Transfer,
            u"Quelle · Typ "_s + track.type.toLower() + u" · Codec "_s + track.codec + u" · Bitrate "_s
                + (track.bitrate ? QString::number(*track.bitrate) : u"unbekannt"_s) + u" · Sample-Rate "_s
                + (track.sampleRate ? wholeNumberText(*track.sampleRate) : u"unbekannt"_s) + u" · Dauer "_s
                + wholeNumberText(track.durationSeconds) + u" s"_s);
    }
}

void BetaDiagnosticsRecorder::recordTransferFinished(const QString &mode, bool success, const QString &error)
{
    const std::lock_guard guard(m_lock);
    if (!m_enabled)
        return;
    // The mode is part of the name, so "SP Transfer" and "LP2 Transfer" keep separate outcomes in
    // the compatibility report.
    const QString name = mode + u" Transfer"_s;
    appendLocked(BetaLogCategory::Transfer, u"Transfer beendet · "_s + name + u": "_s + outcomeText(success));
    recordOutcomeLocked(name, success, error);
}

void BetaDiagnosticsRecorder::beginSession(const QString &betaID, BetaLoggingLevel level)
{
    const std::lock_guard guard(m_lock);
    m_enabled = true;
    m_level = level;
    m_betaID = betaID;
    m_startedAt = QDateTime::currentDateTime();
    forgetRecordsLocked();
    m_usbTimeouts = 0;
    m_netMDErrors = 0;
    // The old folder goes before the new one is made, so the logs start empty. Finished reports
    // lie in a folder beside it and stay.
    QDir(sessionDirectory()).removeRecursively();
    QDir().mkpath(sessionDirectory());
    // Comes after the folder is made, because append drops a line whose folder is missing.
    createLogsLocked();
    appendLocked(BetaLogCategory::Session, u"Erweiterte Diagnose gestartet · ID "_s + betaID.left(8));
    appendLocked(BetaLogCategory::Session,
        u"App "_s + Program::versionText() + u" · "_s + Program::operatingSystem() + u" · "_s
            + QSysInfo::buildCpuArchitecture());
}

void BetaDiagnosticsRecorder::stopRecording()
{
    const std::lock_guard guard(m_lock);
    // Files and records stay, so a snapshot still shows them, but createReport refuses from here
    // on.
    m_enabled = false;
}

void BetaDiagnosticsRecorder::setLevel(BetaLoggingLevel level)
{
    const std::lock_guard guard(m_lock);
    // Kept even while recording is off. The line below goes straight to appendLocked, so it is
    // written whatever the new level is.
    m_level = level;
    if (m_enabled)
        appendLocked(BetaLogCategory::Session, u"Logging-Stufe geändert: "_s + title(level));
}

void BetaDiagnosticsRecorder::updateBetaID(const QString &id)
{
    const std::lock_guard guard(m_lock);
    m_betaID = id;
    if (m_enabled)
        appendLocked(BetaLogCategory::Session, u"Neue anonyme Diagnose-ID erzeugt: "_s + id.left(8));
}

BetaDiagnosticsSnapshot BetaDiagnosticsRecorder::snapshot()
{
    const std::lock_guard guard(m_lock);
    // last() must not be asked for more than the list has: with three errors the minimum is 3,
    // with twenty it is 5. The size is measured on disk while the lock is held.
    BetaDiagnosticsSnapshot result { .enabled = m_enabled,
        .level = m_level,
        .errors = m_recentErrors.last(std::min(shownErrors, m_recentErrors.size())),
        .byteCount = directorySize(sessionDirectory()) };
    for (const DeviceRecord &device : sortedDevicesLocked())
        result.devices << device.model;
    return result;
}

QString BetaDiagnosticsRecorder::currentSessionDirectory() const { return sessionDirectory(); }

BetaReport BetaDiagnosticsRecorder::createReport(const std::stop_token &stop)
{
    BetaReport report { .id = QUuid::createUuid(), .appVersion = Program::version() };
    QString path;
    std::vector<ArchiveEntry> entries;
    {
        // This block gathers everything under one lock, so devices, counters, outcomes and log
        // lengths belong to the same moment. The slow packing comes after it.
        const std::lock_guard guard(m_lock);
        if (!m_enabled)
            throw DiagnosticsError(tr("Die Diagnoseaufzeichnung ist ausgeschaltet."));
        createFolder(reportsDirectory());

        // Taken once, so that the file name, the period and the JSON agree on the time of the
        // report.
        const QDateTime now = QDateTime::currentDateTime();
        path = reportsDirectory() + u"/Orvane-Diagnostics-"_s + m_betaID + u'-'
            + now.toString(u"yyyyMMdd-HHmmss"_s) + u".zip"_s;
        report.url = QUrl::fromLocalFile(path);
        report.betaID = m_betaID;
        report.period = dateTimeText(m_startedAt) + u" – "_s + dateTimeText(now);

        QJsonArray devices;
        for (const DeviceRecord &device : sortedDevicesLocked()) {
            devices << QJsonObject { { u"model"_s, device.model }, { u"vendorID"_s, device.vendorID },
                { u"productID"_s, device.productID }, { u"configuration"_s, 1 }, { u"interface"_s, 0 } };
            report.devices << device.model;
            // Takes the first recorder in order of model name; further ones appear only in the
            // lists of devices.
            if (device.isRecorder && report.recorderModel.isEmpty()) {
                report.recorderModel = device.model;
                report.firstDeviceVIDPID = device.vendorID + u':' + device.productID;
            }
        }
        // The times here are UTC, while the file name and the period use local time.
        const QJsonObject app { { u"version"_s, Program::version() }, { u"build"_s, Program::buildNumber() },
            { u"betaID"_s, m_betaID }, { u"sessionStarted"_s, m_startedAt.toUTC().toString(Qt::ISODate) },
            { u"reportCreated"_s, now.toUTC().toString(Qt::ISODate) },
            { u"loggingLevel"_s, title(m_level) } };
        const QJsonObject system { { u"system"_s, Program::operatingSystem() },
            { u"architecture"_s, QSysInfo::buildCpuArchitecture() } };

        // The logs only ever grow, and a deleted one stays readable while it is open: noting how long they
        // are now is as good as a copy, and nobody who logs has to wait for one.
        for (const BetaLogCategory category : allBetaLogCategories)
            entries.push_back(logEntry(category));
        entries.push_back({ .name = "AppInfo.json", .bytes = QJsonDocument(app).toJson() });
        entries.push_back({ .name = "SystemInfo.json", .bytes = QJsonDocument(system).toJson() });
        entries.push_back(
            { .name = "DeviceInfo.json", .bytes = QJsonDocument(devices).toJson(QJsonDocument::Compact) });
        entries.push_back(
            { .name = "CompatibilityReport.txt", .bytes = compatibilityReportLocked().toUtf8() });
    }

    // Runs without the lock, so other threads can log meanwhile. The entries are moved because
    // they own the open log files.
    writeZipArchive(path, std::move(entries), stop);
    report.byteCount = QFileInfo(path).size();

    // Whoever deletes the diagnostics asks to stop first, so what comes too late for that is seen here.
    const std::lock_guard guard(m_lock);
    // With the lock held, a deletion is either over, and then its request to stop is seen here, or
    // still to come, and then it removes this archive along with the folder of reports.
    if (stop.stop_requested()) {
        QFile::remove(path);
        throw Cancelled();
    }
    return report;
}

void BetaDiagnosticsRecorder::deleteDiagnostics()
{
    const std::lock_guard guard(m_lock);
    QDir(sessionDirectory()).removeRecursively();
    QDir(reportsDirectory()).removeRecursively();
    forgetRecordsLocked();
    // While recording is off, the folders stay deleted until a session begins.
    if (!m_enabled)
        return;
    // Throws when the folder can't be made, unlike the mkpath in beginSession, whose result is
    // ignored. The logs have to come after it.
    createFolder(sessionDirectory());
    createLogsLocked();
    appendLocked(
        BetaLogCategory::Session, u"Diagnosedaten auf Wunsch gelöscht; neue Aufzeichnung begonnen"_s);
}

void BetaDiagnosticsRecorder::cleanupTemporaryFiles()
{
    const std::lock_guard guard(m_lock);
    // Under the same lock as the deletion, so a call that was waiting finds recording off and
    // can't create a log again.
    m_enabled = false;
    QDir(rootDirectory()).removeRecursively();
    forgetRecordsLocked();
    m_usbTimeouts = 0;
    m_netMDErrors = 0;
}

// The caller holds the lock. The mutex isn't recursive, so neither this nor the other methods
// ending in Locked may take it again.
void BetaDiagnosticsRecorder::appendLocked(BetaLogCategory category, const QString &text)
{
    const QString time = QDateTime::currentDateTime().toString(u"yyyy-MM-dd HH:mm:ss.zzz"_s);
    // Only the text goes through the sanitizer; the time and the line break are added around its
    // result.
    const QByteArray line = (u'[' + time + u"] "_s + BetaLogSanitizer::sanitize(text) + u'\n').toUtf8();
    append(logPath(category), line);
    // The session log gets a copy of what the other categories write, which makes it the full
    // sequence. Its own lines are left out here, or they would appear twice.
    if (category != BetaLogCategory::Session)
        append(logPath(BetaLogCategory::Session), line);
}

void BetaDiagnosticsRecorder::recordErrorLocked(const QString &text)
{
    // The list needs its own sanitized copy, since snapshot hands it out. The log gets the
    // original text because appendLocked sanitizes it itself.
    m_recentErrors << BetaLogSanitizer::sanitize(text);
    // One is added at a time, so removing one is enough: the 21st error pushes out the oldest.
    if (m_recentErrors.size() > keptErrors)
        m_recentErrors.removeFirst();
    appendLocked(BetaLogCategory::Errors, text);
}

void BetaDiagnosticsRecorder::recordOutcomeLocked(const QString &name, bool success, const QString &error)
{
    // A later outcome of the same name replaces the earlier one, so the report tells how the last
    // attempt ended.
    m_compatibility.insert(name, outcomeText(success));
    if (!error.isEmpty())
        recordErrorLocked(name + u": "_s + error);
}

void BetaDiagnosticsRecorder::createLogsLocked()
{
    // Opening for appending creates a missing file, and writing nothing leaves an existing one as
    // it is. Each category thus has a log to pack even if nothing was ever written to it.
    for (const BetaLogCategory category : allBetaLogCategories)
        append(logPath(category), {});
}

void BetaDiagnosticsRecorder::forgetRecordsLocked()
{
    m_currentDevices.clear();
    m_recentErrors.clear();
    m_compatibility.clear();
}

QList<BetaDiagnosticsRecorder::DeviceRecord> BetaDiagnosticsRecorder::sortedDevicesLocked() const
{
    QList<DeviceRecord> devices = m_currentDevices.values();
    // The map gives the values in order of their keys, and a stable sort keeps that order among
    // devices of the same model.
    std::ranges::stable_sort(devices, {}, &DeviceRecord::model);
    return devices;
}

QString BetaDiagnosticsRecorder::compatibilityReportLocked() const
{
    // Only the first eight characters of the ID appear here, as in the session log; AppInfo.json
    // has it in full.
    QStringList lines { u"Diagnose-ID: "_s + m_betaID.left(8), u"Orvane: "_s + Program::versionText(),
        u"System: "_s + Program::operatingSystem(), u"Architektur: "_s + QSysInfo::buildCpuArchitecture(),
        QString() };
    for (const DeviceRecord &device : sortedDevicesLocked())
        lines << u"Gerät:"_s << device.model << u"VID: "_s + device.vendorID << u"PID: "_s + device.productID
              << QString();
    // The map is ordered by name, so the lines are sorted by name and not by time.
    for (const auto &[name, outcome] : m_compatibility.asKeyValueRange())
        lines << name + u": "_s + outcome;
    lines << QString() << u"USB Timeouts: "_s + QString::number(m_usbTimeouts)
          << u"NetMD Errors: "_s + QString::number(m_netMDErrors) << QString();
    return lines.join(u'\n');
}

} // namespace Orvane
