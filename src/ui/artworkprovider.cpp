/*
 * Answers the screens' requests for covers on worker threads. A request becomes a Response in the
 * thread pool, which looks for the finished picture in the cache and otherwise asks the source
 * named in the address for bytes, cuts out the middle square, frames it and stores it. The sources
 * and the cache are shared by all workers, each behind its own mutex, and neither mutex is held
 * while a picture is read or drawn.
 */
#include "artworkprovider.h"

#include "theme/symbols.h"

#include "base/pictures.h"

#include <QCache>
#include <QHash>
#include <QMutex>
#include <QPainter>
#include <QUrl>

#include <atomic>

namespace Orvane {
namespace {

constexpr int defaultEdge = 256;
constexpr int largestEdge = 2048;
constexpr int cacheKilobytes = 32 * 1024;

QMutex sourcesMutex;
QHash<QString, ArtworkProvider::Source> sources;

QMutex cacheMutex;
QCache<QString, QImage> cache(cacheKilobytes);

// For "disc/a%2Fb?7" the source "disc" is asked for the id "a/b". The version is dropped here; it
// matters only as part of the cache key. An unknown source gives no bytes.
QByteArray readBytes(const QString &address)
{
    const QString path = address.section(u'?', 0, 0);
    ArtworkProvider::Source source;
    {
        // The source is copied out and called without the lock, so that a slow one doesn't hold up
        // the others.
        QMutexLocker lock(&sourcesMutex);
        source = sources.value(path.section(u'/', 0, 0));
    }
    return source ? source(QUrl::fromPercentEncoding(path.section(u'/', 1).toUtf8())) : QByteArray();
}

// The middle square of the image, or a null image.
QImage middleSquare(const QByteArray &bytes, int edge)
{
    const QImage image = readPicture(bytes, { edge, edge }, Qt::KeepAspectRatioByExpanding);
    // With an edge of 256, a picture scaled to 400 by 256 is cut from x = 72. Copying from a null
    // image gives a null image again.
    return image.copy((image.width() - edge) / 2, (image.height() - edge) / 2, edge, edge);
}

QImage placeholder(int edge)
{
    QImage image(edge, edge, QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    QLinearGradient gradient(0, 0, edge, edge);
    gradient.setColorAt(0, QColor(94, 92, 230, 204));
    gradient.setColorAt(1, QColor(10, 132, 255, 89));
    painter.fillRect(image.rect(), gradient);
    const double symbolEdge = edge * 0.38;
    const double margin = (edge - symbolEdge) / 2;
    Symbols::paint(painter, { margin, margin, symbolEdge, symbolEdge }, QStringLiteral("opticaldisc.fill"),
        QColor(255, 255, 255, 217));
    return image;
}

// Rounds the corners and draws the faint line along the edge. `unit` is one point of the screen in pixels.
QImage framed(const QImage &cover, double radius, double unit)
{
    QImage image(cover.size(), QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);
    // The cover is painted as a brush because a clip path would leave the corners jagged.
    painter.setBrush(QBrush(cover));
    painter.drawRoundedRect(image.rect(), radius, radius);
    painter.setBrush(Qt::NoBrush);
    painter.setPen(QPen(QColor(255, 255, 255, 31), unit));
    // A pen is centred on its path, so half its width inwards keeps the whole line inside the
    // image.
    const double half = unit / 2;
    painter.drawRoundedRect(
        QRectF(image.rect()).adjusted(half, half, -half, -half), radius - half, radius - half);
    return image;
}

QImage artwork(const QString &address, int edge)
{
    const QString key = QStringLiteral("%1 %2").arg(edge).arg(address);
    {
        QMutexLocker lock(&cacheMutex);
        if (const QImage *image = cache.object(key))
            return *image;
    }
    // ArtworkView adds "#radius,unit".
    const QString frame = address.section(u'#', 1);
    // "#12,2" gives radius 12 and unit 2. Without that part the corners are square and the line is
    // one pixel wide.
    const double radius = frame.section(u',', 0, 0).toDouble();
    const double unit = std::max(1.0, frame.section(u',', 1).toDouble());
    const QImage cover = middleSquare(readBytes(address.section(u'#', 0, 0)), edge);
    // The placeholder isn't cached, so a later request asks the source again.
    if (cover.isNull())
        return framed(placeholder(edge), radius, unit);
    const QImage image = framed(cover, radius, unit);
    QMutexLocker lock(&cacheMutex);
    // The cache owns the copy and counts kilobytes: at an edge of 256 a cover costs 256, so 128 of
    // them fit.
    cache.insert(key, new QImage(image), int(image.sizeInBytes() / 1024));
    return image;
}

class Response : public QQuickImageResponse, public QRunnable
{
public:
    Response(const QString &address, int edge)
        : m_address(address)
        , m_edge(edge)
    {
        // The Qt Quick engine deletes the response after finished(); the pool must not do so as
        // well.
        setAutoDelete(false);
    }

    void run() override
    {
        if (!m_isCancelled)
            m_image = artwork(m_address, m_edge);
        // Sent after a cancel too, since the engine waits for it before it lets the response go.
        emit finished();
    }

    void cancel() override { m_isCancelled = true; }

    QQuickTextureFactory *textureFactory() const override
    {
        return QQuickTextureFactory::textureFactoryForImage(m_image);
    }

private:
    const QString m_address;
    const int m_edge;
    std::atomic_bool m_isCancelled = false;
    QImage m_image;
};

} // namespace

void ArtworkProvider::addSource(const QString &name, Source source)
{
    QMutexLocker lock(&sourcesMutex);
    sources.insert(name, std::move(source));
}

QString ArtworkProvider::url(const QString &source, const QString &id, const QString &version)
{
    const auto encoded
        = [](const QString &text) { return QString::fromLatin1(QUrl::toPercentEncoding(text)); };
    return QStringLiteral("image://artwork/") + source + u'/' + encoded(id)
        + (version.isEmpty() ? QString() : u'?' + encoded(version));
}

QString musicArtworkUrl(const QString &digest)
{
    return digest.isEmpty() ? QString() : ArtworkProvider::url(QStringLiteral("music"), digest);
}

ArtworkProvider::~ArtworkProvider()
{
    // Requests still queued are dropped, then the running ones are awaited.
    m_threads.clear();
    m_threads.waitForDone();
}

QQuickImageResponse *ArtworkProvider::requestImageResponse(const QString &address, const QSize &requestedSize)
{
    const int edge = requestedSize.width() > 0 ? std::min(requestedSize.width(), largestEdge) : defaultEdge;
    auto *response = new Response(address, edge);
    m_threads.start(response);
    return response;
}

} // namespace Orvane
