#pragma once

#include <QString>

namespace Orvane {

// How screens call a format: "FLAC", "MP3", "AAC" …
QString audioFormatName(const QString &codec, const QString &fileName);

} // namespace Orvane
