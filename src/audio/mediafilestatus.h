#pragma once

#include "mediatrackmetadata.h"

namespace Orvane {

struct MediaFileStatus
{
    bool isRegularFile = false;
    // The one place where signatures are made.
    MediaFileSignature signature;
};

enum class SymbolicLinks { Follow, Keep };

// Throws an AudioError that says why the file can't be looked at.
MediaFileStatus mediaFileStatus(const QString &path, SymbolicLinks links = SymbolicLinks::Follow);

} // namespace Orvane
