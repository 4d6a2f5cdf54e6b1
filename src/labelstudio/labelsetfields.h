/*
 * Gives QML a two-way view of the metadata that belongs to the whole label set. Text fields can be
 * read and written, while cover and track titles are only reported as present or not. Nothing is
 * cached, so changes made elsewhere in the store show up here as well.
 */
#pragma once

#include <QObject>
#include <QProperty>
#include <QtQmlIntegration>

namespace Orvane {

class LabelDesignerStore;
struct MiniDiscLabelSetMetadata;

// What all labels of the set share, field by field. Each change reaches the store at once.
class LabelSetFields : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The screen makes it.")
    Q_PROPERTY(QString title READ title WRITE setTitle NOTIFY changed)
    Q_PROPERTY(QString artist READ artist WRITE setArtist NOTIFY changed)
    Q_PROPERTY(QString year READ year WRITE setYear NOTIFY changed)
    Q_PROPERTY(QString trackCount READ trackCount WRITE setTrackCount NOTIFY changed)
    Q_PROPERTY(QString discNumber READ discNumber WRITE setDiscNumber NOTIFY changed)
    Q_PROPERTY(QString mode READ mode WRITE setMode NOTIFY changed)
    Q_PROPERTY(QString notes READ notes WRITE setNotes NOTIFY changed)
    Q_PROPERTY(bool hasCover READ hasCover NOTIFY changed)
    Q_PROPERTY(bool hasTrackTitles READ hasTrackTitles NOTIFY changed)

public:
    explicit LabelSetFields(LabelDesignerStore &designer);

    QString title() const;
    void setTitle(const QString &text);
    QString artist() const;
    void setArtist(const QString &text);
    QString year() const;
    void setYear(const QString &text);
    QString trackCount() const;
    void setTrackCount(const QString &text);
    QString discNumber() const;
    void setDiscNumber(const QString &text);
    QString mode() const;
    void setMode(const QString &text);
    QString notes() const;
    void setNotes(const QString &text);
    bool hasCover() const;
    bool hasTrackTitles() const;
    void setCover(const QByteArray &data);
    // Stores empty data, after which hasCover() is false.
    Q_INVOKABLE void removeCover() { setCover({}); }

signals:
    // Shared by all properties, so a change to one field makes QML read the others again too.
    void changed();

private:
    void set(QString MiniDiscLabelSetMetadata::*field, const QString &text);

    // Not owned, and read by each getter, so the store must live longer.
    LabelDesignerStore &m_designer;
    // Keeps the subscription to the store's metadata alive; it ends when this member is destroyed.
    QPropertyNotifier m_notifier;
};

} // namespace Orvane
