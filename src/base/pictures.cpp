#include "pictures.h"

#include <QBuffer>
#include <QImageReader>

namespace Orvane {

QImage readPicture(const QByteArray &bytes, QSize wanted, Qt::AspectRatioMode mode)
{
    constexpr qint64 largestPixelCount = 100'000'000;
    constexpr int longestSide = 8192;

    QBuffer buffer;
    buffer.setData(bytes);
    QImageReader reader(&buffer);
    reader.setAutoTransform(true);
    const QSize stored = reader.size();
    // A small file may claim to be a huge picture.
    if (reader.format().startsWith("svg") || stored.isEmpty()
        || qint64(stored.width()) * stored.height() > largestPixelCount)
        return {};
    // The reader scales first and turns then.
    if (reader.transformation() & QImageIOHandler::TransformationRotate90)
        wanted.transpose();
    // A very long picture would still be huge after scaling its short side, and a very thin one would vanish.
    const QSize scaled = stored.scaled(wanted, mode).expandedTo({ 1, 1 });
    if (scaled.width() > longestSide || scaled.height() > longestSide)
        return {};
    reader.setScaledSize(scaled);
    return reader.read();
}

} // namespace Orvane
