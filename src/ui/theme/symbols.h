#pragma once

#include <QObject>
#include <QStringList>
#include <QUrl>
#include <QtQmlIntegration>

class QColor;
class QPainter;
class QRectF;

namespace Orvane {

// The pictures behind symbol names such as "folder.badge.plus"; symbols.txt is their table.
//   icon.source: Symbols.url("trash")
class Symbols : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(QStringList names READ names CONSTANT)

public:
    static QStringList names();

    // The SVG file's path, empty for an unknown name.
    static QString file(const QString &name);

    // Draws the symbol in one colour, as large as fits into the middle of the area.
    // An unknown name draws nothing.
    static void paint(QPainter &painter, const QRectF &area, const QString &name, const QColor &color);

    // For screens: empty for no name, and a warning for an unknown one.
    Q_INVOKABLE static QUrl url(const QString &name);
};

} // namespace Orvane
