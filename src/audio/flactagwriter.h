#pragma once

#include "flacmetadata.h"

#include <QMap>

// Reads and changes the tags of FLAC files. The sound and everything else in a file stay as they are, byte
// for byte.
namespace Orvane::FLACTagWriter {

struct NumberOfTotal
{
    QLatin1StringView number;
    QLatin1StringView total;
};
// Some files have both in one tag: TRACKNUMBER=3/12
inline constexpr NumberOfTotal numbersOfTotals[] {
    { QLatin1StringView("TRACKNUMBER"), QLatin1StringView("TRACKTOTAL") },
    { QLatin1StringView("DISCNUMBER"), QLatin1StringView("DISCTOTAL") },
};

// Values by names in capitals; several of one name stand together: "Ella, Louis". A total
// that stands behind its number is found by its own name as well. Empty for what is no FLAC file.
// Throws a FileError when the file can't be read.
QMap<QString, QString> fields(const QString &path);

// Each field replaces all comments of its name, in whatever case; an empty one removes them.
// With replaceArtwork the given cover, or none, takes the place of all pictures.
// The file is the old or the new one at every moment. Throws a FLACTagError or a FileError.
void update(const QMap<QString, QString> &fields, const std::optional<FLACCoverArtwork> &artwork,
    bool replaceArtwork, const QString &path);

} // namespace Orvane::FLACTagWriter
