/*
 * Decodes a file block by block until an empty block comes, counting frames and checking for a
 * stop after each block.
 */
#include "audiovalidation.h"

#include "audiodecoder.h"

namespace Orvane {

AudioValidationResult validateFileToEnd(const QString &path, const std::stop_token &stop)
{
    AudioDecoder decoder(path, 44'100);
    AudioValidationResult result;
    for (auto block = decoder.read(); !block.empty(); block = decoder.read()) {
        throwIfStopped(stop);
        // Two samples make a frame: 4096 values add 2048.
        result.decodedFrames += qint64(block.size() / 2);
    }
    result.sourceFramesRead = decoder.sourceFramesRead();
    result.expectedSourceFrames = decoder.expectedSourceFrames();
    return result;
}

} // namespace Orvane
