#include "mediaschema.h"

namespace Orvane {

void createMediaTables(DatabaseConnection &) { }

void renewMediaSortKeys(DatabaseConnection &) { }

} // namespace Orvane
