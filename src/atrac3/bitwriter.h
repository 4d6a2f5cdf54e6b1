#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace Orvane::Atrac3 {

// Bits one after another, the highest of each value first.
class BitWriter
{
public:
    void write(unsigned value, int bits)
    {
        for (int bit = bits - 1; bit >= 0; --bit) {
            if (m_bits % 8 == 0)
                m_bytes.push_back(0);
            m_bytes.back() |= std::uint8_t((value >> bit & 1) << (7 - m_bits % 8));
            ++m_bits;
        }
    }

    const std::vector<std::uint8_t> &bytes() const { return m_bytes; }

private:
    std::vector<std::uint8_t> m_bytes;
    std::size_t m_bits = 0;
};

} // namespace Orvane::Atrac3
