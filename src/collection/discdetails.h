#pragma once

#include "library/disclibrarystore.h"

#include <QVariantList>

namespace Orvane {

// All that is known of the selected disc, as the texts of the detail pane.
class DiscDetails : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Orvane::DiscLibraryStore *store READ store WRITE setStore NOTIFY changed REQUIRED)
    Q_PROPERTY(bool hasDisc READ hasDisc NOTIFY changed)
    Q_PROPERTY(QString title READ title NOTIFY changed)
    Q_PROPERTY(QString artist READ artist NOTIFY changed)
    Q_PROPERTY(QString mdNumber READ mdNumber NOTIFY changed)
    Q_PROPERTY(QString discID READ discID NOTIFY changed)
    Q_PROPERTY(double artworkVersion READ artworkVersion NOTIFY changed)
    Q_PROPERTY(QString notes READ notes NOTIFY changed)
    Q_PROPERTY(QVariantList facts READ facts NOTIFY changed)
    Q_PROPERTY(QVariantList tracks READ tracks NOTIFY changed)

public:
    using QObject::QObject;

    DiscLibraryStore *store() const { return m_store; }
    void setStore(DiscLibraryStore *store);

    bool hasDisc() const { return m_hasDisc; }
    QString title() const;
    QString artist() const;
    QString mdNumber() const { return m_disc.mdNumber; }
    QString discID() const { return m_disc.id; }
    double artworkVersion() const { return double(m_disc.artworkVersion); }
    QString notes() const { return m_disc.notes; }
    // Each with "label" and "value".
    QVariantList facts() const;
    // By track number, each with "number", "title", "artist" and "duration".
    QVariantList tracks() const { return m_tracks; }

signals:
    void changed();

private:
    void read();

    DiscLibraryStore *m_store = nullptr;
    bool m_hasDisc = false;
    MiniDisc m_disc;
    QVariantList m_tracks;
};

} // namespace Orvane
