#pragma once

#include "metadataeditordocument.h"

#include "base/error.h"

#include <QCoreApplication>
#include <QMap>
#include <QSet>

namespace Orvane {

class MetadataEditorWriteError : public ErrorType<MetadataEditorWriteError>
{
    Q_DECLARE_TR_FUNCTIONS(MetadataEditorWriteError)

public:
    using ErrorType::ErrorType;

    static MetadataEditorWriteError readOnlyFormat(const QString &format);
    static MetadataEditorWriteError noDocument();
};

// Brings the editor's values into the FLAC files of an album.
namespace LocalAudioMetadataWriter {

struct Values
{
    MetadataEditorAlbumFields album;
    MetadataEditorTrack track;
};

// The tags by their names, of which an empty one is to go. Tags that the user left as they were known are not
// among them, so that each file keeps its own, but for those in `always`.
QMap<QString, QString> changedTags(
    const Values &wanted, const Values &known, const QSet<QString> &always = {});

struct Change
{
    QString path;
    Values wanted;
    Values known;
    QSet<QString> always;
    // Empty removes the file's: it counts only with the values of an applied release.
    QString musicBrainzReleaseID;
    bool replacesCover = false;
    std::optional<FLACCoverArtwork> cover;
};

// Leaves a file alone that has nothing to change. Throws as FLACTagWriter::update does.
void write(const Change &change);

} // namespace LocalAudioMetadataWriter
} // namespace Orvane
