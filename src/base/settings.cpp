#include "settings.h"

#include "files.h"
#include "notice.h"
#include "outcome.h"
#include "strictvalues.h"

#include <QFileInfo>
#include <QStandardPaths>
#include <QTemporaryFile>

#include <algorithm>
#include <cstdio>

namespace Orvane {

using namespace Qt::StringLiterals;

Settings::Settings()
    : Settings(
        QStandardPaths::writableLocation(QStandardPaths::GenericConfigLocation) + u"/Orvane/Orvane.conf"_s)
{
}

Settings::Settings(const QString &file)
    : m_file(file, QSettings::IniFormat)
{
}

Settings &Settings::standard()
{
    static Settings settings;
    return settings;
}

QVariant Settings::value(const QString &key) const
{
    const auto unsaved = m_unsaved.constFind(key);
    return unsaved == m_unsaved.cend() ? m_file.value(key) : *unsaved;
}

bool Settings::contains(const QString &key) const { return value(key).isValid(); }

QString Settings::text(const QString &key, const QString &fallback) const
{
    const QVariant value = this->value(key);
    // A text with commas that was written by hand comes back as a list.
    if (value.typeId() == QMetaType::QStringList)
        return value.toStringList().join(u", "_s);
    return value.isValid() ? value.toString() : fallback;
}

bool Settings::flag(const QString &key, bool fallback) const
{
    const QString stored = text(key);
    if (stored == "true"_L1 || stored == "1"_L1)
        return true;
    if (stored == "false"_L1 || stored == "0"_L1)
        return false;
    return fallback;
}

qint64 Settings::integer(const QString &key, qint64 fallback) const
{
    return parseInteger(text(key)).value_or(fallback);
}

double Settings::number(const QString &key, double fallback) const
{
    return parseNumber(text(key)).value_or(fallback);
}

QByteArray Settings::bytes(const QString &key) const { return value(key).toByteArray(); }

void Settings::set(const QString &key, const QVariant &value)
{
    if (!contains(key) || this->value(key) != value)
        change(key, value);
}

void Settings::remove(const QString &key)
{
    if (contains(key))
        change(key, {});
}

void Settings::change(const QString &key, const QVariant &value)
{
    const bool isKnownToFail = !m_unsaved.isEmpty();
    m_unsaved.insert(key, value);
    const QString failure = save();
    if (!failure.isEmpty() && !isKnownToFail)
        Notice::shared().tell(tr("Einstellungen lassen sich zurzeit nicht speichern. Was du änderst, gilt, bis du "
                                 "Orvane beendest; dann wird es noch einmal versucht.")
            + u"\n\n"_s + failure);
    emit changed(key);
}

QString Settings::save()
{
    if (m_unsaved.isEmpty())
        return {};
    const QFileInfo file(m_file.fileName());
    // A link's target is replaced where it stands.
    const QString path = file.isSymLink() ? file.symLinkTarget() : file.filePath();
    QTemporaryFile before(path + u".XXXXXX"_s);
    if (const auto room = attempt([&] { prepareSaving(before); }); room.error)
        return room.failure();
    for (auto unsaved = m_unsaved.cbegin(); unsaved != m_unsaved.cend(); ++unsaved) {
        if (unsaved->isValid())
            m_file.setValue(unsaved.key(), *unsaved);
        else
            m_file.remove(unsaved.key());
    }
    m_file.sync();
    if (!isWhole()) {
        // Another program has taken the room in this very moment.
        const QString reason = writeError(before);
        if (std::rename(QFile::encodeName(before.fileName()), QFile::encodeName(path)) == 0)
            before.setAutoRemove(false);
        return FileError::unwritable(path, reason).description();
    }
    m_unsaved.clear();
    return {};
}

// QSettings says nothing when it may not write the file. Nor does it notice when its last bytes find no room,
// and puts an empty or cut-off file in place of the old one, whose contents are kept for that case.
void Settings::prepareSaving(QTemporaryFile &before) const
{
    QFile file(m_file.fileName());
    createFolder(QFileInfo(file).path());
    if (file.exists() && !file.open(QIODevice::ReadWrite))
        throw FileError::unwritable(file.fileName(), file.errorString());
    const QByteArray contents = file.isOpen() ? file.readAll() : QByteArray();
    // With what else QSettings puts there for a moment, all in whole blocks.
    qsizetype size = contents.size() + 4 * 4096;
    // A letter takes up to six.
    for (auto unsaved = m_unsaved.cbegin(); unsaved != m_unsaved.cend(); ++unsaved)
        size += 6 * (unsaved.key().size() + unsaved->toString().size());
    const QByteArray trial = contents + QByteArray(size, ' ');
    if (!before.open() || before.write(trial) != trial.size() || !before.flush()
        || !before.resize(contents.size()))
        throw FileError::unwritable(file.fileName(), writeError(before));
}

bool Settings::isWhole() const
{
    QFile file(m_file.fileName());
    if (!file.open(QIODevice::ReadOnly))
        return m_file.allKeys().isEmpty();
    // Each value has a line of its own, and each line an end.
    const QList<QByteArray> lines = file.readAll().split('\n');
    const auto values
        = std::ranges::count_if(lines, [](const QByteArray &line) { return line.contains('='); });
    return lines.last().isEmpty() && values >= m_file.allKeys().size();
}

} // namespace Orvane
