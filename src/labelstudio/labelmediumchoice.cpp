/*
 * Turns a wished choice into one that exists, from the top down: the manufacturer decides the
 * media, and the medium decides the labels.
 */
#include "labelmediumchoice.h"

#include <algorithm>

namespace Orvane {

namespace {

template <class Entry>
QString idOrFirst(const std::vector<Entry> &entries, const QString &id)
{
    if (std::ranges::find(entries, id, &Entry::id) != entries.end())
        return id;
    // With entries a and b, a wished c gives a; without entries the id is empty.
    return entries.empty() ? QString() : entries.front().id;
}

} // namespace

LabelMediumChoice validChoice(const LabelMediumChoice &wished, const MiniDiscMediaCatalog &catalog,
    const std::vector<MiniDiscManufacturer> &offered)
{
    LabelMediumChoice choice { .manufacturerID = idOrFirst(offered, wished.manufacturerID) };
    choice.mediumID = idOrFirst(catalog.mediaProfilesFor(choice.manufacturerID), wished.mediumID);
    // Without a medium the label id stays empty.
    if (const MiniDiscMediaProfile *medium = catalog.medium(choice.mediumID))
        choice.labelProfileID = idOrFirst(catalog.labelProfilesFor(*medium), wished.labelProfileID);
    return choice;
}

} // namespace Orvane
