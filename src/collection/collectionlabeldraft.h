#pragma once

#include "library/labelsetworkflowdraft.h"
#include "library/minidisc.h"

namespace Orvane {

// What the labels of a disc of the collection are to say. The tracks come in any order.
LabelSetWorkflowDraft makeCollectionLabelDraft(
    const MiniDisc &disc, std::vector<MDTrack> tracks, const QByteArray &artwork);

} // namespace Orvane
