/*
 * Lets controls read and change one design element through a local copy of it. Getters answer from
 * the copy; setters leave it alone and go through write() to the store, whose notification makes
 * read() fetch the result. Choices are passed as places in lists of titles and are checked before
 * they become enum values. Setters need a designer to have been set before.
 */
#include "labelelementproperties.h"

#include "labels/labelcolor.h"

#include <algorithm>
#include <cmath>

namespace Orvane {

namespace {

// Limits what fontSize() reports; setFontSize() stores what it is given.
constexpr int largestFontSize = 20;

// Titles in the order of the enum's values, so that a place in the list and the value's number are
// the same.
template <StoredChoice Value>
QStringList titles()
{
    QStringList titles;
    for (size_t place = 0; place < storedNames<Value>.size(); ++place)
        titles << title(Value(place));
    return titles;
}

// Guards the casts from int to enum. With three names, 0, 1 and 2 pass, while 3 and the -1 of a
// picker without a choice don't.
template <StoredChoice Value>
bool isPlace(int place)
{
    return place >= 0 && place < int(storedNames<Value>.size());
}

} // namespace

void LabelElementProperties::setDesigner(LabelDesignerStore *designer)
{
    m_designer = designer;
    // Assigning a new notifier ends the one for the former designer. It reports later changes and
    // not the present state, hence the read() that follows.
    m_notifier = designer->bindableElements().addNotifier([this] { read(); });
    read();
}

void LabelElementProperties::setElementID(const QString &id)
{
    // Id and designer may be set in either order: read() does nothing while one is missing, and
    // the later setter fills the copy.
    m_elementID = id;
    read();
}

void LabelElementProperties::read()
{
    const LabelDesignElement *element = m_designer ? m_designer->element(m_elementID) : nullptr;
    // The store reports its elements as a whole. Comparing with the copy keeps a change of another
    // element from waking these controls, and an element that is gone leaves the last copy in
    // place.
    if (!element || *element == m_element)
        return;
    m_element = *element;
    emit changed();
}

// Field and Value are separate types so that a plain value can go into an optional field, as a
// bool does in setShowsBorder(). The element is looked up by its id, not by the selection.
template <class Value, class Field>
void LabelElementProperties::write(Field LabelDesignElement::*field, const Value &value)
{
    m_designer->updateElement(m_elementID, [&](LabelDesignElement &element) { element.*field = value; });
}

double LabelElementProperties::x() const { return element().xMM; }
void LabelElementProperties::setX(double value) { write(&LabelDesignElement::xMM, value); }

double LabelElementProperties::y() const { return element().yMM; }
void LabelElementProperties::setY(double value) { write(&LabelDesignElement::yMM, value); }

double LabelElementProperties::width() const { return element().widthMM; }
void LabelElementProperties::setWidth(double value) { write(&LabelDesignElement::widthMM, value); }

double LabelElementProperties::height() const { return element().heightMM; }
void LabelElementProperties::setHeight(double value) { write(&LabelDesignElement::heightMM, value); }

double LabelElementProperties::rotation() const { return element().rotationDegrees; }
void LabelElementProperties::setRotation(double value) { write(&LabelDesignElement::rotationDegrees, value); }

double LabelElementProperties::lineWidth() const { return element().lineWidth; }
void LabelElementProperties::setLineWidth(double value) { write(&LabelDesignElement::lineWidth, value); }

QString LabelElementProperties::text() const { return element().text; }
void LabelElementProperties::setText(const QString &value) { write(&LabelDesignElement::text, value); }

QString LabelElementProperties::symbolName() const { return element().symbolName; }
void LabelElementProperties::setSymbolName(const QString &value)
{
    write(&LabelDesignElement::symbolName, value);
}

QString LabelElementProperties::fontName() const { return element().fontName; }
void LabelElementProperties::setFontName(const QString &value)
{
    write(&LabelDesignElement::fontName, value);
}

bool LabelElementProperties::isBold() const { return element().isBold; }
void LabelElementProperties::setIsBold(bool value) { write(&LabelDesignElement::isBold, value); }

bool LabelElementProperties::isItalic() const { return element().isItalic; }
void LabelElementProperties::setIsItalic(bool value) { write(&LabelDesignElement::isItalic, value); }

// The element stores colours as text; both directions are converted here, so the copy holds what
// the text can express.
QColor LabelElementProperties::foreground() const { return labelColor(element().foregroundHex); }
void LabelElementProperties::setForeground(const QColor &value)
{
    write(&LabelDesignElement::foregroundHex, labelColorText(value));
}

QColor LabelElementProperties::background() const { return labelColor(element().backgroundHex); }
void LabelElementProperties::setBackground(const QColor &value)
{
    write(&LabelDesignElement::backgroundHex, labelColorText(value));
}

QColor LabelElementProperties::border() const { return labelColor(element().borderHex); }
void LabelElementProperties::setBorder(const QColor &value)
{
    write(&LabelDesignElement::borderHex, labelColorText(value));
}

// Rounded first, then limited: 7.6 gives 8, 0.3 gives 1 and 36 gives 20. The element keeps its own
// size until one is set.
int LabelElementProperties::fontSize() const
{
    return int(std::min(std::max(std::round(element().fontSize), 1.0), double(largestFontSize)));
}

void LabelElementProperties::setFontSize(int points) { write(&LabelDesignElement::fontSize, double(points)); }

bool LabelElementProperties::showsBorder() const
{
    // Without a setting of its own, an element has a border when its line is wider than 0.
    return element().showsTextBorder.value_or(element().lineWidth > 0);
}

void LabelElementProperties::setShowsBorder(bool shows)
{
    // From now on the line width no longer decides whether there is a border.
    write(&LabelDesignElement::showsTextBorder, shows);
}

int LabelElementProperties::orientation() const
{
    // An element that stores no orientation counts as horizontal.
    return int(element().textOrientation.value_or(LabelTextOrientation::Horizontal));
}

void LabelElementProperties::setOrientation(int place)
{
    if (isPlace<LabelTextOrientation>(place))
        write(&LabelDesignElement::textOrientation, LabelTextOrientation(place));
}

int LabelElementProperties::alignment() const { return int(element().alignment); }

void LabelElementProperties::setAlignment(int place)
{
    if (isPlace<LabelTextAlignment>(place))
        write(&LabelDesignElement::alignment, LabelTextAlignment(place));
}

// Place 0 stands for no binding, so the values move up by one: value 2 is reported as place 3.
int LabelElementProperties::dataBinding() const
{
    return element().dataBinding ? int(*element().dataBinding) + 1 : 0;
}

void LabelElementProperties::setDataBinding(int place)
{
    // Place 0 empties the field. Other places go back down by one, 3 to value 2, and a place of -1
    // fails the check as -2 and changes nothing.
    if (place == 0)
        write(&LabelDesignElement::dataBinding, std::optional<LabelDataBinding>());
    else if (isPlace<LabelDataBinding>(place - 1))
        write(&LabelDesignElement::dataBinding, LabelDataBinding(place - 1));
}

int LabelElementProperties::shapeStyle() const
{
    // An element that stores no style counts as a rectangle.
    return int(element().shapeStyle.value_or(LabelShapeStyle::Rectangle));
}

void LabelElementProperties::setShapeStyle(int place)
{
    if (isPlace<LabelShapeStyle>(place))
        write(&LabelDesignElement::shapeStyle, LabelShapeStyle(place));
}

QStringList LabelElementProperties::orientations() const { return titles<LabelTextOrientation>(); }

QStringList LabelElementProperties::alignments() const { return titles<LabelTextAlignment>(); }

QStringList LabelElementProperties::dataBindings() const
{
    // This extra first entry is the reason for the shift by one in dataBinding() and
    // setDataBinding().
    return QStringList { tr("Keine") } + titles<LabelDataBinding>();
}

QStringList LabelElementProperties::shapeStyles() const { return titles<LabelShapeStyle>(); }

} // namespace Orvane
