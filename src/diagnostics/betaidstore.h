#pragma once

#include <QString>

// The random id that stands on the user's diagnostics reports in place of a name. It outlives the diagnostics
// themselves, in a file that only the user can read.
namespace Orvane::BetaIDStore {

QString loadOrCreate();

// Replaces the stored id. One that can't be stored holds for this run.
QString regenerate();

} // namespace Orvane::BetaIDStore
