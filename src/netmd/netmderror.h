#pragma once

#include "base/error.h"

#include <QCoreApplication>

namespace Orvane {

// Everything that goes wrong with a recorder, its disc, or what is to be recorded.
//   throw NetMDError::noDisc();
//   catch (const NetMDError &error) { if (error.kind() == NetMDError::CommandRejected) … }
class NetMDError : public ErrorType<NetMDError>
{
    Q_DECLARE_TR_FUNCTIONS(NetMDError)

public:
    enum Kind {
        LibraryInitialization,
        DeviceOpen,
        Configuration,
        InterfaceClaim,
        Usb,
        NoDevice,
        NoDisc,
        DiscChanged,
        PermissionDenied,
        Timeout,
        DeviceDisconnected,
        CommandRejected,
        CommandNotImplemented,
        UnexpectedStatus,
        MalformedReply,
        ConcurrentOperation,
        AudioConversion,
        InvalidTitle,
        InsufficientCapacity,
        RecordingKeys,
        WriteProtected
    };

    static NetMDError libraryInitialization();
    static NetMDError deviceOpen();
    static NetMDError configuration();
    static NetMDError interfaceClaim();
    static NetMDError usb(const QString &operation);
    static NetMDError noDevice();
    static NetMDError noDisc();
    // The disc in the recorder isn't the one that was read.
    static NetMDError discChanged();
    static NetMDError permissionDenied();
    static NetMDError timeout();
    static NetMDError deviceDisconnected();
    // These three take the command's name in logs.
    static NetMDError commandRejected(const QString &command);
    static NetMDError commandNotImplemented(const QString &command);
    static NetMDError unexpectedStatus(quint8 status, const QString &command);
    static NetMDError malformedReply(const QString &text);
    // Another operation uses the recorder.
    static NetMDError concurrentOperation();
    static NetMDError audioConversion(const QString &text);
    // The reason goes on from "Der Titel …": "enthält …", "ist …".
    static NetMDError invalidTitle(const QString &reason);
    static NetMDError insufficientCapacity(double requiredSeconds, double availableSeconds);
    // The key data that recording needs is missing or unusable; the reason is a whole sentence.
    static NetMDError recordingKeys(const QString &reason);
    static NetMDError writeProtected();

    // The same error with one more sentence.
    NetMDError withNote(const QString &note) const { return { m_kind, description() + u' ' + note }; }

    Kind kind() const { return m_kind; }
    // Refused before anything was written: the disc is as it was.
    bool isRefusal() const
    {
        return m_kind == InvalidTitle || m_kind == InsufficientCapacity || m_kind == RecordingKeys
            || m_kind == WriteProtected;
    }

private:
    NetMDError(Kind kind, const QString &description)
        : ErrorType(description)
        , m_kind(kind)
    {
    }

    Kind m_kind;
};

} // namespace Orvane
