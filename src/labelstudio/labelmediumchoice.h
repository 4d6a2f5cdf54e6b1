#pragma once

#include "labels/minidiscmediacatalog.h"

namespace Orvane {

// Which medium is designed for, and which of its labels is edited. An id is empty where nothing can be
// chosen.
struct LabelMediumChoice
{
    QString manufacturerID;
    QString mediumID;
    QString labelProfileID;

    bool operator==(const LabelMediumChoice &) const = default;
};

// The wished choice as far as it exists, else the first possibility of each kind.
LabelMediumChoice validChoice(const LabelMediumChoice &wished, const MiniDiscMediaCatalog &catalog,
    const std::vector<MiniDiscManufacturer> &offered);

} // namespace Orvane
