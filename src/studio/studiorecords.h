#pragma once

#include "base/error.h"
#include "library/mediarecords.h"

#include <QCoreApplication>

namespace Orvane {

using StudioAlbum = MediaAlbum;

// A track of the music library together with its file's place.
struct StudioTrack : MediaTrack
{
    QString filePath;

    bool operator==(const StudioTrack &) const = default;
};

// What the player found in the file that it has loaded.
struct StudioSourceAudioInfo
{
    double sampleRate = 0;
    // Absent for lossy formats.
    std::optional<int> bitDepth;
    int channelCount = 0;
    double durationSeconds = 0;

    bool operator==(const StudioSourceAudioInfo &) const = default;
};

enum class StudioPlaybackState { Stopped, Playing, Paused };

// "Gestoppt", "Wiedergabe", "Pause"
QString displayName(StudioPlaybackState state);

class StudioPlaybackError : public ErrorType<StudioPlaybackError>
{
    Q_DECLARE_TR_FUNCTIONS(StudioPlaybackError)

public:
    using ErrorType::ErrorType;

    static StudioPlaybackError fileUnavailable();
};

} // namespace Orvane
