/*
 * Shows two flat lists to the interface: the user's media, and the labels of the medium being
 * edited. The editor hands over whole vectors, which ListRows::update() brings into the models'
 * rows; data() then reads one field of a row by its role. Neither model writes anything back.
 */
#include "minidisctemplatemodels.h"

#include "base/listrows.h"

namespace Orvane {

namespace {

// Both sets begin at the same number, which is no conflict because each belongs to a model of its
// own.
enum TemplateRole { TemplateID = Qt::UserRole, Name, Manufacturer };
enum ProfileRole { ProfileID = Qt::UserRole, Title, Width, Height, CornerRadius, Orientation };

} // namespace

int UserMiniDiscTemplateModel::rowCount(const QModelIndex &parent) const
{
    // Items of a list have no children, so there are rows under the invalid root index alone.
    return parent.isValid() ? 0 : int(m_templates.size());
}

QVariant UserMiniDiscTemplateModel::data(const QModelIndex &index, int role) const
{
    // Refuses an index that is out of range or of another model, before its row is used to reach
    // into the vector.
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const UserMiniDiscTemplate &entry = m_templates[size_t(index.row())];
    switch (role) {
    case TemplateID:
        return entry.id;
    case Name:
        return entry.name;
    case Manufacturer:
        return entry.manufacturer;
    }
    return {};
}

QHash<int, QByteArray> UserMiniDiscTemplateModel::roleNames() const
{
    return { { TemplateID, "templateID" }, { Name, "name" }, { Manufacturer, "manufacturer" } };
}

void UserMiniDiscTemplateModel::setTemplates(const std::vector<UserMiniDiscTemplate> &templates)
{
    ListRows::update(*this, m_templates, templates, &UserMiniDiscTemplate::id);
}

// Searches the rows from the top: in a list of three, the id of the last gives 2.
int UserMiniDiscTemplateModel::row(const QString &templateID) const
{
    const auto found = std::ranges::find(m_templates, templateID, &UserMiniDiscTemplate::id);
    return found == m_templates.end() ? -1 : int(found - m_templates.begin());
}

int LabelProfileModel::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : int(m_profiles.size());
}

QVariant LabelProfileModel::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const MiniDiscLabelProfile &profile = m_profiles[size_t(index.row())];
    switch (role) {
    case ProfileID:
        return profile.id;
    case Title:
        // The title comes from the label's area, not from the profile's own name.
        return title(profile.area);
    case Width:
        return profile.dimensions.widthMM;
    case Height:
        return profile.dimensions.heightMM;
    case CornerRadius:
        // A label without a radius shows 0, the same as one with square corners.
        return profile.dimensions.cornerRadiusMM.value_or(0);
    case Orientation:
        // The orientation in effect, as a number; the editor's setOrientation() takes such a
        // number back.
        return int(profile.usedOrientation());
    }
    return {};
}

QHash<int, QByteArray> LabelProfileModel::roleNames() const
{
    return { { ProfileID, "profileID" }, { Title, "title" }, { Width, "widthMM" }, { Height, "heightMM" },
        { CornerRadius, "cornerRadiusMM" }, { Orientation, "orientation" } };
}

void LabelProfileModel::setProfiles(const std::vector<MiniDiscLabelProfile> &profiles)
{
    ListRows::update(*this, m_profiles, profiles, &MiniDiscLabelProfile::id);
}

} // namespace Orvane
