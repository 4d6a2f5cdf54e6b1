#pragma once

#include <QLatin1StringView>

// What only the publisher of the program can know. Every address lies under the reserved domain.
namespace Orvane::Publisher {

// Receives the diagnostics reports that users send.
inline constexpr QLatin1StringView supportEmailAddress("support@orvane.example");

} // namespace Orvane::Publisher
