#pragma once

#include "base/error.h"

namespace Orvane {

// What the libraries underneath say of a file, and what the decoder finds wrong with it.
class AudioError : public ErrorType<AudioError>
{
public:
    using ErrorType::ErrorType;

    // A code of FFmpeg's.
    static AudioError fromCode(int code);
};

} // namespace Orvane
