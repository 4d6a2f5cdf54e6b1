/*
 * Presents the metadata of the label set as single text fields, with no copy kept here. Getters
 * read from the store each time, and setters go through one helper that writes the whole metadata
 * back. The store's metadata property then reports the change, which is passed on as one signal
 * for all fields.
 */
#include "labelsetfields.h"

#include "labels/labeldesignerstore.h"

namespace Orvane {

LabelSetFields::LabelSetFields(LabelDesignerStore &designer)
    : m_designer(designer)
    , m_notifier(designer.bindableLabelSetMetadata().addNotifier([this] { emit changed(); }))
{
}

// The member pointer picks the field, so all text setters share the same comparison and write.
void LabelSetFields::set(QString MiniDiscLabelSetMetadata::*field, const QString &text)
{
    // The store takes the metadata only as a whole, so a copy is changed and the other fields keep
    // their values.
    MiniDiscLabelSetMetadata metadata = m_designer.labelSetMetadata();
    // Writing back an unchanged text would set the metadata again for nothing.
    if (metadata.*field == text)
        return;
    metadata.*field = text;
    m_designer.setLabelSetMetadata(metadata);
}

QString LabelSetFields::title() const { return m_designer.labelSetMetadata().title; }
void LabelSetFields::setTitle(const QString &text) { set(&MiniDiscLabelSetMetadata::title, text); }
QString LabelSetFields::artist() const { return m_designer.labelSetMetadata().artist; }
void LabelSetFields::setArtist(const QString &text) { set(&MiniDiscLabelSetMetadata::artist, text); }
QString LabelSetFields::year() const { return m_designer.labelSetMetadata().year; }
void LabelSetFields::setYear(const QString &text) { set(&MiniDiscLabelSetMetadata::year, text); }
QString LabelSetFields::trackCount() const { return m_designer.labelSetMetadata().trackCount; }
void LabelSetFields::setTrackCount(const QString &text) { set(&MiniDiscLabelSetMetadata::trackCount, text); }
QString LabelSetFields::discNumber() const { return m_designer.labelSetMetadata().discNumber; }
void LabelSetFields::setDiscNumber(const QString &text) { set(&MiniDiscLabelSetMetadata::discNumber, text); }
QString LabelSetFields::mode() const { return m_designer.labelSetMetadata().mode; }
void LabelSetFields::setMode(const QString &text) { set(&MiniDiscLabelSetMetadata::mode, text); }
QString LabelSetFields::notes() const { return m_designer.labelSetMetadata().notes; }
void LabelSetFields::setNotes(const QString &text) { set(&MiniDiscLabelSetMetadata::notes, text); }

bool LabelSetFields::hasCover() const { return !m_designer.labelSetMetadata().coverData.isEmpty(); }

bool LabelSetFields::hasTrackTitles() const
{
    // A missing list and an empty list both count as having no titles.
    return !m_designer.labelSetMetadata().trackTitles.value_or(QStringList()).isEmpty();
}

void LabelSetFields::setCover(const QByteArray &data)
{
    // Unlike the text fields, the cover is written without comparing; empty data means no cover.
    MiniDiscLabelSetMetadata metadata = m_designer.labelSetMetadata();
    metadata.coverData = data;
    m_designer.setLabelSetMetadata(metadata);
}

} // namespace Orvane
