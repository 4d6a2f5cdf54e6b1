#pragma once

#include "library/labelsetworkflowdraft.h"
#include "transferselection.h"

namespace Orvane {

// What the labels of a disc that was just recorded are to say. The titles are those on the disc; the context,
// where there is one, knows the album better than the files do.
LabelSetWorkflowDraft makeTransferLabelDraft(const QList<TransferTrack> &tracks, const QStringList &titles,
    const QString &discTitle, TransferTargetMode mode, const std::optional<TransferLabelContext> &context);

} // namespace Orvane
