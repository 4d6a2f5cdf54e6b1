#pragma once

#include <QByteArray>
#include <QStringList>

#include <optional>
#include <vector>

namespace Orvane {

// What is to stand on the labels of a disc. Numbers are texts, as they are printed.
struct MiniDiscLabelSetMetadata
{
    QString title;
    QString artist;
    QString year;
    QString notes;
    QString trackCount;
    QString discNumber;
    QString mode;
    QByteArray coverData;
    std::optional<QStringList> trackTitles;
    std::optional<std::vector<double>> trackDurationsSeconds;
    std::optional<QStringList> groups;
    std::optional<QString> sourceReference;

    bool operator==(const MiniDiscLabelSetMetadata &) const = default;
};

// A disc on its way to the labels. The collection, the recorder's screen and the transfer each make one.
struct LabelSetWorkflowDraft
{
    // "collection:" or "netmd:" and an id: the same disc opens the same label set again.
    QString sourceReference;
    QString suggestedName;
    MiniDiscLabelSetMetadata metadata;
    bool savesImmediately = false;

    bool operator==(const LabelSetWorkflowDraft &) const = default;
};

} // namespace Orvane
