#pragma once

#include "flacmetadata.h"

#include <QMap>

// Reads and changes the tags of FLAC files. The sound and everything else in a file stay as they are, byte
// for byte.
namespace Orvane::FLACTagWriter {

// Values by names in capitals; of several with one name the last. Empty for what is no FLAC file.
// Throws a FileError when the file can't be read.
QMap<QString, QString> fields(const QString &path);

// Each field replaces all comments of its name, in whatever case; an empty one removes them.
// With replaceArtwork the given cover, or none, takes the place of all pictures.
// The file is the old or the new one at every moment. Throws a CDRipperError or a FileError.
void update(const QMap<QString, QString> &fields, const std::optional<FLACCoverArtwork> &artwork,
    bool replaceArtwork, const QString &path);

} // namespace Orvane::FLACTagWriter
