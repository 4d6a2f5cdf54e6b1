#pragma once

namespace Orvane {

class DatabaseConnection;

// The collection's part of the database. Both run within the transaction that opens it.
void createMiniDiscTables(DatabaseConnection &connection);
// Computes the stored sort keys and folded texts anew.
void renewMiniDiscSortKeys(DatabaseConnection &connection);

} // namespace Orvane
