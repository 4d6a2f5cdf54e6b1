#pragma once

#include <QLatin1StringView>

// What only the publisher of the program can know. Every address lies under the reserved domain.
namespace Orvane::Publisher {

// Receives the diagnostics reports that users send.
inline constexpr QLatin1StringView supportEmailAddress("support@orvane.example");

// Describes the newest release, which lies beside it.
inline constexpr QLatin1StringView updateManifestAddress(
    "https://updates.orvane.example/software/orvane/downloads/latest.json");

// Names the account that donations go to.
inline constexpr QLatin1StringView donationAddress("spenden@orvane.example");

// Whom the web services that the program asks can write to.
inline constexpr QLatin1StringView webServiceContact("contact@orvane.example");

} // namespace Orvane::Publisher
