/*
 * Computes twelve short stereo pieces, from single instruments to a whole band, as 16-bit samples.
 * Instruments makes mono sounds, a Stage adds them up at a time and a place between left and
 * right, and finish() scales the mix to integers. Each piece has a new Stage, but all share one
 * Instruments and its random numbers. A sound added to one piece therefore changes the noise in
 * those after it.
 */
#include "excerpts.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <random>
#include <span>

namespace Orvane::Benchmarks {

namespace {

constexpr double sampleRate = 44100;
constexpr double seconds = 6;
constexpr double fullTurn = 2 * std::numbers::pi;

// Eight semitones in a minor key; higher steps go on in the next octaves.
double pitch(int step)
{
    // Step 9 is the third note of the second octave: 3 + 12 = 15 semitones above 110 Hz, about
    // 261.6 Hz. Steps must not be negative, as they index the scale.
    constexpr std::array<int, 7> scale { 0, 2, 3, 5, 7, 8, 10 };
    return 110 * std::pow(2, (scale[std::size_t(step % 7)] + 12 * (step / 7)) / 12.0);
}

// Holds the mix as doubles, so sounds can add up beyond 1 without clipping until finish() scales
// them.
class Stage
{
public:
    // From 0, left, to 1, right
    void add(double time, double pan, std::span<const double> sound)
    {
        // What would sound after the end of the six seconds is cut off. The time must not be
        // negative.
        const auto begin = std::size_t(time * sampleRate);
        for (std::size_t index = 0; index < sound.size() && begin + index < m_left.size(); ++index) {
            // Cosine and sine keep the power the same everywhere: in the middle both are about
            // 0.71, and their squares add up to 1.
            m_left[begin + index] += sound[index] * std::cos(pan * fullTurn / 4);
            m_right[begin + index] += sound[index] * std::sin(pan * fullTurn / 4);
        }
    }

    // Echoes that differ left and right, as a room has them.
    void addRoom(double strength)
    {
        // Delays in samples, from about 35 to 100 ms.
        constexpr std::array<std::array<std::size_t, 4>, 2> delays { { { 1557, 2617, 3491, 4422 },
            { 1617, 2557, 3550, 4371 } } };
        // Taken once before any echo is added; otherwise the echoes of the left side would feed
        // those of the right.
        const std::vector<double> dry = mono();
        for (std::size_t side = 0; side < 2; ++side) {
            std::vector<double> &channel = side == 0 ? m_left : m_right;
            for (const std::size_t delay : delays[side]) {
                std::vector<double> echo(dry.size());
                double damped = 0;
                // Starting at the delay keeps index - delay from going below zero, which would
                // wrap round.
                for (std::size_t index = delay; index < dry.size(); ++index) {
                    // Each echo feeds the next one a delay later, smoothed so that high tones die
                    // first. The factor 0.75 is below 1, so the echoes fade instead of growing.
                    damped = 0.6 * damped + 0.4 * echo[index - delay];
                    echo[index] = dry[index - delay] + 0.75 * damped;
                    channel[index] += strength * echo[index];
                }
            }
        }
    }

    Excerpt finish(const std::string &name, double peak = 0.7) const
    {
        // Not zero, so that silence doesn't lead to a division by zero.
        double highest = 1e-9;
        // One peak for both channels keeps the balance between them. With 0.7 the loudest sample
        // becomes 22937 of 32767.
        for (std::size_t index = 0; index < m_left.size(); ++index)
            highest = std::max({ highest, std::abs(m_left[index]), std::abs(m_right[index]) });
        Excerpt result { .name = name, .samples = {} };
        for (std::size_t index = 0; index < m_left.size(); ++index) {
            // Left and right alternate in the result.
            for (const double sample : { m_left[index], m_right[index] }) {
                const double scaled = std::clamp(sample / highest * peak, -1.0, 1.0);
                result.samples.push_back(std::int16_t(std::lround(scaled * 32767)));
            }
        }
        return result;
    }

private:
    std::vector<double> mono() const
    {
        std::vector<double> sum(m_left.size());
        for (std::size_t index = 0; index < sum.size(); ++index)
            sum[index] = (m_left[index] + m_right[index]) / 2;
        return sum;
    }

    std::vector<double> m_left = std::vector<double>(std::size_t(seconds * sampleRate));
    // Copies m_left and so has to be declared after it.
    std::vector<double> m_right = m_left;
};

class Instruments
{
public:
    // From -1 to 1
    double noise() { return double(m_random()) / double(std::minstd_rand::max()) * 2 - 1; }

    // A string that was plucked: noise that runs round and is damped.
    std::vector<double> plucked(double frequency, double length, double brightness)
    {
        // One turn of the string is one period: 44100 / 110 gives 400 samples. A frequency above
        // the sample rate would leave it empty, and the modulo below would divide by zero.
        std::vector<double> string(std::size_t(sampleRate / frequency));
        for (double &each : string)
            each = noise();
        std::vector<double> sound;
        double last = 0;
        for (std::size_t index = 0; index < std::size_t(length * sampleRate); ++index) {
            // A reference, so the damped value goes back into the string and is what the next turn
            // plays.
            double &current = string[index % string.size()];
            sound.push_back(current);
            // Mixes the sample with the one before it. Less brightness smooths more and takes away
            // high tones sooner; 0.996 makes the whole string fade.
            last = 0.996 * (brightness * current + (1 - brightness) * last);
            current = last;
        }
        return fadeOut(std::move(sound));
    }

    // Partials that fade the sooner the higher they are; stiff ones are out of tune.
    std::vector<double> struck(double frequency, double length, int partials, double stiffness, double decay)
    {
        std::vector<double> sound(std::size_t(length * sampleRate));
        for (int partial = 1; partial <= partials; ++partial) {
            // With a stiffness of 0.4 the second partial lies at 3.2 times the frequency instead
            // of 2; with 3e-4 it stays very nearly at 2.
            const double tone = frequency * partial * std::sqrt(1 + stiffness * partial * partial);
            // Higher partials only lie higher still, so none after this one can fit. The bound
            // stays below half the sample rate, above which tones would fold back as wrong ones.
            if (tone > 18000)
                break;
            const double phase = noise() * 3;
            for (std::size_t index = 0; index < sound.size(); ++index) {
                const double time = double(index) / sampleRate;
                // The sound rises within 2 ms, as a sudden start would click.
                sound[index] += std::sin(fullTurn * tone * time + phase)
                    * std::exp(-time * decay * (1 + 0.3 * partial)) * std::min(1.0, time * 500) / partial;
            }
        }
        return fadeOut(std::move(sound));
    }

    // Noise around a frequency that is gone in no time.
    std::vector<double> click(double frequency, double decaySeconds)
    {
        std::vector<double> sound;
        double position = 0;
        double speed = 0;
        const double pull = std::pow(fullTurn * frequency / sampleRate, 2);
        // After eight decay times the noise is down to about 0.0003 of its start.
        for (double time = 0; time < 8 * decaySeconds; time += 1 / sampleRate) {
            // Noise pushes a weight on a spring: the pull sets the frequency at which it swings,
            // and the last term brakes it.
            speed += noise() * std::exp(-time / decaySeconds) - pull * position - 0.3 * speed;
            position += speed;
            sound.push_back(speed);
        }
        return sound;
    }

    std::vector<double> bowed(double frequency, double length, double detune)
    {
        std::vector<double> sound;
        double phase = noise();
        for (std::size_t index = 0; index < std::size_t(length * sampleRate); ++index) {
            const double time = double(index) / sampleRate;
            // The phase counts turns and is added up step by step, so the vibrato, 5.5 times a
            // second by 0.4 percent, bends the tone without jumps.
            phase += frequency * (1 + detune + 0.004 * std::sin(fullTurn * 5.5 * time)) / sampleRate;
            double wave = 0;
            // Partials with strength 1 / n make a sawtooth; stopping at 15,000 Hz keeps them below
            // half the sample rate. The frequency must be above zero or this wouldn't end.
            for (int partial = 1; partial * frequency < 15000; ++partial)
                wave += std::sin(fullTurn * phase * partial) / partial;
            // Rises and falls within an eighth of a second.
            sound.push_back(wave * std::min({ 1.0, time * 8, (length - time) * 8 }));
        }
        return sound;
    }

    std::vector<double> drum(double length)
    {
        std::vector<double> sound;
        double phase = 0;
        for (double time = 0; time < length; time += 1 / sampleRate) {
            // Falls quickly from 200 Hz towards 50 Hz, which gives the beat its thump.
            phase += (50 + 150 * std::exp(-time * 40)) / sampleRate;
            sound.push_back(3 * std::sin(fullTurn * phase) * std::exp(-time * 9));
        }
        return sound;
    }

    std::vector<double> cymbal(double length, double decay)
    {
        std::vector<double> sound;
        double last = 0;
        for (double time = 0; time < length; time += 1 / sampleRate) {
            const double now = noise();
            // The difference between neighbouring values weakens low tones and leaves a bright
            // hiss.
            sound.push_back((now - last) * std::exp(-time * decay));
            last = now;
        }
        return sound;
    }

private:
    // Brings the last 400 samples, about 9 ms, down to zero, so that a tone cut off at its length
    // doesn't end in a click.
    static std::vector<double> fadeOut(std::vector<double> sound)
    {
        for (std::size_t index = 0; index < std::min<std::size_t>(sound.size(), 400); ++index)
            sound[sound.size() - 1 - index] *= double(index) / 400;
        return sound;
    }

    std::minstd_rand m_random;
};

void playBand(Stage &stage, Instruments &instruments)
{
    // 24 beats of a quarter second fill the six seconds. The bass note changes every four beats,
    // going round three steps an octave below pitch().
    for (int beat = 0; beat < 24; ++beat) {
        const double time = beat * 0.25;
        if (beat % 4 == 0)
            stage.add(time, 0.5, instruments.drum(0.5));
        if (beat % 4 == 2)
            stage.add(time, 0.45, instruments.cymbal(0.3, 18));
        stage.add(time, 0.7, instruments.cymbal(0.1, 60));
        stage.add(time, 0.5, instruments.plucked(pitch(beat / 4 % 3) / 2, 0.4, 0.4));
    }
}

} // namespace

std::vector<Excerpt> makeExcerpts()
{
    std::vector<Excerpt> excerpts;
    Instruments instruments;
    const auto make = [&](const std::string &name, const auto &play) {
        Stage stage;
        play(stage);
        excerpts.push_back(stage.finish(name));
    };
    make("guitar", [&](Stage &stage) {
        for (int note = 0; note < 20; ++note)
            stage.add(note * 0.3, 0.3 + note % 3 * 0.2, instruments.plucked(pitch(note * 5 % 14), 2, 0.7));
        // Comes after the notes, because it makes echoes only of what is on the stage already.
        stage.addRoom(0.05);
    });
    make("harpsichord", [&](Stage &stage) {
        for (int note = 0; note < 48; ++note)
            stage.add(
                note * 0.125, note % 2 * 0.3 + 0.35, instruments.plucked(pitch(note * 3 % 19), 1, 0.95));
    });
    make("piano", [&](Stage &stage) {
        for (int note = 0; note < 24; ++note)
            stage.add(note * 0.25, 0.4 + note % 7 * 0.03,
                instruments.struck(pitch(note * 5 % 20), 2, 24, 3e-4, 1.5));
        stage.addRoom(0.05);
    });
    make("glockenspiel", [&](Stage &stage) {
        // Step 21 is three octaves up, at 880 Hz.
        for (int note = 0; note < 20; ++note)
            stage.add(note * 0.3, 0.6, instruments.struck(pitch(21 + note * 3 % 12), 1.5, 4, 0.4, 2));
    });
    make("castanets", [&](Stage &stage) {
        // The remainder makes the rhythm uneven: the first gaps are 165, 165 and 105 ms.
        for (int hit = 0; hit < 40; ++hit)
            stage.add(
                0.1 + hit * 0.145 + hit % 3 * 0.02, 0.5 + hit % 2 * 0.2, instruments.click(2500, 0.004));
    });
    make("strings", [&](Stage &stage) {
        // The integer division lets three notes start together as a chord, spread from left to
        // right, with a new one every 1.5 seconds.
        for (int note = 0; note < 12; ++note)
            stage.add(
                note / 3 * 1.5, note % 3 * 0.4 + 0.1, instruments.bowed(pitch(note * 2 % 15 + 5), 1.5, 0));
        stage.addRoom(0.1);
    });
    make("dense noise", [&](Stage &stage) {
        // Three noises independent of each other, left, middle and right, so that the channels
        // have only the middle one in common.
        for (const double pan : { 0.0, 0.5, 1.0 }) {
            std::vector<double> sound;
            double low = 0;
            for (double time = 0; time < seconds; time += 1 / sampleRate) {
                low = 0.97 * low + 0.03 * instruments.noise();
                sound.push_back(2 * low + 0.05 * instruments.noise());
            }
            stage.add(0, pan, sound);
        }
    });
    make("applause", [&](Stage &stage) {
        for (int hands = 0; hands < 1500; ++hands) {
            // noise() goes from -1 to 1, so the claps fall anywhere in the six seconds and between
            // 400 and 2000 Hz.
            const double time = (instruments.noise() + 1) * seconds / 2;
            stage.add(time, (instruments.noise() + 1) / 2,
                instruments.click(1200 + 800 * instruments.noise(), 0.005));
        }
    });
    make("wide stereo", [&](Stage &stage) {
        for (int note = 0; note < 8; ++note) {
            const double frequency = pitch(note * 4 % 12 + 3);
            // The same note on both sides, 0.3 percent too high on the left and too low on the
            // right, so the channels keep drifting against each other.
            stage.add(note / 2 * 1.5, 0, instruments.bowed(frequency, 1.5, 0.003));
            stage.add(note / 2 * 1.5, 1, instruments.bowed(frequency, 1.5, -0.003));
        }
    });
    make("duet, left and right", [&](Stage &stage) {
        // The sides have different instruments, notes and starting times, so neither channel helps
        // to predict the other.
        for (int note = 0; note < 20; ++note) {
            stage.add(note * 0.3, 0, instruments.plucked(pitch(note * 5 % 14), 1, 0.6));
            stage.add(note * 0.3 + 0.1, 1, instruments.struck(pitch(7 + note * 4 % 13), 1, 12, 1e-4, 3));
        }
    });
    make("drums and bass", [&](Stage &stage) { playBand(stage, instruments); });
    make("whole band", [&](Stage &stage) {
        playBand(stage, instruments);
        for (int note = 0; note < 12; ++note) {
            stage.add(
                note / 3 * 1.5, 0.2 + note % 3 * 0.3, instruments.bowed(pitch(7 + note * 2 % 9), 1.5, 0));
            stage.add(note * 0.5, 0.8, instruments.plucked(pitch(14 + note * 3 % 7), 1, 0.8));
        }
        stage.addRoom(0.05);
    });
    return excerpts;
}

} // namespace Orvane::Benchmarks
