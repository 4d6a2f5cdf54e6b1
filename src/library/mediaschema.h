#pragma once

namespace Orvane {

class DatabaseConnection;

// The music index's part of the database, created within the transaction that opens it.
void createMediaTables(DatabaseConnection &connection);

} // namespace Orvane
