#pragma once

#include "database.h"
#include "mediarecords.h"

// How the index keeps its tracks: the table, the orders
// that lists are read in, and what they are searched by.
namespace Orvane {

void createMediaTrackTable(DatabaseConnection &connection);
void renewMediaTrackSortKeys(DatabaseConnection &connection);

// Writes tracks with everything that is derived from them. A track whose file is known keeps its id.
class MediaTrackWriter
{
public:
    explicit MediaTrackWriter(DatabaseConnection &connection);

    void write(const MediaTrack &track);

private:
    DatabaseQuery m_query;
};

QString mediaAlbumKey(const QString &sourceID, const QString &relativePath);

std::optional<MediaTrack> readMediaTrack(DatabaseConnection &connection, const QString &id);
std::vector<MediaTrack> readMediaTracks(DatabaseConnection &connection, const MediaTrackFilter &filter,
    MediaTrackSort sort, qint64 offset, qint64 limit);

// A condition on a column of folded text, and its value; an empty search finds everything.
inline constexpr QStringView containsSearch = u"instr(searchText, ?)";
QString foldedSearch(const QString &search);
// What such a column holds.
QString searchedText(const QStringList &fields);

} // namespace Orvane
