#pragma once

#include "base/operationprogress.h"
#include "transfermodels.h"

#include <QtQml/qqmlregistration.h>

namespace Orvane {

// How far the transfer list or its recording is. "fraction" counts the recording's playing time and is negative
// while there is none; "itemFraction" is that of the track being recorded.
struct TransferProgress : Orvane::OperationProgress
{
    Q_GADGET
    QML_VALUE_TYPE(transferProgress)

public:
    TransferProgress() = default;
    TransferProgress(TransferWorkflowStage stage, const QString &text)
        : stage(stage)
    {
        this->text = text;
    }

    TransferWorkflowStage stage = TransferWorkflowStage::Idle;

    bool operator==(const TransferProgress &) const = default;
};

} // namespace Orvane
