#pragma once

#include "base/error.h"

#include <QCoreApplication>

namespace Orvane {

// What goes wrong while an audio CD is read and written to FLAC files.
class CDRipperError : public ErrorType<CDRipperError>
{
    Q_DECLARE_TR_FUNCTIONS(CDRipperError)

public:
    enum Kind {
        UnreadableTrack,
        InvalidAudioFormat,
        WriteFailed,
        FlacEncoding,
        NoAudioCD,
        DiscEjected,
        DriveTemporarilyUnavailable,
        DestinationUnavailable
    };

    static CDRipperError unreadableTrack(int number);
    static CDRipperError invalidAudioFormat(int number);
    static CDRipperError writeFailed(const QString &reason);
    static CDRipperError flacEncoding(const QString &reason);
    static CDRipperError noAudioCD();
    static CDRipperError discEjected();
    static CDRipperError driveTemporarilyUnavailable();
    static CDRipperError destinationUnavailable();

    Kind kind() const { return m_kind; }

private:
    CDRipperError(Kind kind, const QString &description)
        : ErrorType(description)
        , m_kind(kind)
    {
    }

    Kind m_kind;
};

// A disc that is known to be an audio CD and can't be read.
class AudioCDDiscoveryError : public ErrorType<AudioCDDiscoveryError>
{
    Q_DECLARE_TR_FUNCTIONS(AudioCDDiscoveryError)

public:
    enum Kind { AccessDenied, Unreadable };

    // The detail says what the user can do about it.
    static AudioCDDiscoveryError accessDenied(const QString &volumePath, const QString &detail);
    // The detail is the description of the error underneath.
    static AudioCDDiscoveryError unreadable(const QString &volumePath, const QString &detail);

    Kind kind() const { return m_kind; }
    const QString &volumePath() const { return m_volumePath; }
    // The path's last part.
    QString volumeName() const;
    const QString &detail() const { return m_detail; }

private:
    AudioCDDiscoveryError(
        Kind kind, const QString &description, const QString &volumePath, const QString &detail)
        : ErrorType(description)
        , m_kind(kind)
        , m_volumePath(volumePath)
        , m_detail(detail)
    {
    }

    Kind m_kind;
    QString m_volumePath;
    QString m_detail;
};

} // namespace Orvane
