#pragma once

#include <QByteArray>
#include <QQuickAsyncImageProvider>
#include <QThreadPool>

#include <functional>

namespace Orvane {

// The cover images of all screens, read and decoded on worker threads at the size that is shown.
//   ArtworkProvider::addSource(u"disc"_s, [&](const QString &id) { return discArtwork(database, id); });
//   ArtworkView { source: "image://artwork/disc/" + disc.id + "?" + disc.artworkVersion }
// Without bytes, or with bytes that are no image, a drawn placeholder takes the cover's place.
class ArtworkProvider : public QQuickAsyncImageProvider
{
public:
    // Answers an id with an encoded image. Called on worker threads,
    // several at a time, until the engine is gone.
    using Source = std::function<QByteArray(const QString &id)>;

    static void addSource(const QString &name, Source source);

    // The address for an id of any characters. Another version makes screens read the cover anew.
    static QString url(const QString &source, const QString &id, const QString &version = {});

    ~ArtworkProvider() override;

    QQuickImageResponse *requestImageResponse(const QString &address, const QSize &requestedSize) override;

private:
    QThreadPool m_threads;
};

// The address of a cover from the music library; empty without one.
QString musicArtworkUrl(const QString &digest);

} // namespace Orvane
