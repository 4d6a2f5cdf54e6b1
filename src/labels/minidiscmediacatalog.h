#pragma once

#include "labelprofile.h"

#include <QStringList>

#include <vector>

namespace Orvane {

enum class MiniDiscMediaType { Recordable, Recordable74, Recordable80, Prerecorded };

template <>
inline constexpr std::array storedNames<MiniDiscMediaType> { "recordable", "recordable74", "recordable80",
    "prerecorded" };

struct MiniDiscManufacturer
{
    QString id;
    QString name;

    bool operator==(const MiniDiscManufacturer &) const = default;
};

// One product.
struct MiniDiscMediaProfile
{
    QString id;
    QString manufacturerID;
    // Its name in lists.
    QString series;
    std::optional<QString> model;
    MiniDiscMediaType discType = MiniDiscMediaType::Recordable;
    QStringList labelProfileIDs;
    std::optional<QString> color;
    std::optional<QString> generation;
    std::optional<QString> notes;

    bool operator==(const MiniDiscMediaProfile &) const = default;
};

// A medium that the user entered.
struct UserMiniDiscTemplate
{
    QString id;
    QString manufacturer;
    QString name;
    std::vector<MiniDiscLabelProfile> labelProfiles;

    // The same for all spellings of a name.
    QString manufacturerID() const;

    bool operator==(const UserMiniDiscTemplate &) const = default;
};

// The user's own labels for a medium of the built-in catalogue.
struct StandardMiniDiscTemplateOverride
{
    QString mediaProfileID;
    std::vector<MiniDiscLabelProfile> labelProfiles;

    bool operator==(const StandardMiniDiscTemplateOverride &) const = default;
};

// Makers, their media and the labels of these. Everything refers to everything by id; what an id doesn't lead
// to is left out, and of several with one id the first counts.
struct MiniDiscMediaCatalog
{
    qint64 schemaVersion = 1;
    std::vector<MiniDiscManufacturer> manufacturers;
    std::vector<MiniDiscLabelProfile> labelProfiles;
    std::vector<MiniDiscMediaProfile> mediaProfiles;

    // The built-in one; empty when it can't be read.
    static const MiniDiscMediaCatalog &bundled();

    // A copy with the user's additions.
    MiniDiscMediaCatalog including(const std::vector<UserMiniDiscTemplate> &templates,
        const std::vector<StandardMiniDiscTemplateOverride> &overrides) const;

    // By name.
    std::vector<MiniDiscMediaProfile> mediaProfilesFor(const QString &manufacturerID) const;
    // In the medium's order.
    std::vector<MiniDiscLabelProfile> labelProfilesFor(const MiniDiscMediaProfile &medium) const;

    // Null for an unknown id.
    const MiniDiscMediaProfile *medium(const QString &id) const;
    const MiniDiscManufacturer *manufacturer(const QString &id) const;
};

// Begins the ids of all makers that come from the user's templates.
inline constexpr QLatin1StringView userManufacturerPrefix("user-");

} // namespace Orvane
