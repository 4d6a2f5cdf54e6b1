#include "wavelength.h"

#include <QFile>
#include <QtEndian>

namespace Orvane {

std::optional<qint64> declaredWaveFrames(const QString &path, int bytesPerFrame)
{
    QFile file(path);
    if (bytesPerFrame <= 0 || !file.open(QIODevice::ReadOnly) || !file.seek(12))
        return std::nullopt;
    qint64 largeDataSize = 0;
    for (;;) {
        const QByteArray header = file.read(8);
        if (header.size() < 8)
            return std::nullopt;
        const qint64 size = qFromLittleEndian<quint32>(header.constData() + 4);
        if (header.startsWith("data")) {
            // Programs that write into a pipe can't know the size; they leave 0 or about the largest one.
            const bool isUnknown = size == 0 || size >= 0x7FFFF000;
            const qint64 dataSize = isUnknown ? largeDataSize : size;
            return dataSize > 0 ? std::optional(dataSize / bytesPerFrame) : std::nullopt;
        }
        const qint64 next = file.pos() + size + size % 2;
        // Files above 4 GB keep their sizes apart.
        if (header.startsWith("ds64"))
            largeDataSize = qFromLittleEndian<qint64>(file.read(16).leftJustified(16, '\0').constData() + 8);
        if (!file.seek(next))
            return std::nullopt;
    }
}

} // namespace Orvane
