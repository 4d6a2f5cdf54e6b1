#pragma once

#include <QByteArray>
#include <QString>

#include <array>
#include <optional>
#include <vector>

namespace Orvane {

struct StudioParametricBand
{
    bool isEnabled = false;
    float frequency = 1000;
    float gain = 0;
    float q = 1;

    bool operator==(const StudioParametricBand &) const = default;
};

// The cut-off frequency in Hz.
enum class StudioHighPass { Off = 0, Hz20 = 20, Hz30 = 30, Hz40 = 40, Hz60 = 60, Hz80 = 80 };
enum class StudioLowPass {
    Off = 0,
    KHz20 = 20000,
    KHz18 = 18000,
    KHz16 = 16000,
    KHz14 = 14000,
    KHz12 = 12000
};

// In the order in which the user is offered them.
inline constexpr std::array allStudioHighPasses { StudioHighPass::Off, StudioHighPass::Hz20,
    StudioHighPass::Hz30, StudioHighPass::Hz40, StudioHighPass::Hz60, StudioHighPass::Hz80 };
inline constexpr std::array allStudioLowPasses { StudioLowPass::Off, StudioLowPass::KHz20,
    StudioLowPass::KHz18, StudioLowPass::KHz16, StudioLowPass::KHz14, StudioLowPass::KHz12 };

// "OFF", "80 Hz", "12 kHz"
QString displayName(StudioHighPass highPass);
QString displayName(StudioLowPass lowPass);

enum class StudioDSPPreset { Flat, Reference, Rock, Vocal, Night, User1, User2, User3 };

inline constexpr std::array allStudioDSPPresets { StudioDSPPreset::Flat, StudioDSPPreset::Reference,
    StudioDSPPreset::Rock, StudioDSPPreset::Vocal, StudioDSPPreset::Night, StudioDSPPreset::User1,
    StudioDSPPreset::User2, StudioDSPPreset::User3 };

// "rock", "user1"
QString rawValue(StudioDSPPreset preset);
// "ROCK", "USER 1"
QString displayName(StudioDSPPreset preset);
bool isUserPreset(StudioDSPPreset preset);

// How the deck shapes the sound. Gains are in dB.
struct StudioDSPConfiguration
{
    static constexpr std::array<float, 10> graphicFrequencies { 31, 62, 125, 250, 500, 1000, 2000, 4000, 8000,
        16000 };

    // Off: the sound passes untouched.
    bool isActive = false;
    bool graphicBypassed = false;
    // One for each of the frequencies.
    std::vector<float> graphicGains = std::vector<float>(graphicFrequencies.size());
    // Always four.
    std::vector<StudioParametricBand> parametricBands { { .frequency = 80 }, { .frequency = 400 },
        { .frequency = 2000 }, { .frequency = 8000 } };
    bool toneBypassed = false;
    float bass = 0;
    float mid = 0;
    float treble = 0;
    StudioHighPass highPass = StudioHighPass::Off;
    StudioLowPass lowPass = StudioLowPass::Off;

    // One of the presets that come with the program; absent for the user's.
    static std::optional<StudioDSPConfiguration> factoryPreset(StudioDSPPreset preset);

    // Absent when any value is missing or of a wrong kind.
    static std::optional<StudioDSPConfiguration> fromJson(const QByteArray &document);
    QByteArray toJson() const;

    // Brings every value into its range.
    void sanitize();

    bool operator==(const StudioDSPConfiguration &) const = default;
};

} // namespace Orvane
