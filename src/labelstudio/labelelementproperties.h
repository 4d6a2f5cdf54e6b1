/*
 * Offers the fields of one design element as properties for controls. The fields and the kind
 * share one signal, changed(), so a single change in the store makes all bindings to them read
 * again. A value takes the long way round: setter, store, notification, copy, signal; only then do
 * the getters return it. Designer and id have no signal, so bindings don't follow a later change
 * of these two.
 */
#pragma once

#include "labels/labeldesignerstore.h"

#include <QColor>
#include <QObject>
#include <QtQmlIntegration>

namespace Orvane {

// One element of the label, field by field. Each change that a control reports is one change of the design.
// It keeps to its element, whatever is selected by then.
class LabelElementProperties : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Orvane::LabelDesignerStore *designer READ designer WRITE setDesigner REQUIRED)
    Q_PROPERTY(QString elementID READ elementID WRITE setElementID REQUIRED)
    Q_PROPERTY(Kind kind READ kind NOTIFY changed)
    Q_PROPERTY(double x READ x WRITE setX NOTIFY changed)
    Q_PROPERTY(double y READ y WRITE setY NOTIFY changed)
    Q_PROPERTY(double width READ width WRITE setWidth NOTIFY changed)
    Q_PROPERTY(double height READ height WRITE setHeight NOTIFY changed)
    Q_PROPERTY(double rotation READ rotation WRITE setRotation NOTIFY changed)
    Q_PROPERTY(double lineWidth READ lineWidth WRITE setLineWidth NOTIFY changed)
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY changed)
    Q_PROPERTY(QString symbolName READ symbolName WRITE setSymbolName NOTIFY changed)
    Q_PROPERTY(QString fontName READ fontName WRITE setFontName NOTIFY changed)
    Q_PROPERTY(bool isBold READ isBold WRITE setIsBold NOTIFY changed)
    Q_PROPERTY(bool isItalic READ isItalic WRITE setIsItalic NOTIFY changed)
    Q_PROPERTY(QColor foreground READ foreground WRITE setForeground NOTIFY changed)
    Q_PROPERTY(QColor background READ background WRITE setBackground NOTIFY changed)
    Q_PROPERTY(QColor border READ border WRITE setBorder NOTIFY changed)
    // Whole points, as the picker offers them.
    Q_PROPERTY(int fontSize READ fontSize WRITE setFontSize NOTIFY changed)
    Q_PROPERTY(bool showsBorder READ showsBorder WRITE setShowsBorder NOTIFY changed)
    // Places in the lists of names below.
    Q_PROPERTY(int orientation READ orientation WRITE setOrientation NOTIFY changed)
    Q_PROPERTY(int alignment READ alignment WRITE setAlignment NOTIFY changed)
    Q_PROPERTY(int dataBinding READ dataBinding WRITE setDataBinding NOTIFY changed)
    Q_PROPERTY(int shapeStyle READ shapeStyle WRITE setShapeStyle NOTIFY changed)
    Q_PROPERTY(QStringList orientations READ orientations CONSTANT)
    Q_PROPERTY(QStringList alignments READ alignments CONSTANT)
    Q_PROPERTY(QStringList dataBindings READ dataBindings CONSTANT)
    Q_PROPERTY(QStringList shapeStyles READ shapeStyles CONSTANT)

public:
    // In the order of LabelElementKind.
    enum Kind { Text, Symbol, Line, Frame, Rectangle, Image };
    Q_ENUM(Kind)

    LabelDesignerStore *designer() const { return m_designer; }
    // Used at once, so it must not be null. The store isn't owned and has to outlive the use of
    // the setters.
    void setDesigner(LabelDesignerStore *designer);
    QString elementID() const { return m_elementID; }
    // An id that the store doesn't know leaves the fields of the element before it in place.
    void setElementID(const QString &id);
    // Cast by number, so an entry added to LabelElementKind or moved in it must be added or moved
    // in Kind too.
    Kind kind() const { return Kind(element().kind); }

    double x() const;
    // Numbers are handed to the store as they come; no range is checked in this class.
    void setX(double value);
    double y() const;
    void setY(double value);
    double width() const;
    void setWidth(double value);
    double height() const;
    void setHeight(double value);
    // The stored angle, while the canvas shows its rows with renderedRotationDegrees().
    double rotation() const;
    void setRotation(double value);
    double lineWidth() const;
    void setLineWidth(double value);
    // The element's own text, also when a data binding makes the canvas name it by something else.
    QString text() const;
    void setText(const QString &value);
    QString symbolName() const;
    void setSymbolName(const QString &value);
    QString fontName() const;
    void setFontName(const QString &value);
    bool isBold() const;
    void setIsBold(bool value);
    bool isItalic() const;
    void setIsItalic(bool value);
    QColor foreground() const;
    void setForeground(const QColor &value);
    QColor background() const;
    void setBackground(const QColor &value);
    QColor border() const;
    void setBorder(const QColor &value);
    int fontSize() const;
    void setFontSize(int points);
    bool showsBorder() const;
    void setShowsBorder(bool shows);
    int orientation() const;
    // A place outside the list is ignored without a signal, so the control isn't told to go back.
    // The setters of the other choices do the same.
    void setOrientation(int place);
    int alignment() const;
    void setAlignment(int place);
    int dataBinding() const;
    void setDataBinding(int place);
    int shapeStyle() const;
    void setShapeStyle(int place);
    QStringList orientations() const;
    QStringList alignments() const;
    // The first one is none.
    QStringList dataBindings() const;
    QStringList shapeStyles() const;

signals:
    // Sent after the copy is replaced, so that handlers already read the new values.
    void changed();

private:
    // As it was last when the element is gone.
    const LabelDesignElement &element() const { return m_element; }
    // Fetches the element from the store; does nothing without a designer.
    void read();
    // Defined in the source file, so it can be used there alone.
    template <class Value, class Field>
    void write(Field LabelDesignElement::*field, const Value &value);

    // Null until the screen sets it, which read() allows for and write() doesn't.
    LabelDesignerStore *m_designer = nullptr;
    QString m_elementID;
    // A copy and not a pointer into the store, whose elements can go away. It is also what read()
    // compares with, and holds default values until the first element is found.
    LabelDesignElement m_element;
    // Ends the notification when it is destroyed. Its callback uses this object, so it must not
    // live longer than the object does.
    QPropertyNotifier m_notifier;
};

} // namespace Orvane
