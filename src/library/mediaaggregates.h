#pragma once

#include <QString>

namespace Orvane {

class DatabaseConnection;

// What the index derives from its tracks. Both run within their caller's transaction, together with the
// change that makes them necessary.

// A folder that holds one album title by several artists, and names no album artist, becomes a compilation;
// it stays one only as long as that is so.
void markInferredCompilations(DatabaseConnection &connection, const QString &sourceID);

// Makes all albums and artists anew.
void rebuildAggregates(DatabaseConnection &connection);

} // namespace Orvane
