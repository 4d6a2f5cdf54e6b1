#pragma once

#include "base/error.h"

namespace Orvane {

// Why a FLAC file's tags or cover can't be written.
class FLACTagError : public ErrorType<FLACTagError>
{
public:
    using ErrorType::ErrorType;
};

} // namespace Orvane
