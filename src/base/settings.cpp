#include "settings.h"

#include "strictvalues.h"

#include <QStandardPaths>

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

bool Settings::contains(const QString &key) const { return m_file.contains(key); }

QString Settings::text(const QString &key, const QString &fallback) const
{
    const QVariant value = m_file.value(key);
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

QByteArray Settings::bytes(const QString &key) const { return m_file.value(key).toByteArray(); }

void Settings::set(const QString &key, const QVariant &value)
{
    if (m_file.contains(key) && m_file.value(key) == value)
        return;
    m_file.setValue(key, value);
    m_file.sync();
    emit changed(key);
}

void Settings::remove(const QString &key)
{
    if (!m_file.contains(key))
        return;
    m_file.remove(key);
    m_file.sync();
    emit changed(key);
}

} // namespace Orvane
