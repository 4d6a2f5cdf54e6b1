#pragma once

#include <QString>

#include <optional>

namespace Orvane {

// How many frames a WAV file says it holds. FFmpeg silently takes a cut file's size instead.
std::optional<qint64> declaredWaveFrames(const QString &path, int bytesPerFrame);

} // namespace Orvane
