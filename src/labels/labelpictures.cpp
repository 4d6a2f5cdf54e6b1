#include "labelpictures.h"

#include "embeddedsvg.h"

#include <QMutex>
#include <QPainter>
#include <QSvgRenderer>

#include <algorithm>
#include <deque>

namespace Orvane {

namespace {

constexpr qsizetype largestCache = 128 * 1024 * 1024;

struct Kept
{
    LabelPictureRequest request;
    QImage picture;

    qsizetype size() const { return request.bytes.size() + picture.sizeInBytes(); }
};

QMutex mutex;
// The one that was used last comes first.
std::deque<Kept> cache;

// An open label's pictures stay where they are in memory, so they are mostly recognised at once.
bool areSame(const QByteArray &bytes, const QByteArray &others)
{
    return (bytes.constData() == others.constData() && bytes.size() == others.size()) || bytes == others;
}

bool areSame(const LabelPictureRequest &request, const LabelPictureRequest &other)
{
    return request.box == other.box && request.mayEnlarge == other.mayEnlarge
        && areSame(request.bytes, other.bytes);
}

void keep(const LabelPictureRequest &request, const QImage &picture)
{
    QMutexLocker lock(&mutex);
    cache.push_front({ request, picture });
    qsizetype size = 0;
    const auto tooOld = std::ranges::find_if(cache, [&](const Kept &kept) {
        size += kept.size();
        return size > largestCache;
    });
    cache.erase(tooOld, cache.end());
}

QImage svgPicture(const QByteArray &svg, const QSize &box)
{
    QSvgRenderer renderer(svg);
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

QImage decoded(const LabelPictureRequest &request)
{
    if (const QByteArray svg = embeddedSvg(request.bytes); !svg.isEmpty())
        return svgPicture(svg, request.box);
    return readPicture(request.bytes, TODO);
}

} // namespace

QImage labelPicture(const LabelPictureRequest &request)
{
    if (const std::optional<QImage> kept = keptLabelPicture(request))
        return *kept;
    const QImage picture = decoded(request);
    keep(request, picture);
    return picture;
}

std::optional<QImage> keptLabelPicture(const LabelPictureRequest &request)
{
    QMutexLocker lock(&mutex);
    const auto found
        = std::ranges::find_if(cache, [&](const Kept &kept) { return areSame(kept.request, request); });
    if (found == cache.end())
        return {};
    std::rotate(cache.begin(), found, found + 1);
    return cache.front().picture;
}

std::optional<QImage> similarLabelPicture(const QByteArray &bytes)
{
    QMutexLocker lock(&mutex);
    const auto found
        = std::ranges::find_if(cache, [&](const Kept &kept) { return areSame(kept.request.bytes, bytes); });
    return found == cache.end() ? std::nullopt : std::optional(found->picture);
}

} // namespace Orvane
