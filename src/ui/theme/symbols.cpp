#include "symbols.h"

#include <QDir>
#include <QFile>
#include <QPainter>
#include <QSvgRenderer>

#include <map>
#include <memory>

namespace Orvane {

namespace {

// Null for an unknown name. Reading a symbol takes longer than drawing it, and while something is dragged
// across a label, its symbols are drawn with each step.
QSvgRenderer *rendererFor(const QString &name, const QString &color)
{
    constexpr qsizetype mostKept = 100;
    thread_local std::map<std::pair<QString, QString>, std::unique_ptr<QSvgRenderer>> kept;
    if (const auto found = kept.find({ name, color }); found != kept.end())
        return found->second.get();

    QFile svg(Symbols::file(name));
    if (svg.fileName().isEmpty() || !svg.open(QFile::ReadOnly))
        return nullptr;
    if (std::ssize(kept) == mostKept)
        kept.clear();
    auto renderer = std::make_unique<QSvgRenderer>(svg.readAll().replace("currentColor", color.toLatin1()));
    renderer->setAspectRatioMode(Qt::KeepAspectRatio);
    return (kept[{ name, color }] = std::move(renderer)).get();
}

} // namespace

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
    QSvgRenderer *renderer = rendererFor(name, color.name());
    if (!renderer)
        return;
    painter.save();
    painter.setOpacity(painter.opacity() * color.alphaF());
    renderer->render(&painter, area);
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
