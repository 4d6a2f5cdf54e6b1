#include "betaidstore.h"

#include "base/files.h"
#include "base/program.h"

#include <QUuid>

namespace Orvane {

using namespace Qt::StringLiterals;

static QString path() { return Program::dataFolder() + u"/anonymous-beta-id"_s; }

static QString text(const QUuid &id) { return id.toString(QUuid::WithoutBraces).toUpper(); }

QString BetaIDStore::loadOrCreate()
{
    try {
        // The id becomes part of file names, so anything else in the file counts as none.
        const QUuid id = QUuid::fromString(QString::fromUtf8(readWhole(path(), 100)).trimmed());
        if (!id.isNull())
            return text(id);
    } catch (const FileError &) {
        // None yet.
    }
    return regenerate();
}

QString BetaIDStore::regenerate()
{
    const QString id = text(QUuid::createUuid());
    try {
        createFolder(Program::dataFolder());
        writeAtomically(path(), id.toUtf8(), FileAccess::OnlyUser);
    } catch (const FileError &) {
        // Then it holds for this run.
    }
    return id;
}

} // namespace Orvane
