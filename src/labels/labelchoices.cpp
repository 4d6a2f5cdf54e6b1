/*
 * Turns the values a label's fields can take into text for the interface, and sorts label areas by
 * the component they count as. Titles are looked up by a value's position in its enum, so the
 * lists here must keep the order of the declarations in the header. Placeholders and components
 * are chosen by switches that name each value. The functions hold no state and look their texts up
 * anew at each call, so a change of language shows the next time one is asked for.
 */
#include "labelchoices.h"

#include <QCoreApplication>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// The context has to match the one in the QT_TRANSLATE_NOOP marks, or the lookup finds nothing and
// gives back the source text.
QString translated(const char *text) { return QCoreApplication::translate("Labels", text); }

// The array is as long as the list of stored names, so too many titles don't compile. Too few do,
// and the missing entries become null pointers, which is why a new enum value needs its title here
// as well. LabelTextAlignment::Trailing, for example, is 2 and picks "Rechts".
template <class Value>
QString titleIn(const std::array<const char *, storedNames<Value>.size()> &titles, Value value)
{
    return translated(titles[size_t(value)]);
}

// Both orientation enums list Horizontal before Vertical, so they can share these titles. A value
// added to just one of them would no longer fit the array's size.
constexpr std::array orientationTitles { QT_TRANSLATE_NOOP("Labels", "Horizontal"),
    QT_TRANSLATE_NOOP("Labels", "Vertikal") };

} // namespace

QString title(LabelTextOrientation orientation) { return titleIn(orientationTitles, orientation); }

QString title(MiniDiscLabelOrientation orientation) { return titleIn(orientationTitles, orientation); }

QString title(LabelTextAlignment alignment)
{
    return titleIn({ QT_TRANSLATE_NOOP("Labels", "Links"), QT_TRANSLATE_NOOP("Labels", "Mittig"),
                       QT_TRANSLATE_NOOP("Labels", "Rechts") },
        alignment);
}

QString title(LabelShapeStyle style)
{
    return titleIn(
        { QT_TRANSLATE_NOOP("Labels", "Rechteck"), QT_TRANSLATE_NOOP("Labels", "Abgerundetes Rechteck"),
            QT_TRANSLATE_NOOP("Labels", "Doppelrahmen") },
        style);
}

QString title(LabelDataBinding binding)
{
    return titleIn({ QT_TRANSLATE_NOOP("Labels", "Disc-Titel"), QT_TRANSLATE_NOOP("Labels", "Album"),
                       QT_TRANSLATE_NOOP("Labels", "Interpret"), QT_TRANSLATE_NOOP("Labels", "Trackanzahl"),
                       QT_TRANSLATE_NOOP("Labels", "Jahr"), QT_TRANSLATE_NOOP("Labels", "Modus"),
                       QT_TRANSLATE_NOOP("Labels", "Disc-Nummer") },
        binding);
}

QString title(MiniDiscLabelArea area)
{
    return titleIn(
        { QT_TRANSLATE_NOOP("Labels", "Disc / MiniDisc Front"), QT_TRANSLATE_NOOP("Labels", "Inlay"),
            QT_TRANSLATE_NOOP("Labels", "Spine / Frontstreifen"), QT_TRANSLATE_NOOP("Labels", "Disc Spine"),
            QT_TRANSLATE_NOOP("Labels", "Case Spine"), QT_TRANSLATE_NOOP("Labels", "Case / Hülle") },
        area);
}

QString title(MiniDiscLabelComponent component)
{
    return titleIn({ QT_TRANSLATE_NOOP("Labels", "Disc"), QT_TRANSLATE_NOOP("Labels", "Case / Inlay"),
                       QT_TRANSLATE_NOOP("Labels", "Disc Spine"), QT_TRANSLATE_NOOP("Labels", "Case Spine") },
        component);
}

QString placeholder(LabelDataBinding binding)
{
    switch (binding) {
    case LabelDataBinding::DiscTitle:
        return translated(QT_TRANSLATE_NOOP("Labels", "Meine MiniDisc"));
    case LabelDataBinding::Album:
        return translated(QT_TRANSLATE_NOOP("Labels", "Album"));
    case LabelDataBinding::Artist:
        return translated(QT_TRANSLATE_NOOP("Labels", "Interpret"));
    case LabelDataBinding::TrackCount:
        return translated(QT_TRANSLATE_NOOP("Labels", "12 Tracks"));
    case LabelDataBinding::Year:
        return u"2026"_s;
    case LabelDataBinding::Mode:
        return translated(QT_TRANSLATE_NOOP("Labels", "SP"));
    case LabelDataBinding::DiscNumber:
        return u"1"_s;
    }
    // Each enumerator returns above, so only a number outside the enum could get here, and the
    // behaviour is then undefined. As there is no default case, the compiler can warn when a new
    // value is left out.
    Q_UNREACHABLE();
}

MiniDiscLabelComponent component(MiniDiscLabelArea area)
{
    switch (area) {
    case MiniDiscLabelArea::FrontDisc:
        return MiniDiscLabelComponent::Disc;
    case MiniDiscLabelArea::Inlay:
    case MiniDiscLabelArea::CaseLabel:
        return MiniDiscLabelComponent::CaseOrInlay;
    case MiniDiscLabelArea::Spine:
    case MiniDiscLabelArea::DiscSpine:
        return MiniDiscLabelComponent::DiscSpine;
    case MiniDiscLabelArea::CaseSpine:
        return MiniDiscLabelComponent::CaseSpine;
    }
    Q_UNREACHABLE();
}

bool isSpine(MiniDiscLabelArea area)
{
    return area == MiniDiscLabelArea::Spine || area == MiniDiscLabelArea::DiscSpine
        || area == MiniDiscLabelArea::CaseSpine;
}

} // namespace Orvane
