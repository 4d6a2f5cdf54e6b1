#pragma once

#include "metadataeditor/metadataeditordocument.h"

#include <QStringList>

// Where the files of a ripped CD go and what they are called. Creates nothing.
namespace Orvane {

struct RipAlbum
{
    QString title;
    QString artist;
    std::optional<qint64> year;
    bool isCompilation = false;
};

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
RipLayout ripLayout(
    const QString &destination, const RipAlbum &album, const std::optional<MetadataEditorCommit> &commit);

// "07 - Intro.flac", "07 - Intro (1).flac" …: the first of them that is free.
QString ripTrackPath(const QString &targetFolder, int number, const QString &title);

// One valid name, never empty, from any text.
QString sanitizedName(const QString &text);

} // namespace Orvane
