#pragma once

#include "base/operationprogress.h"

#include <QtQml/qqml.h>

namespace Orvane {

// Lets the screens read the values of modules that know nothing of screens.
struct OperationProgressType
{
    Q_GADGET
    QML_FOREIGN(Orvane::OperationProgress)
    QML_VALUE_TYPE(operationProgress)
};

} // namespace Orvane
