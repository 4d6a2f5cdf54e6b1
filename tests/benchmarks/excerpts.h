#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Orvane::Benchmarks {

struct Excerpt
{
    std::string name;
    // Left and right in turn, at 44.1 kHz
    std::vector<std::int16_t> samples;
};

// A few seconds each of very different music, made by calculation; the same at every call.
std::vector<Excerpt> makeExcerpts();

} // namespace Orvane::Benchmarks
