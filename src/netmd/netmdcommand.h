#pragma once

#include <QByteArray>
#include <QString>

// What a recorder can be told, byte for byte. To correct a command, correct its line in netmdcommand.cpp.
namespace Orvane {

struct NetMDCommand
{
    // In logs and error texts.
    QString logName;
    // Without the leading 00, which the transport adds.
    QByteArray bytes;
};

// Parts of the recorder that must be opened before they are read or written, and closed afterwards.
enum class NetMDDescriptor { OperatingStatus, Root, AudioContents, DiscTitle, AudioUTOC1 };

// Tracks are counted from 0 in all commands.
namespace NetMDReadCommand {
NetMDCommand acquire();
NetMDCommand release();
NetMDCommand openRead(NetMDDescriptor descriptor);
NetMDCommand close(NetMDDescriptor descriptor);
NetMDCommand discStatus();
NetMDCommand trackCount();
NetMDCommand discFlags();
NetMDCommand discCapacity();
// The bytes still wanted, from an offset; 0 and 0 ask for the beginning.
NetMDCommand discTitle(quint16 length, quint16 offset);
NetMDCommand trackTitle(quint16 track);
NetMDCommand trackLength(quint16 track);
NetMDCommand trackEncoding(quint16 track);
} // namespace NetMDReadCommand

// Titles as NetMDGroupHeader::encodeTitle makes them; the old title's length is in bytes, too.
namespace NetMDWriteCommand {
NetMDCommand openWrite(NetMDDescriptor descriptor);
NetMDCommand setDiscTitle(const QByteArray &title, quint16 oldLength);
NetMDCommand setTrackTitle(quint16 track, const QByteArray &title, quint16 oldLength);
NetMDCommand eraseDisc();
NetMDCommand eraseTrack(quint16 track);
NetMDCommand moveTrack(quint16 from, quint16 to);
} // namespace NetMDWriteCommand

// The session in which audio is recorded. It is entered with NetMDTransport::enterSecureSession.
namespace NetMDSecureCommand {
// Begins every secure command and its reply.
QByteArray prefix();
// Most significant byte first.
QByteArray dword(quint32 value);

NetMDCommand enterSession();
NetMDCommand leaveSession();
NetMDCommand readLeafID();
// The chain holds keys of 16 bytes.
NetMDCommand sendKeyData(
    quint32 depth, quint32 keyBlockID, const QByteArray &chain, const QByteArray &signature);
NetMDCommand exchangeNonces(const QByteArray &hostNonce);
NetMDCommand forgetSessionKey();
NetMDCommand setUpDownload(const QByteArray &encrypted);
NetMDCommand sendTrack(quint8 wireFormat, quint8 discFormat, quint32 frameCount, quint32 byteCount);
NetMDCommand commitTrack(quint16 track, const QByteArray &encrypted);
} // namespace NetMDSecureCommand

} // namespace Orvane
