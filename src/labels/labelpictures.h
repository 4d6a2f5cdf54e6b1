#pragma once

#include "labeldesignelement.h"

#include <QImage>

#include <functional>
#include <optional>

namespace Orvane {

// A picture file's bytes and the box in pixels into which the picture is to fit.
struct LabelPictureRequest
{
    PictureData bytes;
    QSize box;
    // Screens and bitmaps want exactly the pixels that they show, a PDF file no more than the picture has.
    bool mayEnlarge = true;

    bool operator==(const LabelPictureRequest &) const = default;
};

// The decoded picture, a null image for what is none. Decoded pictures are kept for a while, so only the
// first call takes long. From any thread.
QImage labelPicture(const LabelPictureRequest &request);

// The same if it is kept, at once.
std::optional<QImage> keptLabelPicture(const LabelPictureRequest &request);

// The same picture at some other size, to stand in until the wanted one is decoded.
std::optional<QImage> similarLabelPicture(const PictureData &bytes);

// Where a drawing gets its pictures; absent for one that is still to come.
using LabelPictureSource = std::function<std::optional<QImage>(const LabelPictureRequest &request)>;

} // namespace Orvane
