/*
 * Decodes picture files to the size wanted and keeps the results in one cache for the whole
 * process. labelPicture() looks there first, then decodes an embedded SVG or an ordinary picture
 * and stores the outcome. The cache is ordered by last use, and keep() drops its old end once the
 * total grows too large. The mutex guards each access to it but is not held while decoding, so
 * threads may decode side by side.
 */
#include "labelpictures.h"

#include "embeddedsvg.h"

#include "base/pictures.h"

#include <QBuffer>
#include <QImageReader>
#include <QMutex>
#include <QPainter>
#include <QSvgRenderer>

#include <algorithm>
#include <deque>
#include <unordered_set>

namespace Orvane {

namespace {

constexpr qsizetype largestCache = 128 * 1024 * 1024;

struct Kept
{
    LabelPictureRequest request;
    QImage picture;
};

QMutex mutex;
// The one that was used last comes first.
std::deque<Kept> cache;

void keep(const LabelPictureRequest &request, const QImage &picture)
{
    QMutexLocker lock(&mutex);
    cache.push_front({ request, picture });
    qsizetype size = 0;
    // All sizes of a picture share its file's bytes.
    std::unordered_set<const char *> files;
    // Adds up from the newest entry and stops at the first that exceeds the limit; it and all
    // older ones go. With pictures of 50, 60 and 30 MiB the sums are 50, 110 and 140, so the third
    // goes. A single picture above the limit isn't kept at all.
    const auto tooOld = std::ranges::find_if(cache, [&](const Kept &kept) {
        const PictureData &bytes = kept.request.bytes;
        // insert() reports true only for a pointer not met before, so a file's bytes count once.
        size += kept.picture.sizeInBytes() + (files.insert(bytes.constData()).second ? bytes.size() : 0);
        return size > largestCache;
    });
    cache.erase(tooOld, cache.end());
}

QImage svgPicture(const QByteArray &svg, const QSize &box)
{
    QSvgRenderer renderer(svg);
    // Fits the view box into the wanted box, so the drawing keeps its proportions. Without a
    // usable view box the size is empty and the result a null image.
    const QSize size = renderer.viewBoxF().size().scaled(box, Qt::KeepAspectRatio).toSize();
    if (size.isEmpty())
        return {};
    QImage picture(size, QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    QPainter painter(&picture);
    painter.setRenderHint(QPainter::Antialiasing);
    renderer.render(&painter);
    return picture;
}

QSize ownSize(const QByteArray &bytes)
{
    QBuffer buffer;
    buffer.setData(bytes);
    return QImageReader(&buffer).size();
}

QImage decoded(const LabelPictureRequest &request)
{
    if (const QByteArray svg = embeddedSvg(request.bytes); !svg.isEmpty())
        return svgPicture(svg, request.box);
    QSize box = request.box;
    if (!request.mayEnlarge) {
        // A square, since the picture may still be turned.
        const QSize size = ownSize(request.bytes);
        // For a 300 × 200 picture and a box of 1000 × 250, the box becomes 300 × 250.
        const int longestSide = std::max(size.width(), size.height());
        box = box.boundedTo({ longestSide, longestSide });
    }
    QImage picture = readPicture(request.bytes, box, Qt::KeepAspectRatio);
    // The forms that are drawn fastest.
    picture.convertTo(picture.hasAlphaChannel() ? QImage::Format_ARGB32_Premultiplied : QImage::Format_RGB32);
    return picture;
}

} // namespace

QImage labelPicture(const LabelPictureRequest &request)
{
    if (const std::optional<QImage> kept = keptLabelPicture(request))
        return *kept;
    const QImage picture = decoded(request);
    // Null images are kept too, so a file that is no picture isn't decoded again for each
    // painting.
    keep(request, picture);
    return picture;
}

std::optional<QImage> keptLabelPicture(const LabelPictureRequest &request)
{
    QMutexLocker lock(&mutex);
    const auto found = std::ranges::find(cache, request, &Kept::request);
    if (found == cache.end())
        return {};
    // Moves the entry to the front and leaves the others in order: A, B, C, D becomes C, A, B, D
    // when C is found.
    std::rotate(cache.begin(), found, found + 1);
    return cache.front().picture;
}

std::optional<QImage> similarLabelPicture(const PictureData &bytes)
{
    QMutexLocker lock(&mutex);
    // Finds the size used last, as that comes first, and leaves the order alone: standing in
    // doesn't count as use.
    const auto found
        = std::ranges::find_if(cache, [&](const Kept &kept) { return kept.request.bytes == bytes; });
    return found == cache.end() ? std::nullopt : std::optional(found->picture);
}

} // namespace Orvane
