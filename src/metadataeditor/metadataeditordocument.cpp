/*
 * Supplies the rules that belong to the editor's data: the source's display name, which tracks can
 * be written, and how a CD's track is found in a commit.
 */
#include "metadataeditordocument.h"

#include <QCoreApplication>
#include <QFileInfo>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

struct MetadataEditorDocumentTexts
{
    Q_DECLARE_TR_FUNCTIONS(MetadataEditorDocument)
};

} // namespace

QString displayName(MetadataEditorSourceKind kind)
{
    return kind == MetadataEditorSourceKind::AudioCD ? MetadataEditorDocumentTexts::tr("Audio-CD")
                                                     : MetadataEditorDocumentTexts::tr("Musikbibliothek");
}

bool MetadataEditorTrack::isWritable() const
{
    // Without a library record the track is one of a CD.
    return libraryTrackID.isEmpty()
        || QFileInfo(sourcePath).suffix().compare("flac"_L1, Qt::CaseInsensitive) == 0;
}

const MetadataEditorTrack *MetadataEditorCommit::cdTrack(int number) const
{
    const auto found = std::ranges::find(tracks, number, &MetadataEditorTrack::cdTrackNumber);
    // Points into the commit's own list, so it is valid only as long as that list is unchanged.
    return found == tracks.end() ? nullptr : &*found;
}

} // namespace Orvane
