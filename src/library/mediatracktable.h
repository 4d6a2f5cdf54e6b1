#pragma once

#include "database.h"
#include "mediarecords.h"

// How the index keeps its tracks, and what they are sorted and searched by.
namespace Orvane {

// Sorts a missing number after all others.
inline constexpr qint64 missingNumberOrder = qint64(1) << 32;

void createMediaTrackTable(DatabaseConnection &connection);

// Computes sort keys and folded texts anew for the next tracks after this place, in one transaction.
// Returns the last one's place; absent when there is none left.
std::optional<qint64> renewMediaTrackSortKeys(DatabaseConnection &connection, qint64 after);

// Writes tracks with everything that is derived from them. A track whose file is known keeps its id. What was
// read from a file since `indexedAt` stands: a long scan may have met the file before its tags were saved.
// Only a time to come, from a clock that was wrong, says nothing.
class MediaTrackWriter
{
public:
    explicit MediaTrackWriter(DatabaseConnection &connection);

    void write(const MediaTrack &track);

private:
    DatabaseQuery m_insert;
    DatabaseQuery m_update;
    QDateTime m_now;
};

QString mediaAlbumKey(const QString &sourceID, const QString &relativePath);

// The columns to select for readMediaTrack().
const QString &mediaTrackColumns();
MediaTrack readMediaTrack(const DatabaseQuery &query);

// A condition on a column of folded text, and its value; an empty search finds everything.
inline constexpr QStringView containsSearch = u"instr(searchText, ?)";
QString foldedSearch(const QString &search);
// What such a column holds.
QString searchedText(const QStringList &fields);

} // namespace Orvane
