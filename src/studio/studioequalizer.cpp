/*
 * Shapes interleaved stereo samples: a factor first makes room for boosts, then the filters run
 * one after another, each on the output of the one before. setConfiguration() writes only targets.
 * process() cuts the samples into parts and before each lets glide() move the settings a step
 * towards the targets; filters that moved are tuned anew, and their coefficients slide across the
 * part, so changes come without a jump. setSampleRate() rewrites the filters' state with nothing
 * here to guard it, so it must not overlap with process().
 */
#include "studioequalizer.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Orvane {

namespace {

// Places in m_targets and m_filters, which run side by side. The ten graphic bands come first, and
// the parametric ones fill the four places up to bass.
constexpr std::size_t firstParametric = 10;
constexpr std::size_t bass = 14;
constexpr std::size_t mid = 15;
constexpr std::size_t treble = 16;
constexpr std::size_t highPass = 17;
constexpr std::size_t lowPass = 18;

// Settings move on once in so many frames; in between, each frame is a small step on the way.
constexpr std::size_t glideFrames = 64;
// Also the size of the buffer in processPart(), so no part may be longer, one of glideFrames
// included.
constexpr std::size_t longestPart = 256;

// Most of the way within 20 ms.
double towards(double value, double target, double nearEnough)
{
    // Each step covers 15 % of what is left: from 0 towards 6 dB, the first gives 0.9 and the
    // second 1.665. At 44100 Hz, 20 ms hold about 14 steps, after which roughly a tenth is left.
    const double next = value + (target - value) * 0.15;
    // Landing exactly on the target matters, because glide() and the tests for neutral filters
    // compare for equality.
    return std::abs(target - next) <= nearEnough ? target : next;
}

double factorOf(double decibels) { return std::pow(10, decibels / 20); }

} // namespace

StudioEqualizer::StudioEqualizer()
{
    // The kinds have to be set before setSampleRate(), which tunes each filter by its kind. The
    // configuration comes before it too, so that the first tuning jumps straight to valid targets.
    m_filters[bass].kind = Kind::LowShelf;
    m_filters[treble].kind = Kind::HighShelf;
    m_filters[highPass].kind = Kind::HighPass;
    m_filters[lowPass].kind = Kind::LowPass;
    setConfiguration({});
    setSampleRate(44100);
}

float StudioEqualizer::bandwidth(float q)
{
    // NaN fails the comparison and counts as 10.
    const float limited = q < 10 ? std::max(q, 0.3f) : 10;
    const float root = std::sqrt(4 * limited * limited + 1);
    // The width in octaves of a peak with this quality: 1 gives about 1.39 octaves, 10 about 0.14.
    return std::clamp(std::log2((1 + root) / (root - 1)), 0.05f, 5.0f);
}

float StudioEqualizer::headroomGain(const StudioDSPConfiguration &configuration)
{
    if (!configuration.isActive)
        return 0;
    // Starts at 0 so that only boosts count; cuts need no room.
    float graphic = 0;
    if (!configuration.graphicBypassed) {
        for (const float gain : configuration.graphicGains)
            graphic = std::max(graphic, gain);
    }
    float parametric = 0;
    for (const StudioParametricBand &band : configuration.parametricBands) {
        if (band.isEnabled)
            parametric = std::max(parametric, band.gain);
    }
    const float tone = configuration.toneBypassed
        ? 0
        : std::max({ 0.0f, configuration.bass, configuration.mid, configuration.treble });
    // The largest boosts of the three groups are added, as they may meet at one frequency, and the
    // sum is taken off up to 12 dB: 6 graphic, 3 parametric and 5 bass make 14, which gives -12.
    return -std::min(graphic + parametric + tone, 12.0f);
}

void StudioEqualizer::setTarget(std::size_t band, float frequency, float bandwidth, float gain, bool isOn)
{
    Target &target = m_targets[band];
    target.frequency = frequency;
    target.bandwidth = bandwidth;
    // A peak or shelf without gain changes nothing.
    target.gain = isOn ? gain : 0;
    // Only the passes fade by the amount; peaks and shelves fade by their gain.
    target.amount = isOn ? 1 : 0;
}

void StudioEqualizer::setConfiguration(const StudioDSPConfiguration &configuration)
{
    StudioDSPConfiguration wanted = configuration;
    // The loops below index ten gains and four bands, which only a sanitized configuration is sure
    // to have.
    wanted.sanitize();
    const bool isActive = wanted.isActive;
    for (std::size_t band = 0; band < firstParametric; ++band) {
        setTarget(band, StudioDSPConfiguration::graphicFrequencies[band], 1, wanted.graphicGains[band],
            isActive && !wanted.graphicBypassed);
    }
    for (std::size_t band = firstParametric; band < bass; ++band) {
        const StudioParametricBand &parametric = wanted.parametricBands[band - firstParametric];
        setTarget(band, parametric.frequency, bandwidth(parametric.q), parametric.gain,
            isActive && parametric.isEnabled);
    }
    const bool hasTone = isActive && !wanted.toneBypassed;
    // The shelves ignore the bandwidth given here, as do the passes below; their slope is fixed in
    // tune().
    setTarget(bass, 120, 1, wanted.bass, hasTone);
    setTarget(mid, 1000, 2, wanted.mid, hasTone);
    setTarget(treble, 8000, 1, wanted.treble, hasTone);
    // One that is off keeps its frequency while it fades.
    const auto setPass = [&](std::size_t band, int frequency) {
        const float heard = frequency > 0 ? float(frequency) : m_targets[band].frequency.load();
        setTarget(band, heard, 1, 0, isActive && frequency > 0);
    };
    setPass(highPass, int(wanted.highPass));
    setPass(lowPass, int(wanted.lowPass));
    m_targetHeadroom = headroomGain(wanted);
}

void StudioEqualizer::setSampleRate(int sampleRate)
{
    m_sampleRate = sampleRate;
    // What the filters remember belongs to the sound before and would ring into the new one.
    for (Filter &filter : m_filters)
        filter.first = filter.second = Frame {};
    glide(true);
    // Makes the first part start on the new coefficients instead of sliding there from those of
    // the former rate.
    for (Filter &filter : m_filters)
        filter.heard = filter.tuned;
    m_factor = factorOf(m_headroom);
}

// False when everything stands where it should.
bool StudioEqualizer::glide(bool atOnce)
{
    bool hasMoved = false;
    for (std::size_t band = 0; band < bandCount; ++band) {
        const Setting target = m_targets[band].setting();
        Setting &setting = m_filters[band].setting;
        // At once, even a filter already on its target is tuned, because its coefficients depend
        // on the sample rate.
        if (setting == target && !atOnce)
            continue;
        hasMoved = true;
        setting = atOnce
            ? target
            : Setting { towards(setting.frequency, target.frequency, target.frequency * 0.001),
                  towards(setting.bandwidth, target.bandwidth, 0.001),
                  towards(setting.gain, target.gain, 0.01), towards(setting.amount, target.amount, 0.001) };
        m_filters[band].tune(m_sampleRate);
    }
    const double headroom = m_targetHeadroom;
    // Compared before the move, so the step that reaches the target still counts as one.
    hasMoved = hasMoved || m_headroom != headroom;
    m_headroom = atOnce ? headroom : towards(m_headroom, headroom, 0.01);
    return hasMoved;
}

// The usual filters of second order: peaks by their bandwidth, shelves with the steepest slope that doesn't
// overshoot, 12 dB per octave for the passes.
void StudioEqualizer::Filter::tune(double sampleRate)
{
    const bool isPass = kind == Kind::HighPass || kind == Kind::LowPass;
    // From half the sample rate on it would be unstable.
    isNeutral = setting.frequency >= sampleRate / 2 || (isPass ? setting.amount == 0 : setting.gain == 0);
    if (isNeutral) {
        // A filter that comes back later starts without remnants of older sound.
        first = second = Frame {};
        tuned = heard = Coefficients {};
        return;
    }
    const double angle = 2 * std::numbers::pi * setting.frequency / sampleRate;
    const double sine = std::sin(angle);
    const double cosine = std::cos(angle);
    // The square root of the amplitude factor, about 2 for 12 dB. A peak raises its numerator and
    // lowers its denominator by it, which together give the whole gain at the centre.
    const double strength = std::pow(10, setting.gain / 40);
    // Corresponds to a quality of 1/√2, at which a pass has no hump at its cut-off.
    const double slope = sine / std::numbers::sqrt2;
    // These are references, so the cases write straight into tuned; a0 stays local and is divided
    // out at the end.
    auto &[b0, b1, b2, a1, a2] = tuned;
    // The passes keep these values, and a peak keeps a1; the other cases overwrite what they need.
    double a0 = 1 + slope;
    a1 = -2 * cosine;
    a2 = 1 - slope;
    switch (kind) {
    case Kind::Peak: {
        // Without a limit it becomes endless towards half the sample rate.
        const double width
            = std::min(1e5, sine * std::sinh(std::numbers::ln2 / 2 * setting.bandwidth * angle / sine));
        a0 = 1 + width / strength;
        a2 = 1 - width / strength;
        b0 = 1 + width * strength;
        b1 = a1;
        b2 = 1 - width * strength;
        break;
    }
    case Kind::LowShelf:
    case Kind::HighShelf: {
        // A high shelf is a low one with its frequencies turned round.
        const double side = kind == Kind::LowShelf ? 1 : -1;
        // The turned cosine, with the sign changed in a1 and b1, lets one set of formulas serve
        // both shelves.
        const double turned = side * cosine;
        const double root = 2 * std::sqrt(strength) * slope;
        const double more = strength + 1;
        const double less = strength - 1;
        a0 = more + less * turned + root;
        a1 = side * -2 * (less + more * turned);
        a2 = more + less * turned - root;
        b0 = strength * (more - less * turned + root);
        b1 = side * 2 * strength * (less - more * turned);
        b2 = strength * (more - less * turned - root);
        break;
    }
    case Kind::HighPass:
    case Kind::LowPass: {
        const double side = kind == Kind::LowPass ? 1 : -1;
        const double passed = (1 - side * cosine) / 2;
        // Mixed with the sound as it came.
        const auto mixed = [this](double filtered, double untouched) {
            return untouched + setting.amount * (filtered - untouched);
        };
        // With the denominator's own coefficients as numerator the filter would pass the sound
        // unchanged, so an amount of 0.5 lies halfway between that and the full filter. The
        // denominator isn't touched by the fade.
        b0 = mixed(passed, a0);
        b1 = mixed(side * 2 * passed, a1);
        b2 = mixed(passed, a2);
        break;
    }
    }
    for (double *coefficient : { &b0, &b1, &b2, &a1, &a2 })
        *coefficient /= a0;
}

void StudioEqualizer::Filter::process(std::span<Frame> frames)
{
    if (isNeutral)
        return;
    // The frames must not be empty. Each coefficient moves by an equal share per frame and arrives
    // at tuned with the last one.
    const double part = 1 / double(frames.size());
    const Coefficients step { (tuned.b0 - heard.b0) * part, (tuned.b1 - heard.b1) * part,
        (tuned.b2 - heard.b2) * part, (tuned.a1 - heard.a1) * part, (tuned.a2 - heard.a2) * part };
    auto [b0, b1, b2, a1, a2] = heard;
    // Set to the exact values, so that rounding in the added steps doesn't build up from part to
    // part; the loop works on its own copies.
    heard = tuned;
    Frame one = first;
    Frame two = second;
    for (Frame &frame : frames) {
        b0 += step.b0;
        b1 += step.b1;
        b2 += step.b2;
        a1 += step.a1;
        a2 += step.a2;
        const Frame input = frame;
        const Frame output = b0 * input + one;
        // Has to come before the next line, as it needs the old value of two. Each frame holds
        // both channels, so one pass filters left and right.
        one = b1 * input - a1 * output + two;
        two = b2 * input - a2 * output;
        frame = output;
    }
    // What dies away would end in numbers so small that processors take a hundred times as long.
    const auto settled = [](Frame state) {
        for (int channel = 0; channel < 2; ++channel) {
            if (std::abs(state[channel]) < 1e-30)
                state[channel] = 0;
        }
        return state;
    };
    first = settled(one);
    second = settled(two);
}

void StudioEqualizer::process(std::span<float> samples)
{
    while (!samples.empty()) {
        // Parts are 64 frames while something moves and 256 at rest, doubled for two samples per
        // frame. Since glide() runs once per part, a short remainder at the end of a buffer also
        // uses up a whole step. The samples must be whole pairs of left and right.
        const std::size_t length = 2 * (glide() ? glideFrames : longestPart);
        const std::span<float> part = samples.first(std::min(length, samples.size()));
        processPart(part);
        samples = samples.subspan(part.size());
    }
}

void StudioEqualizer::processPart(std::span<float> samples)
{
    // The factor is tested besides the headroom because it lags behind: when the headroom reaches
    // 0, this part still has to slide the factor up to 1. Once all is neutral, the samples are
    // left exactly as they came.
    const bool isNeutral = m_headroom == 0 && m_factor == 1
        && std::ranges::all_of(m_filters, [](const Filter &filter) { return filter.isNeutral; });
    if (isNeutral)
        return;
    std::array<Frame, longestPart> frames;
    const std::span<Frame> part = std::span(frames).first(samples.size() / 2);
    const double factor = factorOf(m_headroom);
    const double step = (factor - m_factor) / double(part.size());
    for (std::size_t frame = 0; frame < part.size(); ++frame) {
        m_factor += step;
        part[frame] = Frame { samples[2 * frame], samples[2 * frame + 1] } * m_factor;
    }
    // Removes the rounding of the added steps; without it the test for exactly 1 above might never
    // hold.
    m_factor = factor;
    for (Filter &filter : m_filters)
        filter.process(part);
    for (std::size_t frame = 0; frame < part.size(); ++frame) {
        samples[2 * frame] = float(part[frame][0]);
        samples[2 * frame + 1] = float(part[frame][1]);
    }
}

} // namespace Orvane
