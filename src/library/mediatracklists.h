#pragma once

#include "database.h"
#include "mediarecords.h"

namespace Orvane {

// Each order that tracks are listed in is an index, and so is an artist's list. Without them lists are right,
// but slow when there are many tracks.
void createMediaTrackIndexes(DatabaseConnection &connection);
void dropMediaTrackIndexes(DatabaseConnection &connection);

// Finds a text in all tracks. They are searched in memory, which takes a fifth of the time that the database
// needs, and are read again when it has changed.
class MediaTrackSearch
{
public:
    explicit MediaTrackSearch(DatabaseConnection &connection)
        : m_connection(connection)
    {
    }

    // The places of the tracks that contain the folded text.
    std::vector<qint64> find(const QString &wanted);

private:
    struct Row
    {
        qint64 place = 0;
        // Where its text ends.
        qsizetype end = 0;
    };

    void refresh();

    DatabaseConnection &m_connection;
    std::pair<qint64, qint64> m_loadedVersion;
    QByteArray m_text;
    std::vector<Row> m_rows;
};

// Reads tracks page by page, each as fast as the first.
class MediaTrackLists
{
public:
    explicit MediaTrackLists(DatabaseConnection &connection)
        : m_connection(connection)
        , m_search(connection)
    {
    }

    std::vector<MediaTrack> read(const MediaTrackFilter &filter, MediaTrackSort sort,
        const std::optional<MediaTrack> &after, qint64 limit);

private:
    DatabaseConnection &m_connection;
    MediaTrackSearch m_search;
};

} // namespace Orvane
