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

struct NetMDDiscInfo;

// Reads and writes the collection. Every change is one transaction; one that throws has changed nothing. It
// belongs to the thread that makes it; others may read and write beside it.
class MiniDiscRepository
{
public:
    explicit MiniDiscRepository(const OrvaneDatabase &database);

    // By MD number. A search looks in number, title, artist, album and genre, whatever the letter case.
    MiniDiscList fetch(const QString &searchText = {});
    std::optional<MiniDisc> find(const QString &id);
    // Those with the same title and tracks as the disc in a recorder.
    std::vector<MiniDisc> matchingDiscs(const NetMDDiscInfo &disc);

    // By track number.
    std::vector<MDTrack> tracks(const QString &discID);
    QByteArray artwork(const QString &discID);
    // All of a disc, to be edited.
    std::optional<DiscDraft> draft(const QString &discID);

    // The lowest "MD-0001" that no disc has.
    QString nextMDNumber();

    // Both return the disc as it is now stored.
    MiniDisc create(const DiscDraft &draft);
    MiniDisc update(const QString &id, const DiscDraft &draft);
    void remove(const QString &id);

private:
    QString validatedMDNumber(const QString &number, const QString &ownID);
    MiniDisc saveContents(const QString &id, const QString &number, const DiscDraft &draft, const QDateTime &now);
    void saveTracks(const QString &discID, const std::vector<TrackDraft> &tracks);
    void saveArtwork(const QString &discID, const QByteArray &data, const QDateTime &now);

    DatabaseConnection m_connection;
    // Spares a search from reading every disc anew; their times of change tell which have to be.
    QHash<QString, std::shared_ptr<const MiniDisc>> m_known;
};

// A disc's cover for the screens, from any thread; empty when there is none or it can't be read.
//   ArtworkProvider::addSource(u"disc"_s, [&](const QString &id) { return discArtwork(database, id); });
QByteArray discArtwork(const OrvaneDatabase &database, const QString &discID);

} // namespace Orvane
