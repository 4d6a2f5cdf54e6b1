#pragma once

#include "disctitles.h"

#include <QStringList>

// Where the files of a ripped CD go and what they are called. Creates nothing.
namespace Orvane {

// The signs that names may have on the disk they are for. Many know only those of other systems.
enum class NameSigns { Any, Common };

struct RipLayout
{
    // Destination/Artist/Artist - Title (Year)
    QString albumFolder;
    // For the files: the album's folder, or "CD1" in it when there are several discs.
    QString targetFolder;
    // Two lines for the log.
    QStringList summary;
};

// The commit tells which of how many discs it is.
RipLayout ripLayout(const QString &destination, const RipAlbum &album,
    const std::optional<MetadataEditorCommit> &commit, NameSigns signs = NameSigns::Any);

// "07 - Intro.flac", "07 - Intro (1).flac" …: the first of them that is free.
QString ripTrackPath(
    const QString &targetFolder, int number, const QString &title, NameSigns signs = NameSigns::Any);

// One valid name, never empty, from any text.
QString sanitizedName(const QString &text, NameSigns signs = NameSigns::Any);

// Tries it.
NameSigns signsFor(const QString &folder);

} // namespace Orvane
