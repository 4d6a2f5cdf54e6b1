#pragma once

#include <QCoreApplication>
#include <QString>

#include <array>

namespace Orvane {

class Settings;

enum class AppLanguage { System, German, English };

inline constexpr std::array allAppLanguages { AppLanguage::System, AppLanguage::German,
    AppLanguage::English };

// The choice of the interface's language, stored under "appearance.language".
// It takes effect at the next start.
class AppLanguagePreference
{
    Q_DECLARE_TR_FUNCTIONS(AppLanguagePreference)

public:
    static constexpr QLatin1StringView key { "appearance.language" };

    // "system", "de" and "en" as stored; any other text counts as "system".
    static QString rawValue(AppLanguage language);
    static AppLanguage fromRawValue(const QString &text);
    static QString title(AppLanguage language);

    static AppLanguage stored(const Settings &settings);

    // German or English: "system" means English where the system speaks it, German otherwise.
    static AppLanguage effective(const Settings &settings);

    // Loads the interface's texts in that language. Before any window is made.
    static void install(const Settings &settings);
};

} // namespace Orvane
