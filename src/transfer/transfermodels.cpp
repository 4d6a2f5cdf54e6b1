/*
 * Maps the transfer enumerations to texts, recorder formats and device features through tables
 * indexed by the enumeration's value. The same text serves twice: untranslated as the raw value,
 * which fromRawValue() turns back into its enumerator, and translated for display. Changing a
 * table's wording therefore also changes the raw values.
 */
#include "transfermodels.h"

#include <QCoreApplication>

#include <algorithm>
#include <span>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Each table stands in the order of its enumeration.
constexpr std::array modeTexts { QT_TRANSLATE_NOOP("TransferModels", "SP Stereo – maximale Kompatibilität"),
    QT_TRANSLATE_NOOP("TransferModels", "LP2 – MDLP, längere Spielzeit"),
    QT_TRANSLATE_NOOP("TransferModels", "LP4 – maximale Laufzeit, geringere Klangqualität") };

constexpr std::array modeInformation { QT_TRANSLATE_NOOP("TransferModels",
                                           "SP Stereo ist mit klassischen MiniDisc-Geräten kompatibel."),
    QT_TRANSLATE_NOOP("TransferModels", "LP2 kann nur auf MDLP-kompatiblen Geräten abgespielt werden."),
    QT_TRANSLATE_NOOP("TransferModels",
        "LP4 – maximale Laufzeit, geringere Klangqualität. Nur auf MDLP-kompatiblen Geräten abspielbar.") };

constexpr std::array qualityTexts { QT_TRANSLATE_NOOP("TransferModels", "Gut"),
    QT_TRANSLATE_NOOP("TransferModels", "Warnung") };

constexpr std::array titleSourceTexts { "App Metadata", "Audio Tag", "Filename Fallback" };

constexpr std::array stageTexts { "Bereit", "Analysiert", "Titel werden geprüft",
    "Audiodateien werden geprüft", "Audiodateien werden vorbereitet", "MiniDisc wird vorbereitet",
    "Transfer wird gestartet", "Überträgt", "Titel wird gesetzt", "TOC wird aktualisiert", "Fertig",
    "Fehler" };

// The argument only selects the table by its type; its value is not used. This lets the templates
// below work for every enumeration that has an overload here.
constexpr std::span<const char *const> texts(TransferTargetMode) { return modeTexts; }
constexpr std::span<const char *const> texts(TransferQuality) { return qualityTexts; }
constexpr std::span<const char *const> texts(TransferTitleSource) { return titleSourceTexts; }
constexpr std::span<const char *const> texts(TransferWorkflowStage) { return stageTexts; }

template <class Value>
const char *text(Value value)
{
    // The index is not checked, so a new enumerator needs its text in the table, at the same
    // position.
    return texts(value)[static_cast<std::size_t>(value)];
}

QString translated(const char *text) { return QCoreApplication::translate("TransferModels", text); }

} // namespace

QString rawValue(TransferTargetMode mode) { return QString::fromUtf8(text(mode)); }

QString rawValue(TransferQuality quality) { return QString::fromUtf8(text(quality)); }

QString rawValue(TransferTitleSource source) { return QString::fromUtf8(text(source)); }

QString rawValue(TransferWorkflowStage stage) { return QString::fromUtf8(text(stage)); }

// Searches the table for exactly this text and returns its position as the enumerator, or nothing
// if no entry is equal. Translated texts are not recognised.
template <class Value>
std::optional<Value> fromRawValue(const QString &wanted)
{
    const auto all = texts(Value {});
    // Each entry is decoded as UTF-8 before comparing, as rawValue() does, because some contain
    // umlauts and dashes.
    const auto found
        = std::ranges::find(all, wanted, [](const char *each) { return QString::fromUtf8(each); });
    if (found == all.end())
        return std::nullopt;
    return static_cast<Value>(found - all.begin());
}

// The template's body is visible in this source file alone, so each type used elsewhere has to be
// instantiated here.
template std::optional<TransferTargetMode> fromRawValue(const QString &);
template std::optional<TransferQuality> fromRawValue(const QString &);
template std::optional<TransferTitleSource> fromRawValue(const QString &);
template std::optional<TransferWorkflowStage> fromRawValue(const QString &);

// Differs from rawValue() only in the translation, so it may change with the language and can't be
// read back.
QString displayName(TransferTargetMode mode) { return translated(text(mode)); }

QString displayName(TransferQuality quality) { return translated(text(quality)); }

QString information(TransferTargetMode mode)
{
    return translated(modeInformation[static_cast<std::size_t>(mode)]);
}

QString shortName(TransferTargetMode mode)
{
    constexpr std::array names { "SP", "LP2", "LP4" };
    return QString::fromLatin1(names[static_cast<std::size_t>(mode)]);
}

// Doubles with each mode: 1 for SP, 2 for LP2 and 4 for LP4. Playing time divided by it gives the
// SP time used up on the disc, so 60 minutes in LP4 take 15. This holds only while the enumerators
// keep their order.
int capacityFactor(TransferTargetMode mode) { return 1 << static_cast<int>(mode); }

NetMDTransferFormat transferFormat(TransferTargetMode mode)
{
    constexpr std::array formats { NetMDTransferFormat::SpStereo, NetMDTransferFormat::Lp2,
        NetMDTransferFormat::Lp4 };
    return formats[static_cast<std::size_t>(mode)];
}

NetMDDeviceFeature deviceFeature(TransferTargetMode mode)
{
    constexpr std::array features { NetMDDeviceFeature::SP, NetMDDeviceFeature::LP2,
        NetMDDeviceFeature::LP4 };
    return features[static_cast<std::size_t>(mode)];
}

} // namespace Orvane
