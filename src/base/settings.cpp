#include "settings.h"

#include "files.h"
#include "notice.h"
#include "outcome.h"
#include "strictvalues.h"

#include <QFileInfo>
#include <QStandardPaths>
#include <QTemporaryFile>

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
    if (const auto room = attempt([this] { requireRoom(); }); room.error)
        return room.failure();
    for (auto unsaved = m_unsaved.cbegin(); unsaved != m_unsaved.cend(); ++unsaved) {
        if (unsaved->isValid())
            m_file.setValue(unsaved.key(), *unsaved);
        else
            m_file.remove(unsaved.key());
    }
    m_unsaved.clear();
    m_file.sync();
    return {};
}

// QSettings doesn't notice when its last bytes find no room, and would put an empty file in place of the old one.
void Settings::requireRoom() const
{
    const QFileInfo file(m_file.fileName());
    createFolder(file.path());
    // With what else QSettings puts there for a moment.
    qsizetype size = file.size() + 4096;
    // A letter takes up to six.
    for (auto unsaved = m_unsaved.cbegin(); unsaved != m_unsaved.cend(); ++unsaved)
        size += 6 * (unsaved.key().size() + unsaved->toString().size());
    // A link's target is replaced where it stands.
    QTemporaryFile trial((file.isSymLink() ? file.symLinkTarget() : file.filePath()) + u".XXXXXX"_s);
    if (!trial.open() || trial.write(QByteArray(size, ' ')) != size || !trial.flush())
        throw FileError::unwritable(file.filePath(), writeError(trial));
}

} // namespace Orvane
