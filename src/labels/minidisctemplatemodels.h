/*
 * Declares the two list models that the template editor fills and offers to the interface. Each
 * holds copies of its rows, so a change to the editor's draft or the store shows up once the rows
 * are set again.
 */
#pragma once

#include "minidiscmediacatalog.h"

#include <QAbstractListModel>
#include <QtQml/qqmlregistration.h>

namespace Orvane {

// The user's media in a list.
class UserMiniDiscTemplateModel : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The editor makes it.")

public:
    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

    // Takes the complete list, not just what was added or changed.
    void setTemplates(const std::vector<UserMiniDiscTemplate> &templates);

    // -1 for an unknown id.
    Q_INVOKABLE int row(const QString &templateID) const;

private:
    // Qt's functions for announcing changed rows are protected, and m_templates is private; a
    // friend can reach both.
    friend class ListRows;
    std::vector<UserMiniDiscTemplate> m_templates;
};

// The labels of the medium that is edited, with their sizes.
class LabelProfileModel : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The editor makes it.")

public:
    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

    void setProfiles(const std::vector<MiniDiscLabelProfile> &profiles);

private:
    friend class ListRows;
    std::vector<MiniDiscLabelProfile> m_profiles;
};

} // namespace Orvane
