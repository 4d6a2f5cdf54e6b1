/*
 * Converts the enumerations of the MiniDisc records to stored text and back, and to text for
 * display. An enumerator's number is the index into its array of names, and the same name serves
 * as stored value and as key for the translation, so changing one affects both.
 */
#include "minidisc.h"

#include <QCoreApplication>

namespace Orvane {

namespace {

// In the order of the enumerations.
constexpr std::array recordingModeNames { "SP", "LP2", "LP4", QT_TRANSLATE_NOOP("MiniDisc", "Unbekannt") };
// "Unbekannt" is marked for translation in the list above, in the same context, and needs no
// second mark.
constexpr std::array discTypeNames { "Recordable", "Rewritable", "Pre-recorded", "Unbekannt" };
constexpr std::array discColorNames { QT_TRANSLATE_NOOP("MiniDisc", "Transparent"),
    QT_TRANSLATE_NOOP("MiniDisc", "Schwarz"), QT_TRANSLATE_NOOP("MiniDisc", "Weiß"),
    QT_TRANSLATE_NOOP("MiniDisc", "Blau"), QT_TRANSLATE_NOOP("MiniDisc", "Grün"),
    QT_TRANSLATE_NOOP("MiniDisc", "Rot"), QT_TRANSLATE_NOOP("MiniDisc", "Orange"),
    QT_TRANSLATE_NOOP("MiniDisc", "Gelb"), QT_TRANSLATE_NOOP("MiniDisc", "Violett"),
    QT_TRANSLATE_NOOP("MiniDisc", "Silber"), QT_TRANSLATE_NOOP("MiniDisc", "Andere") };

// These checks catch a missing or surplus name, but not two names in the wrong order.
static_assert(recordingModeNames.size() == allRecordingModes.size());
static_assert(discTypeNames.size() == allDiscTypes.size());
static_assert(discColorNames.size() == allDiscColors.size());

// Compares exactly, case included, and turns the index into the value: "LP2" stands at index 1 and
// gives Lp2. The names are read as UTF-8 because of "Weiß" and "Grün".
template <class Value, size_t count>
std::optional<Value> valueNamed(const std::array<const char *, count> &names, const QString &rawValue)
{
    for (size_t index = 0; index < count; ++index) {
        if (QAnyStringView::equal(rawValue, QUtf8StringView(names[index])))
            return Value(index);
    }
    return {};
}

// Gives back the name itself when no translation is found.
QString translated(const char *name) { return QCoreApplication::translate("MiniDisc", name); }

} // namespace

// The index isn't checked, so the mode must be one of the enumerators.
QString rawValue(RecordingMode mode) { return QString::fromUtf8(recordingModeNames[size_t(mode)]); }

QString rawValue(DiscType type) { return QString::fromUtf8(discTypeNames[size_t(type)]); }

QString rawValue(DiscColor color) { return QString::fromUtf8(discColorNames[size_t(color)]); }

std::optional<RecordingMode> recordingMode(const QString &rawValue)
{
    return valueNamed<RecordingMode>(recordingModeNames, rawValue);
}

std::optional<DiscType> discType(const QString &rawValue)
{
    return valueNamed<DiscType>(discTypeNames, rawValue);
}

std::optional<DiscColor> discColor(const QString &rawValue)
{
    return valueNamed<DiscColor>(discColorNames, rawValue);
}

QString displayName(RecordingMode mode) { return translated(recordingModeNames[size_t(mode)]); }

QString displayName(DiscType type) { return translated(discTypeNames[size_t(type)]); }

QString displayName(DiscColor color) { return translated(discColorNames[size_t(color)]); }

} // namespace Orvane
