#pragma once

#include "musicbrainz/musicbrainzrecords.h"

#include <QAbstractListModel>
#include <QtQml/qqmlregistration.h>

namespace Orvane {

// Releases to choose from. A release that is there twice is listed once.
class ReleaseListModel : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")
    Q_PROPERTY(int count READ count NOTIFY countChanged)

public:
    // Medium: "CD · 1 / 2". Facts: all that tells one edition from another. Summary: in short, for search hits.
    // Details and Identification: the same two for the tag editor, which also tells of the cover.
    enum Role { ReleaseID = Qt::UserRole, Title, Artist, Medium, Facts, Summary, Details, Identification };

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

    int count() const { return int(m_releases.size()); }
    const std::vector<MusicBrainzRelease> &releases() const { return m_releases; }
    void setReleases(const std::vector<MusicBrainzRelease> &releases);
    // Null when it isn't listed.
    const MusicBrainzRelease *find(const QString &id) const;

signals:
    void countChanged();

private:
    friend class ListRows;
    std::vector<MusicBrainzRelease> m_releases;
};

} // namespace Orvane
