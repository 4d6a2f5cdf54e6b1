#pragma once

#include "trackdraftmodel.h"

#include "library/disclibrarystore.h"

namespace Orvane {

// The store's draft while the user changes it. The edits are the draft's own fields, under their names, and
// stay here until they are saved.
class DiscEditor : public QObject, private DiscDraft
{
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Orvane::DiscLibraryStore *store READ store WRITE setStore NOTIFY changed REQUIRED)
    Q_PROPERTY(QString mdNumber MEMBER mdNumber NOTIFY changed)
    Q_PROPERTY(QString discTitle MEMBER discTitle NOTIFY changed)
    Q_PROPERTY(QString artist MEMBER artist NOTIFY changed)
    Q_PROPERTY(QString album MEMBER album NOTIFY changed)
    Q_PROPERTY(QString yearText READ yearText WRITE setYearText NOTIFY changed)
    Q_PROPERTY(QString genre MEMBER genre NOTIFY changed)
    Q_PROPERTY(QString manufacturer MEMBER manufacturer NOTIFY changed)
    Q_PROPERTY(QString groupsText MEMBER groupsText NOTIFY changed)
    Q_PROPERTY(QString notes MEMBER notes NOTIFY changed)
    Q_PROPERTY(QByteArray artworkData MEMBER artworkData NOTIFY changed)
    Q_PROPERTY(int color READ color WRITE setColor NOTIFY changed)
    Q_PROPERTY(int type READ type WRITE setType NOTIFY changed)
    Q_PROPERTY(int mode READ mode WRITE setMode NOTIFY changed)
    Q_PROPERTY(QStringList colorNames READ colorNames CONSTANT)
    Q_PROPERTY(QStringList typeNames READ typeNames CONSTANT)
    Q_PROPERTY(QStringList modeNames READ modeNames CONSTANT)
    Q_PROPERTY(bool hasArtwork READ hasArtwork NOTIFY changed)
    Q_PROPERTY(bool canSave READ canSave NOTIFY changed)
    Q_PROPERTY(Orvane::TrackDraftModel *tracks READ trackModel CONSTANT)

public:
    DiscEditor();

    DiscLibraryStore *store() const { return m_store; }
    void setStore(DiscLibraryStore *store);

    // As typed: "-" is not yet a year, but must stay for "-5" to follow.
    QString yearText() const { return m_yearText; }
    void setYearText(const QString &text);

    // Places in the lists of names.
    int color() const { return int(discColor); }
    void setColor(int place);
    int type() const { return int(discType); }
    void setType(int place);
    int mode() const { return int(recordingMode); }
    void setMode(int place);
    QStringList colorNames() const;
    QStringList typeNames() const;
    QStringList modeNames() const;

    bool hasArtwork() const { return !artworkData.isEmpty(); }
    bool canSave() const { return !mdNumber.trimmed().isEmpty(); }
    TrackDraftModel *trackModel() { return &m_trackModel; }

    // When it fails, the store tells why and the edits stay.
    Q_INVOKABLE void save();

signals:
    void changed();

private:
    void takeDraft();
    void compareWithDraft();

    DiscLibraryStore *m_store = nullptr;
    QString m_yearText;
    TrackDraftModel m_trackModel { *this };
};

} // namespace Orvane
