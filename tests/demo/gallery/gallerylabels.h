#pragma once

#include "samplelabels.h"

#include "labels/labelartworkitem.h"

#include <QtQmlIntegration>

namespace Orvane {

// Designed labels for the gallery's page.
class GalleryLabels : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(Orvane::LabelCombinedSet set READ set CONSTANT)
    Q_PROPERTY(Orvane::LabelCombinedSet everyKind READ everyKind CONSTANT)

public:
    static LabelCombinedSet set() { return sampleLabelSet(); }
    static LabelCombinedSet everyKind() { return labelWithEveryKind(); }

    // One label of the set, with the line along which it is cut out.
    Q_INVOKABLE static Orvane::LabelCombinedSet label(int place)
    {
        const LabelCombinedSet set = sampleLabelSet();
        return { { set.outputs[size_t(place)] }, set.metadata, true };
    }
};

} // namespace Orvane
