/*
 * Chooses the metadata field that a bound text shows, and falls back on the binding's placeholder
 * when it is empty.
 */
#include "labelset.h"

namespace Orvane {

namespace {

const QString &field(const MiniDiscLabelSetMetadata &metadata, LabelDataBinding binding)
{
    switch (binding) {
    case LabelDataBinding::DiscTitle:
    // A disc's title and its album are the same field.
    case LabelDataBinding::Album:
        return metadata.title;
    case LabelDataBinding::Artist:
        return metadata.artist;
    case LabelDataBinding::TrackCount:
        return metadata.trackCount;
    case LabelDataBinding::Year:
        return metadata.year;
    case LabelDataBinding::Mode:
        return metadata.mode;
    case LabelDataBinding::DiscNumber:
        return metadata.discNumber;
    }
    // The switch has no default, so compilers can warn about a binding without a case. Reaching
    // this point is undefined behaviour.
    Q_UNREACHABLE();
}

} // namespace

QString boundText(const MiniDiscLabelSetMetadata &metadata, LabelDataBinding binding)
{
    const QString &text = field(metadata, binding);
    return text.isEmpty() ? placeholder(binding) : text;
}

} // namespace Orvane
