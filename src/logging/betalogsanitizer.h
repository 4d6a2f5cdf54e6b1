#pragma once

#include <QString>

namespace Orvane::BetaLogSanitizer {

// The text without what tells who or where the user is: login name, paths, file addresses, e-mail addresses.
// A path ends at the first blank, so it doesn't replace care about what a line says.
QString sanitize(QString text);

} // namespace Orvane::BetaLogSanitizer
