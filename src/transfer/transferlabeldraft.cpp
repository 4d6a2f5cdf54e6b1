/*
 * Fills a label draft from the recorded tracks, then lets the album context, if there is one,
 * replace what the files say. A disc title that isn't blank outranks the context's title, and a
 * draft without either is named "MiniDisc".
 */
#include "transferlabeldraft.h"

#include "base/newid.h"

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Tracks without an artist don't count: "A", "" and "A" give "A", while "A" and "B" give nothing.
QString commonArtist(const QList<TransferTrack> &tracks)
{
    QString common;
    for (const TransferTrack &track : tracks) {
        if (track.artist.isEmpty())
            continue;
        if (!common.isEmpty() && track.artist != common)
            return {};
        common = track.artist;
    }
    return common;
}

} // namespace

LabelSetWorkflowDraft makeTransferLabelDraft(const QList<TransferTrack> &tracks, const QStringList &titles,
    const QString &discTitle, TransferTargetMode mode, const std::optional<TransferLabelContext> &context)
{
    const QString title = discTitle.trimmed();
    LabelSetWorkflowDraft draft;
    draft.sourceReference = u"transfer:"_s + newID();
    draft.savesImmediately = true;
    MiniDiscLabelSetMetadata &metadata = draft.metadata;
    metadata.title = title;
    metadata.artist = commonArtist(tracks);
    if (context) {
        if (title.isEmpty())
            metadata.title = context->title;
        // Unlike the title, the artist is replaced even if the context's is empty.
        metadata.artist = context->artist;
        metadata.year = context->year;
        metadata.discNumber = context->discNumber;
        metadata.coverData = context->artworkData;
    }
    metadata.trackCount = QString::number(tracks.size());
    metadata.mode = shortName(mode);
    metadata.trackTitles = titles;
    metadata.sourceReference = draft.sourceReference;
    draft.suggestedName = metadata.title.isEmpty() ? u"MiniDisc"_s : metadata.title;
    return draft;
}

} // namespace Orvane
