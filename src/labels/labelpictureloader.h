#pragma once

#include "labelpictures.h"

#include <QObject>

#include <vector>

namespace Orvane {

// The pictures of a label on the screen. Painting never waits for one: it goes without, or with another size
// of it, until the wanted ones are decoded on a worker. Then everything is to be painted again.
class LabelPictureLoader : public QObject
{
    Q_OBJECT

public:
    using QObject::QObject;

    // For painting, also while the main thread waits for the one that paints.
    std::optional<QImage> picture(const LabelPictureRequest &request);

signals:
    void loaded();

private:
    void load();

    std::vector<LabelPictureRequest> m_missing;
    // What was decoded last. If it can't even be kept until it is painted, painting has to wait.
    std::vector<LabelPictureRequest> m_decoded;
    bool m_isLoading = false;
};

} // namespace Orvane
