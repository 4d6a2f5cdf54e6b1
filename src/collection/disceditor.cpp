/*
 * Holds the edited copy of the store's presented draft and hands it back on saving. The object is
 * itself a DiscDraft, and the track model edits the tracks of that same object, so fields and
 * tracks are saved together. Each edit ends in a signal that leads to compareWithDraft(), which
 * tells the store whether anything differs from its draft.
 */
#include "disceditor.h"

#include "base/strictvalues.h"

namespace Orvane {

namespace {

// One leading plus is dropped, so "+1994" is read as "1994". In "+-5" it stays, or the rest would
// pass as "-5".
std::optional<qint64> parseYear(const QString &text)
{
    QStringView digits = QStringView(text).trimmed();
    if (digits.startsWith(u'+') && !digits.startsWith(u"+-"))
        digits = digits.mid(1);
    return parseInteger(digits);
}

QStringList displayNames(const auto &values)
{
    QStringList names;
    for (const auto value : values)
        names << displayName(value);
    return names;
}

} // namespace

DiscEditor::DiscEditor()
{
    connect(this, &DiscEditor::changed, this, &DiscEditor::compareWithDraft);
    for (const auto signal : { &TrackDraftModel::rowsInserted, &TrackDraftModel::rowsRemoved })
        connect(&m_trackModel, signal, this, &DiscEditor::compareWithDraft);
    connect(&m_trackModel, &TrackDraftModel::rowsMoved, this, &DiscEditor::compareWithDraft);
    connect(&m_trackModel, &TrackDraftModel::dataChanged, this, &DiscEditor::compareWithDraft);
}

void DiscEditor::setStore(DiscLibraryStore *store)
{
    if (m_store == store)
        return;
    if (m_store)
        m_store->disconnect(this);
    m_store = store;
    if (m_store) {
        connect(m_store, &DiscLibraryStore::presentedDraftChanged, this, &DiscEditor::takeDraft);
        connect(m_store, &DiscLibraryStore::artworkRead, this, [this](const QByteArray &data) {
            artworkData = data;
            emit changed();
        });
        takeDraft();
    }
}

void DiscEditor::takeDraft()
{
    // What was edited stays in view until the sheet has closed.
    const std::optional<DiscDraft> &draft = m_store->presentedDraft();
    if (!draft || draft->id == id)
        return;
    // Assigns the draft's fields only. The model's reference stays valid, as the tracks are
    // replaced within this object; reset() then tells its views.
    static_cast<DiscDraft &>(*this) = *draft;
    m_yearText = year ? QString::number(*year) : QString();
    m_trackModel.reset();
    emit changed();
}

void DiscEditor::compareWithDraft()
{
    // With the draft gone or another one presented, a comparison would mean nothing, so the
    // store's flag is left alone.
    const std::optional<DiscDraft> &draft = m_store->presentedDraft();
    if (draft && draft->id == id)
        m_store->setHasUnsavedChanges(*draft != *this);
}

void DiscEditor::setYearText(const QString &text)
{
    // The text is kept even when it gives no year; the year is then empty.
    m_yearText = text;
    year = parseYear(text);
    emit changed();
}

void DiscEditor::setColor(int place)
{
    // color() returns the enum's number as the place, so this list must keep the enum's order. The
    // same holds for types and modes.
    discColor = allDiscColors.at(size_t(place));
    emit changed();
}

void DiscEditor::setType(int place)
{
    discType = allDiscTypes.at(size_t(place));
    emit changed();
}

void DiscEditor::setMode(int place)
{
    recordingMode = allRecordingModes.at(size_t(place));
    emit changed();
}

QStringList DiscEditor::colorNames() const { return displayNames(allDiscColors); }

QStringList DiscEditor::typeNames() const { return displayNames(allDiscTypes); }

QStringList DiscEditor::modeNames() const { return displayNames(allRecordingModes); }

void DiscEditor::save()
{
    if (m_store->isSaving())
        return;
    // Numbers follow the rows before the draft is handed over.
    m_trackModel.renumber();
    m_store->save(*this);
}

} // namespace Orvane
