/*
 * Turns positions in allAppLanguages into titles and stored language values, so that the settings
 * screen can work with plain numbers.
 */
#include "settingsstore.h"

#include "base/language.h"
#include "base/settings.h"
#include "library/database.h"

namespace Orvane {

SettingsStore::SettingsStore(Settings &settings)
    : m_settings(settings)
{
}

QStringList SettingsStore::languageTitles() const
{
    QStringList titles;
    for (const AppLanguage language : allAppLanguages)
        titles << AppLanguagePreference::title(language);
    return titles;
}

int SettingsStore::language() const { return int(AppLanguagePreference::stored(m_settings)); }

void SettingsStore::setLanguage(int index)
{
    // The stored language's enum value is compared with a list position, so allAppLanguages must
    // keep the order of those values, counted from 0.
    if (index == language() || index < 0 || index >= int(allAppLanguages.size()))
        return;
    m_settings.set(
        AppLanguagePreference::key, AppLanguagePreference::rawValue(allAppLanguages[size_t(index)]));
    emit languageChanged();
    m_asksForRestart = true;
}

QString SettingsStore::databaseFile() const { return OrvaneDatabase::userFile(); }

} // namespace Orvane
