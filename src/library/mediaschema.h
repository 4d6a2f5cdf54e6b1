#pragma once

namespace Orvane {

class DatabaseConnection;

// The music index's part of the database. Both run within the transaction that opens it.
void createMediaTables(DatabaseConnection &connection);
// Computes the stored sort keys and folded texts anew.
void renewMediaSortKeys(DatabaseConnection &connection);

} // namespace Orvane
