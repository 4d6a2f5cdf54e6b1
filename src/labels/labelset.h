#pragma once

#include "labeldesignelement.h"

#include "library/labelsetworkflowdraft.h"

namespace Orvane {

// What a bound text shows of the disc's data: the binding's placeholder when the field is empty.
QString boundText(const MiniDiscLabelSetMetadata &metadata, LabelDataBinding binding);

// A saved design of one label.
struct LabelTemplate
{
    QString id;
    QString name;
    QString profileID;
    // Seconds since 2001 began in UTC, as stored: a calendar's milliseconds would not give the same number
    // back.
    double createdAt = 0;
    LabelDesignElements elements;
    // Not true: the boxes of spine labels may be stored upright (see orientedElements).
    std::optional<bool> usesOrientedCoordinates;

    bool operator==(const LabelTemplate &) const = default;
};

// One label's design within a saved set.
struct MiniDiscLabelSetLayout
{
    MiniDiscLabelComponent component = MiniDiscLabelComponent::Disc;
    QString profileID;
    // Stands in for a profile that the media no longer offer.
    std::optional<MiniDiscLabelProfile> profileSnapshot;
    LabelDesignElements elements;
    std::optional<bool> usesOrientedCoordinates;

    bool operator==(const MiniDiscLabelSetLayout &) const = default;
};

// All labels of a disc and its case, as saved.
struct MiniDiscLabelSetProject
{
    QString id;
    QString name;
    QString mediaProfileID;
    MiniDiscLabelSetMetadata metadata;
    std::vector<MiniDiscLabelSetLayout> layouts;
    bool printCropMarks = false;
    double createdAt = 0;

    bool operator==(const MiniDiscLabelSetProject &) const = default;
};

// One label of a set, ready to be drawn, printed or exported. Without elements it is left out there.
struct MiniDiscLabelSetOutput
{
    MiniDiscLabelComponent component = MiniDiscLabelComponent::Disc;
    MiniDiscLabelProfile profile;
    LabelDesignElements elements;

    bool operator==(const MiniDiscLabelSetOutput &) const = default;
};

} // namespace Orvane
