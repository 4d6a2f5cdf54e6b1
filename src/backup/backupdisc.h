#pragma once

#include "audiocdbackupinspection.h"
#include "backupsource.h"

#include "base/bindingroom.h"
#include "base/bindings.h"
#include "opticaldisc/discsession.h"

#include <QtQml/qqml.h>

namespace Orvane {

class MusicBrainzService;

struct NativeOpticalDriveType
{
    Q_GADGET
    QML_FOREIGN(Orvane::NativeOpticalDrive)
    QML_VALUE_TYPE(nativeOpticalDrive)
};

// The disc in the drive, with all that must be known of it before it can be backed up.
class BackupDisc : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store has one.")

    // Stays true while the same disc is read again.
    Q_PROPERTY(bool isKnown READ isKnown BINDABLE bindableIsKnown)
    Q_PROPERTY(Orvane::AudioCDBackupInspection inspection READ inspection BINDABLE bindableInspection)
    // Without a name there is none.
    Q_PROPERTY(Orvane::NativeOpticalDrive drive READ drive BINDABLE bindableDrive)
    // Why the drive's sectors can't be read, though the disc is known; empty when they can.
    Q_PROPERTY(QString sourceProblem READ sourceProblem BINDABLE bindableSourceProblem)
    Q_PROPERTY(bool isReading READ isReading BINDABLE bindableIsReading)
    Q_PROPERTY(bool isAccessDenied READ isAccessDenied BINDABLE bindableIsAccessDenied)
    // In place of the disc: what stands there, and why.
    Q_PROPERTY(QString placeholderSymbol READ placeholderSymbol BINDABLE bindablePlaceholderSymbol)
    Q_PROPERTY(QString placeholderText READ placeholderText BINDABLE bindablePlaceholderText)

public:
    BackupDisc(OpticalDrives &drives, MusicBrainzService &musicBrainz);

    DiscSession &session() { return m_session; }
    const DiscSession &session() const { return m_session; }
    // For the end of the store that watches it: from here on it tells nothing any more.
    void finish();
    // By hand; asks MusicBrainz again, too.
    void refresh();

    bool isKnown() const { return m_isKnown; }
    QBindable<bool> bindableIsKnown() { return &m_isKnown; }
    const AudioCDBackupInspection &inspection() const { return m_inspection.value(); }
    QBindable<AudioCDBackupInspection> bindableInspection() { return &m_inspection; }
    const NativeOpticalDrive &drive() const { return m_drive.value(); }
    QBindable<NativeOpticalDrive> bindableDrive() { return &m_drive; }
    const std::optional<NativeCDBackupSource> &source() const { return m_source.value(); }
    void setSource(const NativeCDBackupSource &source);
    QString sourceProblem() const { return m_sourceProblem; }
    QBindable<QString> bindableSourceProblem() { return &m_sourceProblem; }

    // The session's, but a disc is being read until its inspection is complete.
    DiscSession::State::Kind state() const { return m_state; }
    QBindable<DiscSession::State::Kind> bindableState() { return &m_state; }
    bool isReading() const { return m_isReading; }
    QBindable<bool> bindableIsReading() { return &m_isReading; }
    bool isAccessDenied() const { return m_isAccessDenied; }
    QBindable<bool> bindableIsAccessDenied() { return &m_isAccessDenied; }
    QString stateText() const { return m_stateText; }
    QBindable<QString> bindableStateText() { return &m_stateText; }
    QString placeholderSymbol() const { return m_placeholderSymbol; }
    QBindable<QString> bindablePlaceholderSymbol() { return &m_placeholderSymbol; }
    QString placeholderText() const { return m_placeholderText; }
    QBindable<QString> bindablePlaceholderText() { return &m_placeholderText; }
    // What keeps this disc from being backed up; empty when nothing does.
    QBindable<QString> bindableHindrance() { return &m_hindrance; }

signals:
    // Another disc is in the drive, or none. It is not known yet.
    void replaced();
    void inspected();

private:
    void bindTexts();
    void forget();
    void inspectWhenDue();
    QCoro::Task<void> inspect(AudioCDInfo disc, std::stop_token stop);

    OpticalDrives &m_drives;
    MusicBrainzService &m_musicBrainz;
    DiscSession m_session;
    bool m_isInspectionDue = false;

    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY(BackupDisc, bool, m_isKnown)
    Q_OBJECT_BINDABLE_PROPERTY(BackupDisc, AudioCDBackupInspection, m_inspection)
    Q_OBJECT_BINDABLE_PROPERTY(BackupDisc, NativeOpticalDrive, m_drive)
    QProperty<std::optional<NativeCDBackupSource>> m_source;
    Q_OBJECT_BINDABLE_PROPERTY(BackupDisc, QString, m_sourceProblem)
    QProperty<bool> m_isInspecting;
    Q_OBJECT_BINDABLE_PROPERTY(BackupDisc, DiscSession::State::Kind, m_state)
    Q_OBJECT_BINDABLE_PROPERTY(BackupDisc, bool, m_isReading)
    Q_OBJECT_BINDABLE_PROPERTY(BackupDisc, bool, m_isAccessDenied)
    Q_OBJECT_BINDABLE_PROPERTY(BackupDisc, QString, m_stateText)
    Q_OBJECT_BINDABLE_PROPERTY(BackupDisc, QString, m_placeholderSymbol)
    Q_OBJECT_BINDABLE_PROPERTY(BackupDisc, QString, m_placeholderText)
    Q_OBJECT_BINDABLE_PROPERTY(BackupDisc, QString, m_hindrance)
    Bindings m_bindings;
    QPropertyNotifier m_refreshNotifier;

    Job m_job;
};

} // namespace Orvane
