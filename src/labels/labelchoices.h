#pragma once

#include <QString>

#include <array>
#include <optional>

// What a label's fields can be chosen from. Each value's text in the files is its name in `storedNames`, and
// the order of the values is that of the pickers.
namespace Orvane {

enum class LabelElementKind { Text, Symbol, Line, Frame, Rectangle, Image };
enum class LabelTextOrientation { Horizontal, Vertical };
enum class LabelTextAlignment { Leading, Center, Trailing };
enum class LabelShapeStyle { Rectangle, RoundedRectangle, DoubleFrame };
// Which of the disc's data a text element shows in place of its own text.
enum class LabelDataBinding { DiscTitle, Album, Artist, TrackCount, Year, Mode, DiscNumber };

// A part of the medium or its case that has a label.
enum class MiniDiscLabelArea { FrontDisc, Inlay, Spine, DiscSpine, CaseSpine, CaseLabel };
// The direction in which an area is read.
enum class MiniDiscLabelOrientation { Horizontal, Vertical };
// What an area counts as within a label set: two areas can be one component.
enum class MiniDiscLabelComponent { Disc, CaseOrInlay, DiscSpine, CaseSpine };

template <class Value>
inline constexpr std::array<const char *, 0> storedNames {};

template <>
inline constexpr std::array storedNames<LabelElementKind> { "text", "symbol", "line", "frame", "rectangle",
    "image" };
template <>
inline constexpr std::array storedNames<LabelTextOrientation> { "horizontal", "vertical" };
template <>
inline constexpr std::array storedNames<LabelTextAlignment> { "leading", "center", "trailing" };
template <>
inline constexpr std::array storedNames<LabelShapeStyle> { "rectangle", "roundedRectangle", "doubleFrame" };
template <>
inline constexpr std::array storedNames<LabelDataBinding> { "discTitle", "album", "artist", "trackCount",
    "year", "mode", "discNumber" };
template <>
inline constexpr std::array storedNames<MiniDiscLabelArea> { "frontDisc", "inlay", "spine", "discSpine",
    "caseSpine", "caseLabel" };
template <>
inline constexpr std::array storedNames<MiniDiscLabelOrientation> { "horizontal", "vertical" };
template <>
inline constexpr std::array storedNames<MiniDiscLabelComponent> { "disc", "caseOrInlay", "discSpine",
    "caseSpine" };

template <class Value>
concept StoredChoice = !storedNames<Value>.empty();

template <StoredChoice Value>
QString rawValue(Value value)
{
    return QString::fromLatin1(storedNames<Value>[size_t(value)]);
}

// Absent for any text that is not exactly one of the names.
template <StoredChoice Value>
std::optional<Value> choiceNamed(const QString &rawValue)
{
    for (size_t index = 0; index < storedNames<Value>.size(); ++index) {
        if (rawValue == QLatin1StringView(storedNames<Value>[index]))
            return Value(index);
    }
    return {};
}

// As shown, in the interface's language.
QString title(LabelTextOrientation orientation);
QString title(LabelTextAlignment alignment);
QString title(LabelShapeStyle style);
QString title(LabelDataBinding binding);
QString title(MiniDiscLabelArea area);
QString title(MiniDiscLabelOrientation orientation);
QString title(MiniDiscLabelComponent component);

// Stands on the label while the disc's data lack the bound field.
QString placeholder(LabelDataBinding binding);

MiniDiscLabelComponent component(MiniDiscLabelArea area);
bool isSpine(MiniDiscLabelArea area);

} // namespace Orvane
