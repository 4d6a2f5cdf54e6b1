#pragma once

#include <QString>

#include <optional>
#include <stop_token>

namespace Orvane {

struct AudioValidationResult
{
    // At 44.1 kHz.
    qint64 decodedFrames = 0;
    // At the file's own rate.
    qint64 sourceFramesRead = 0;
    // What the file declares; absent when it names no length.
    std::optional<qint64> expectedSourceFrames;
};

// Decodes the whole file and keeps nothing. Blocks; throws an AudioError for a file that is damaged or ends
// too early, and Cancelled.
AudioValidationResult validateFileToEnd(const QString &path, const std::stop_token &stop);

} // namespace Orvane
