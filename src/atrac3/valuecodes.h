#pragma once

#include <array>
#include <cstddef>
#include <cstdint>

// How the format writes the values of a unit: in one of seven tables, which differ in how large a value may
// be.
namespace Orvane::Atrac3 {

constexpr std::size_t tableCount = 8;
// Table 0 means that nothing is coded.
constexpr std::array<int, tableCount> largestValue { 0, 1, 2, 3, 4, 7, 15, 31 };

struct ValueCode
{
    std::uint8_t bits = 0;
    std::uint8_t code = 0;
};

// A range of magnitudes whose codes have the same length.
struct CodeRange
{
    int first;
    int last;
    int bits;
};

template <std::size_t ranges>
constexpr std::array<ValueCode, 63> makeValueCodes(const std::array<CodeRange, ranges> &order)
{
    std::array<ValueCode, 63> codes {};
    unsigned next = 0;
    int bits = 0;
    for (const CodeRange &range : order) {
        next <<= range.bits - bits;
        bits = range.bits;
        for (int value = range.first; value <= range.last; ++value) {
            codes[std::size_t(31 + value)] = { std::uint8_t(bits), std::uint8_t(next++) };
            if (value != 0)
                codes[std::size_t(31 - value)] = { std::uint8_t(bits), std::uint8_t(next++) };
        }
    }
    return codes;
}

// By table and value + 31. Table 1 codes values in pairs.
constexpr std::array<std::array<ValueCode, 63>, tableCount> valueCodes { {
    {},
    {},
    makeValueCodes(std::to_array<CodeRange>({ { 0, 0, 1 }, { 1, 2, 3 } })),
    makeValueCodes(std::to_array<CodeRange>({ { 0, 0, 1 }, { 1, 1, 3 }, { 2, 3, 4 } })),
    makeValueCodes(std::to_array<CodeRange>({ { 0, 0, 1 }, { 1, 1, 3 }, { 2, 2, 4 }, { 3, 4, 5 } })),
    makeValueCodes(std::to_array<CodeRange>(
        { { 0, 0, 2 }, { 1, 1, 3 }, { 2, 3, 4 }, { 7, 7, 4 }, { 4, 4, 5 }, { 5, 6, 6 } })),
    makeValueCodes(std::to_array<CodeRange>(
        { { 0, 0, 3 }, { 1, 3, 4 }, { 15, 15, 4 }, { 4, 6, 5 }, { 7, 10, 6 }, { 11, 14, 7 } })),
    makeValueCodes(std::to_array<CodeRange>(
        { { 0, 0, 3 }, { 31, 31, 4 }, { 1, 5, 5 }, { 6, 13, 6 }, { 14, 20, 7 }, { 21, 30, 8 } })),
} };

// By 3 × (first + 1) + second + 1.
constexpr std::array<ValueCode, 9> pairCodes { { { 5, 31 }, { 4, 13 }, { 5, 30 }, { 3, 5 }, { 1, 0 },
    { 3, 4 }, { 5, 29 }, { 4, 12 }, { 5, 28 } } };

inline ValueCode pairCode(int first, int second) { return pairCodes[std::size_t(3 * first + second + 4)]; }

inline ValueCode valueCode(std::size_t table, int value)
{
    return valueCodes[table][std::size_t(31 + value)];
}

constexpr std::size_t scaleCount = 64;

// By how much values are multiplied, so that the largest one of a table is nearly this. Each is a third of an
// octave above the one before.
constexpr std::array<float, scaleCount> scales = [] {
    constexpr std::array<double, 3> thirds { 1, 1.2599210498948732, 1.5874010519681994 };
    std::array<float, scaleCount> result {};
    double octave = 1.0 / 32;
    for (std::size_t index = 0; index < scaleCount; ++index) {
        result[index] = float(octave * thirds[index % 3]);
        if (index % 3 == 2)
            octave *= 2;
    }
    return result;
}();

inline float stepOf(std::size_t table, std::size_t scale)
{
    return scales[scale] / (float(largestValue[table]) + 0.5F);
}

} // namespace Orvane::Atrac3
