#pragma once

#include "transfermodels.h"

#include <stop_token>

// The program that makes the frames of LP2 and LP4 recordings.
namespace Orvane::AtracEncoder {

// Throws when the program is missing.
void requireProgram(TransferTargetMode mode);

// Reads a 16-bit stereo WAV file at 44.1 kHz and writes the bare frames. Blocks; a stop ends the program.
void run(const QString &input, const QString &output, TransferTargetMode mode, const std::stop_token &stop);

// The frames must fill the file exactly.
int frameSize(TransferTargetMode mode);

} // namespace Orvane::AtracEncoder
