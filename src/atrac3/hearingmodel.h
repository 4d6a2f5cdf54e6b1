#pragma once

#include "format.h"

#include <kissfft/kissfft.hh>

#include <span>
#include <vector>

namespace Orvane::Atrac3 {

// How much coding noise in one frame of a channel disturbs a listener.
struct Hearing
{
    // A frame's playing time, and its lines, in steps that the ear tells apart when sounds begin and end
    static constexpr std::size_t momentCount = 16;
    static constexpr std::array<std::size_t, 22> groupStarts { 0, 8, 16, 24, 32, 40, 48, 64, 80, 96, 120, 144,
        176, 216, 256, 320, 416, 512, 640, 768, 896, 1024 };
    static constexpr std::size_t groupCount = groupStarts.size() - 1;

    // For a steady sound, by line: the square of an error times its weight is 1 where it begins to be heard.
    std::array<float, frameSamples> weights {};
    // How much noise each group hides at each moment, compared with its other moments
    std::array<std::array<float, momentCount>, groupCount> masks {};
};

// Models the ear after ITU-R BS.1387.
class HearingModel
{
public:
    HearingModel();

    Hearing hear(std::span<const float, 2 * frameSamples> samples) const;

private:
    // A range of lines that the ear hears as one.
    struct Band
    {
        std::size_t begin;
        std::size_t end;
        float frequency;
        // Power of what the ear hears in silence
        float quiet;
        // How far noise must lie below the sound around it
        float offset;
    };

    void weighLines(std::span<const float, 2 * frameSamples> samples, Hearing &hearing) const;
    void findMasks(std::span<const float, 2 * frameSamples> samples, Hearing &hearing) const;
    void addMirroredParts(Hearing &hearing) const;

    kissfft<double> m_fft { frameSamples, false };
    kissfft<double> m_shortFft { 2 * frameSamples / Hearing::momentCount, false };
    std::array<double, 2 * frameSamples> m_window;
    // Of the outer ear, for power
    std::array<float, frameSamples> m_sensitivity;
    std::array<float, Hearing::groupCount> m_quietMasks;
    std::vector<Band> m_bands;
    // By edge between two bands of the filter, and distance from it
    std::array<std::array<float, bandSamples / 2>, bandCount - 1> m_ownParts;
};

} // namespace Orvane::Atrac3
