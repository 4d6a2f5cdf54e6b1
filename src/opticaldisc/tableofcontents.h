#pragma once

#include "audio/audiocd.h"

#include <QByteArrayView>

namespace Orvane {

// From the drive's reply to READ TOC with format 2, which lists all sessions.
// Throws a NativeCDSectorReaderError when it tells of no disc that could be read.
DiscTableOfContents parseTableOfContents(QByteArrayView reply);

} // namespace Orvane
