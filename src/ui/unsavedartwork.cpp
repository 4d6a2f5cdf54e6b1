/*
 * Each object puts its bytes under a running number into one table that all of them share, and
 * read() fetches them from there for ArtworkProvider. The mutex is held for each access to the
 * table.
 */
#include "unsavedartwork.h"

#include "artworkprovider.h"

#include <QHash>
#include <QMutex>

namespace Orvane {
namespace {

QMutex mutex;
QHash<QString, QByteArray> artworks;

QByteArray read(const QString &id)
{
    QMutexLocker lock(&mutex);
    return artworks.value(id);
}

} // namespace

UnsavedArtwork::~UnsavedArtwork() { withdraw(); }

void UnsavedArtwork::setBytes(const QByteArray &bytes)
{
    if (bytes == m_bytes)
        return;
    withdraw();
    m_bytes = bytes;
    m_id.clear();
    m_url.clear();
    if (!bytes.isEmpty()) {
        const QString source = QStringLiteral("unsaved");
        // The source is registered just once, with the first bytes that aren't empty.
        static const bool isRegistered = (ArtworkProvider::addSource(source, read), true);
        Q_UNUSED(isRegistered)
        static int lastId = 0;
        // No number comes twice: a first cover gets "1" and its replacement "2", so the address
        // changes with the bytes.
        m_id = QString::number(++lastId);
        m_url = ArtworkProvider::url(source, m_id);
        QMutexLocker lock(&mutex);
        artworks.insert(m_id, bytes);
    }
    emit changed();
}

void UnsavedArtwork::withdraw()
{
    QMutexLocker lock(&mutex);
    artworks.remove(m_id);
}

} // namespace Orvane
