#pragma once

#include <QByteArray>
#include <QCoreApplication>

namespace Orvane {

// What a recorder wants to see before it records. It is no part of the program: the user names a file that
// holds it, in hexadecimal texts, except for the depth:
//   { "rootKey": "…", "keyBlockID": "00000000", "depth": 0, "chain": "…", "signature": "…" }
struct NetMDRecordingKeys
{
    Q_DECLARE_TR_FUNCTIONS(NetMDRecordingKeys)

public:
    static constexpr QLatin1StringView settingsKey { "netmd.keyFile" };

    // Throws NetMDError::recordingKeys, which says what is missing. Nothing of the content goes into a log.
    static NetMDRecordingKeys read(const QString &path);

    // 16 bytes
    QByteArray rootKey;
    quint32 keyBlockID = 0;
    quint32 depth = 0;
    // Keys of 16 bytes
    QByteArray chain;
    QByteArray signature;
};

} // namespace Orvane
