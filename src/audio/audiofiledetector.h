#pragma once

#include <QStringList>

// Which files count as audio files.
namespace Orvane::AudioFileDetector {

// In lower case, without the dot.
const QStringList &supportedExtensions();

bool hasSupportedExtension(const QString &path);

// By the extension, or by the type that the system gives the file for its name. Opens nothing.
bool isSupported(const QString &path);

} // namespace Orvane::AudioFileDetector
