#pragma once

#include <QByteArrayView>
#include <QString>

#include <map>

namespace Orvane {

// The titles that some discs carry.
struct CDText
{
    struct Entry
    {
        // Empty when the disc names none.
        QString title;
        QString performer;

        bool operator==(const Entry &) const = default;
    };

    // By track number; the album's own under 0.
    std::map<int, Entry> entries;

    Entry entry(int track) const;
};

// From packs of 18 bytes. What is damaged is left out.
CDText parseCDText(QByteArrayView packs);

} // namespace Orvane
