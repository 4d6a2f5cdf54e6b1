/*
 * Finds SVG symbols in the program's resources by name, to paint them in a colour or to give
 * screens their address. An unknown name paints nothing, and as an address it gives an empty one
 * and a warning.
 */
#include "symbols.h"

#include <QDir>
#include <QFile>
#include <QPainter>
#include <QSvgRenderer>

namespace Orvane {

QStringList Symbols::names()
{
    QStringList names = QDir(QStringLiteral(":/symbols")).entryList(QDir::Files, QDir::Name);
    for (QString &name : names)
        name.chop(qstrlen(".svg"));
    return names;
}

QString Symbols::file(const QString &name)
{
    const QString path = QStringLiteral(":/symbols/%1.svg").arg(name);
    return QFile::exists(path) ? path : QString();
}

void Symbols::paint(QPainter &painter, const QRectF &area, const QString &name, const QColor &color)
{
    QFile svg(file(name));
    if (svg.fileName().isEmpty() || !svg.open(QFile::ReadOnly))
        return;
    // name() gives "#rrggbb" without the alpha, so the painter's opacity has to carry that: an
    // alpha of 0.5 on a painter at 0.5 draws at 0.25.
    QSvgRenderer renderer(svg.readAll().replace("currentColor", color.name().toLatin1()));
    renderer.setAspectRatioMode(Qt::KeepAspectRatio);
    painter.save();
    painter.setOpacity(painter.opacity() * color.alphaF());
    renderer.render(&painter, area);
    painter.restore();
}

QUrl Symbols::url(const QString &name)
{
    if (name.isEmpty())
        return {};
    const QString path = file(name);
    if (path.isEmpty())
        qWarning("There is no symbol \"%s\" in symbols.txt", qPrintable(name));
    return path.isEmpty() ? QUrl() : QUrl(QStringLiteral("qrc") + path);
}

} // namespace Orvane
