/*
 * Holds the catalogue of makers, media and labels, and answers questions about it by id. The
 * built-in catalogue is read once from the program's resources; including() lays the user's labels
 * and media over a copy of it, so the built-in one stays as it was. The lookups then follow the
 * ids from maker to media and from medium to labels in whichever of the two they are called on.
 */
#include "minidiscmediacatalog.h"

#include "labelfields.h"

#include "base/files.h"
#include "base/outcome.h"
#include "base/textorder.h"
#include "logging/logging.h"

#include <QJsonDocument>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Returns a pointer into the vector. It is valid until the vector changes or its catalogue goes,
// so don't keep one from a temporary catalogue.
template <class Entry>
const Entry *entryWithID(const std::vector<Entry> &entries, const QString &id)
{
    const auto found = std::ranges::find(entries, id, &Entry::id);
    return found == entries.end() ? nullptr : &*found;
}

QStringList ids(const std::vector<MiniDiscLabelProfile> &profiles)
{
    QStringList ids;
    for (const MiniDiscLabelProfile &profile : profiles)
        ids << profile.id;
    return ids;
}

MiniDiscMediaCatalog readCatalog()
{
    constexpr qint64 largestCatalog = 10'000'000;
    // Whatever is thrown while reading ends up in the result. It is logged, and the program goes
    // on with an empty catalogue.
    const auto read = attempt([] {
        const QByteArray bytes
            = readWhole(u":/qt/qml/Orvane/Labels/MiniDiscMediaCatalog.json"_s, largestCatalog);
        return readRecord<MiniDiscMediaCatalog>(QJsonDocument::fromJson(bytes).object());
    });
    if (!read.value) {
        logError(AppLogger::printing(), { BetaLogCategory::Printer, BetaLogCategory::Errors },
            u"MiniDisc-Medienkatalog konnte nicht geladen werden: "_s + read.failure());
    }
    return read.value.value_or(MiniDiscMediaCatalog());
}

} // namespace

QString UserMiniDiscTemplate::manufacturerID() const
{
    const QList<uint> characters = TextOrder::withoutCaseAndAccents(manufacturer).toLower().toUcs4();
    QString words;
    // Whatever is neither letter nor digit becomes a hyphen, and the split below drops the empty
    // parts between them: "Acme & Sons" gives "acme---sons", then "user-acme-sons".
    for (const char32_t character : characters)
        words += QChar::isLetterOrNumber(character) ? QString::fromUcs4(&character, 1) : u"-"_s;
    return userManufacturerPrefix + words.split(u'-', Qt::SkipEmptyParts).join(u'-');
}

const MiniDiscMediaCatalog &MiniDiscMediaCatalog::bundled()
{
    // Made at the first call and kept until the program ends, so a failed reading is not tried
    // again.
    static const MiniDiscMediaCatalog catalog = readCatalog();
    return catalog;
}

MiniDiscMediaCatalog MiniDiscMediaCatalog::including(const std::vector<UserMiniDiscTemplate> &templates,
    const std::vector<StandardMiniDiscTemplateOverride> &overrides) const
{
    MiniDiscMediaCatalog merged = *this;
    const auto addProfiles = [&merged](const std::vector<MiniDiscLabelProfile> &profiles) {
        merged.labelProfiles.insert(merged.labelProfiles.end(), profiles.begin(), profiles.end());
    };

    // The overrides come before the user's media are added, so they are matched against the media
    // of this catalogue alone. One for an unknown medium is passed over.
    for (const StandardMiniDiscTemplateOverride &change : overrides) {
        const auto medium
            = std::ranges::find(merged.mediaProfiles, change.mediaProfileID, &MiniDiscMediaProfile::id);
        if (medium == merged.mediaProfiles.end())
            continue;
        addProfiles(change.labelProfiles);
        // The medium now refers to the user's labels instead of its former ones. Those stay in
        // labelProfiles, where other media may refer to them.
        medium->labelProfileIDs = ids(change.labelProfiles);
    }

    for (const UserMiniDiscTemplate &entry : templates) {
        const QString manufacturerID = entry.manufacturerID();
        // Templates whose makers share an id come under one maker, which keeps the spelling of the
        // first.
        if (!merged.manufacturer(manufacturerID))
            merged.manufacturers.push_back({ manufacturerID, entry.manufacturer });
        addProfiles(entry.labelProfiles);
        merged.mediaProfiles.push_back({
            .id = u"user-media-"_s + entry.id.toLower(),
            .manufacturerID = manufacturerID,
            .series = entry.name,
            .labelProfileIDs = ids(entry.labelProfiles),
            .generation = QCoreApplication::translate("Labels", "Eigene Vorlage"),
        });
    }

    // Mixes the user's makers in with the others by name. Media need no sorting here, as
    // mediaProfilesFor() does it.
    std::ranges::stable_sort(merged.manufacturers, TextOrder::isLess, &MiniDiscManufacturer::name);
    return merged;
}

std::vector<MiniDiscMediaProfile> MiniDiscMediaCatalog::mediaProfilesFor(const QString &manufacturerID) const
{
    std::vector<MiniDiscMediaProfile> media;
    std::ranges::copy_if(mediaProfiles, std::back_inserter(media),
        [&](const MiniDiscMediaProfile &medium) { return medium.manufacturerID == manufacturerID; });
    std::ranges::stable_sort(media, TextOrder::isLess, &MiniDiscMediaProfile::series);
    return media;
}

std::vector<MiniDiscLabelProfile> MiniDiscMediaCatalog::labelProfilesFor(
    const MiniDiscMediaProfile &medium) const
{
    std::vector<MiniDiscLabelProfile> profiles;
    // Follows the medium's list of ids, not the order of the catalogue's labels.
    for (const QString &id : medium.labelProfileIDs) {
        if (const MiniDiscLabelProfile *profile = entryWithID(labelProfiles, id))
            profiles.push_back(*profile);
    }
    return profiles;
}

const MiniDiscMediaProfile *MiniDiscMediaCatalog::medium(const QString &id) const
{
    return entryWithID(mediaProfiles, id);
}

const MiniDiscManufacturer *MiniDiscMediaCatalog::manufacturer(const QString &id) const
{
    return entryWithID(manufacturers, id);
}

} // namespace Orvane
