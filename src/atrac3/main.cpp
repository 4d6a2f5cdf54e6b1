// Makes an LP recording's frames from a WAV file, for programs that call an encoder by these arguments.

#include "encoder.h"

#include <cerrno>
#include <clocale>
#include <cstdio>
#include <cstring>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

using namespace Orvane::Atrac3;

namespace {

// The mode stays empty until -e names one, which is how readArguments notices that it is missing.
struct Order
{
    std::optional<Mode> mode;
    std::string input;
    std::string output;
};

// Closes a File when it goes out of scope, also by an exception. A unique_ptr doesn't call this
// for null, so a failed fopen needs no care. The result of fclose is lost here, which is why
// encode closes its output itself.
struct FileCloser
{
    void operator()(std::FILE *file) const { std::fclose(file); }
};
using File = std::unique_ptr<std::FILE, FileCloser>;

// The default reason is taken from errno at the moment of the call, so this must come right after
// the function that failed, before another one can change errno.
std::runtime_error failure(const std::string &path, const char *reason = std::strerror(errno))
{
    return std::runtime_error(path + ": " + reason);
}

Order readArguments(std::span<char *const> arguments)
{
    Order order;
    const auto refuse = [](std::string_view what) {
        throw std::runtime_error("atracdenc -e atrac3|atrac3_lp4 -i WAV -o FRAMES [--container raw] "
                                 "[--bitrate 128] [--nostdout]: "
            + std::string(what));
    };
    for (std::size_t index = 1; index < arguments.size(); ++index) {
        const std::string_view name = arguments[index];
        if (name == "--nostdout")
            continue;
        // Any option but --nostdout takes the next argument as its value, so the index moves on
        // twice for it.
        if (++index == arguments.size())
            refuse(name);
        const std::string_view value = arguments[index];
        if (name == "-i")
            order.input = value;
        else if (name == "-o")
            order.output = value;
        else if (name == "-e" && value == "atrac3")
            order.mode = Mode::Lp2;
        else if (name == "-e" && value == "atrac3_lp4")
            order.mode = Mode::Lp4;
        else if ((name != "--container" || value != "raw") && (name != "--bitrate" || value != "128"))
            refuse(value);
    }
    if (!order.mode || order.input.empty() || order.output.empty())
        refuse("?");
    return order;
}

// Begins with the last byte, which is the highest: the bytes 44 AC 00 00 (hexadecimal) become
// AC44, or 44100.
std::size_t littleEndian(std::span<const unsigned char> bytes)
{
    std::size_t value = 0;
    for (std::size_t index = bytes.size(); index-- > 0;)
        value = value << 8 | bytes[index];
    return value;
}

// Leaves the file at the first sample; returns the length of the samples in bytes.
std::size_t findSamples(std::FILE *file, const std::string &path)
{
    std::array<unsigned char, 16> bytes;
    const auto read = [&](std::size_t count) { return std::fread(bytes.data(), 1, count, file) == count; };
    const auto startsWith = [&](const char *name) { return std::memcmp(bytes.data(), name, 4) == 0; };
    bool isFormatKnown = false;
    bool isWave = read(12) && startsWith("RIFF");
    while (isWave && read(8)) {
        // Must be taken before the format is read, which overwrites the same buffer.
        std::size_t rest = littleEndian(std::span(bytes).subspan(4, 4));
        if (startsWith("data") && isFormatKnown)
            return rest;
        if (startsWith("fmt ") && rest >= 16) {
            const std::span<const unsigned char> format = bytes;
            isFormatKnown = read(16) && littleEndian(format.first(2)) == 1
                && littleEndian(format.subspan(2, 2)) == channelCount
                && littleEndian(format.subspan(4, 4)) == 44100 && littleEndian(format.subspan(14, 2)) == 16;
            // The 16 bytes just read no longer need skipping: of a format block with 18 bytes, 2
            // are left.
            rest -= 16;
        }
        // Blocks are padded to an even length.
        isWave = std::fseek(file, long(rest + rest % 2), SEEK_CUR) == 0;
    }
    throw failure(path, "keine WAV-Datei mit 16 Bit, Stereo und 44,1 kHz");
}

void encode(const Order &order)
{
    const File input(std::fopen(order.input.c_str(), "rb"));
    if (!input)
        throw failure(order.input);
    std::size_t rest = findSamples(input.get(), order.input);
    // Opened only after the input has turned out to be usable, as "wb" empties a file that exists
    // already.
    File output(std::fopen(order.output.c_str(), "wb"));
    if (!output)
        throw failure(order.output);
    const auto write = [&](const std::vector<std::uint8_t> &frames) {
        if (std::fwrite(frames.data(), 1, frames.size(), output.get()) != frames.size())
            throw failure(order.output);
    };

    Encoder encoder(*order.mode);
    // The size is a multiple of 4 bytes, so that no pair of left and right samples is split
    // between two reads.
    std::array<unsigned char, 64 * 1024> bytes;
    std::vector<std::int16_t> samples;
    while (rest > 0) {
        const std::size_t count = std::fread(bytes.data(), 1, std::min(rest, bytes.size()), input.get());
        // The rest of a cut file is music that would be missing.
        if (count != std::min(rest, bytes.size()))
            throw failure(order.input, std::ferror(input.get()) ? std::strerror(errno) : "unvollständig");
        rest -= count;
        samples.clear();
        // Fewer than 4 bytes at the end make no whole pair and are dropped: 10 bytes give two
        // pairs.
        for (std::size_t at = 0; at + 3 < count; at += 2 * channelCount) {
            // The conversion to 16 bits restores the sign: FF FF is read as 65535 and becomes -1.
            for (std::size_t channel = 0; channel < channelCount; ++channel)
                samples.push_back(std::int16_t(littleEndian(std::span(bytes).subspan(at + 2 * channel, 2))));
        }
        write(encoder.encode(samples));
    }
    write(encoder.finish());
    // Buffered frames may reach the disk only now, so closing can still fail and has to be
    // checked. release() gives up ownership first, or the file would be closed a second time.
    if (std::fclose(output.release()) != 0)
        throw failure(order.output);
}

} // namespace

int main(int argc, char **argv)
{
    // The system's own words for an error, in the user's language.
    std::setlocale(LC_ALL, "");
    try {
        encode(readArguments(std::span(argv, std::size_t(argc))));
        return 0;
    } catch (const std::exception &error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
