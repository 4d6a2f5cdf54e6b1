#pragma once

#include "netmd/netmdrecordingkeys.h"
#include "simulateddisc.h"

#include <optional>

namespace Orvane {

class Settings;

// The recorder's side of a recording session. It does its own cryptography, so that a fault in the program's
// shows as audio that comes out wrong. Its functions answer with false or nothing when a real recorder would
// refuse: when a step is out of order, or its content isn't what the keys say.
class SimulatedSession
{
public:
    // Made up; no real recorder takes them.
    static NetMDRecordingKeys keys();
    // The same as a file, named in the settings, as a user would provide them.
    static void provideKeys(Settings &settings, const QString &path);

    QByteArray leafID();
    // What follows the command's number.
    bool takeKeyData(const QByteArray &data);
    std::optional<QByteArray> exchangeNonces(const QByteArray &hostNonce);
    void forgetKey();
    bool setUpDownload(const QByteArray &encrypted);
    bool beginTrack(quint8 wireFormat, quint8 discFormat, quint32 frameCount, quint32 byteCount);
    // As much of the data as belongs to the track.
    void takeAudio(QByteArrayView data);
    bool isUploading() const { return m_awaitedBytes > 0; }
    // The finished upload, decrypted.
    SimulatedTrack track() const;
    bool isCommit(const QByteArray &encrypted) const;

private:
    bool m_hasLeafID = false;
    bool m_hasKeyData = false;
    QByteArray m_key;
    QByteArray m_trackKey;
    quint8 m_codec = 0;
    double m_seconds = 0;
    qsizetype m_awaitedBytes = 0;
    QByteArray m_packet;
};

} // namespace Orvane
