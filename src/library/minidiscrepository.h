#pragma once

#include "database.h"
#include "discdraft.h"

#include <QHash>

namespace Orvane {

class RepositoryError : public ErrorType<RepositoryError>
{
    Q_DECLARE_TR_FUNCTIONS(RepositoryError)

public:
    using ErrorType::ErrorType;

    static RepositoryError discNotFound();
    static RepositoryError emptyMDNumber();
    static RepositoryError duplicateMDNumber();
};

// Reads and writes the collection. Every change is one transaction; one that throws has changed nothing. It
// keeps the records that it has read, so only one repository may write while others exist.
class MiniDiscRepository
{
public:
    explicit MiniDiscRepository(const OrvaneDatabase &database);

    // By MD number. A search looks in number, title, artist, album and genre, whatever the letter case.
    MiniDiscList fetch(const QString &searchText = {});
    std::optional<MiniDisc> find(const QString &id);
    // Discs with this title, whatever its letter case, and so many tracks.
    std::vector<MiniDisc> fetchWithTitle(const QString &title, qint64 trackCount);

    // By track number.
    std::vector<MDTrack> tracks(const QString &discID);
    QByteArray artwork(const QString &discID);

    // The lowest "MD-0001" that no disc has.
    QString nextMDNumber();

    // The new disc's id.
    QString create(const DiscDraft &draft);
    void update(const QString &id, const DiscDraft &draft);
    void remove(const QString &id);

private:
    QString validatedMDNumber(const QString &number, const QString &ownID);
    void saveContents(const QString &id, const QString &number, const DiscDraft &draft, const QDateTime &now);
    void saveTracks(const QString &discID, const std::vector<TrackDraft> &tracks);
    void saveArtwork(const QString &discID, const QByteArray &data, const QDateTime &now);

    DatabaseConnection m_connection;
    QHash<QString, std::shared_ptr<const MiniDisc>> m_known;
};

// A disc's cover for the screens, from any thread; empty when there is none or it can't be read.
//   ArtworkProvider::addSource(u"disc"_s, [&](const QString &id) { return discArtwork(database, id); });
QByteArray discArtwork(const OrvaneDatabase &database, const QString &discID);

} // namespace Orvane
