#include "betaidstore.h"

#include "base/files.h"
#include "base/newid.h"
#include "base/program.h"

#include <QUuid>

namespace Orvane {

using namespace Qt::StringLiterals;

static QString path() { return Program::dataFolder() + u"/anonymous-beta-id"_s; }

QString BetaIDStore::loadOrCreate()
{
    try {
        // The id becomes part of file names, so anything else in the file counts as none.
        const QUuid id = QUuid::fromString(QString::fromUtf8(readWhole(path(), 100)).trimmed());
        if (!id.isNull())
            return idText(id);
    } catch (const FileError &) {
        // None yet.
    }
    return regenerate();
}

QString BetaIDStore::regenerate()
{
    const QString id = newID();
    try {
        createFolder(Program::dataFolder());
        writeAtomically(path(), id.toUtf8(), FileAccess::OnlyUser);
    } catch (const FileError &) {
        // Then it holds for this run.
    }
    return id;
}

} // namespace Orvane
