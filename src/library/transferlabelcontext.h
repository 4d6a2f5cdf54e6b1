#pragma once

#include <QByteArray>
#include <QString>

namespace Orvane {

// What a selection knows of its album, for the labels made after the transfer. Numbers are texts, as printed.
struct TransferLabelContext
{
    QString title;
    QString artist;
    QString year;
    QString discNumber;
    QByteArray artworkData;

    bool operator==(const TransferLabelContext &) const = default;
};

} // namespace Orvane
