/*
 * Decides between German and English and loads the matching texts. The stored text goes through
 * fromRawValue() to stored(), and effective() then settles "system" by the system's first
 * language. The interface's texts are German in the source, so German only needs Qt's translation
 * and English only the program's own. install() needs the application object, which owns the
 * translators.
 */
#include "language.h"

#include "settings.h"

#include <QLibraryInfo>
#include <QLocale>
#include <QTranslator>

namespace Orvane {

using namespace Qt::StringLiterals;

QString AppLanguagePreference::rawValue(AppLanguage language)
{
    switch (language) {
    case AppLanguage::German:
        return u"de"_s;
    case AppLanguage::English:
        return u"en"_s;
    case AppLanguage::System:
        break;
    }
    return u"system"_s;
}

AppLanguage AppLanguagePreference::fromRawValue(const QString &text)
{
    // Searches through rawValue(), so that both directions agree. A new language is only found
    // once it stands in allAppLanguages.
    for (const AppLanguage language : allAppLanguages) {
        if (rawValue(language) == text)
            return language;
    }
    return AppLanguage::System;
}

QString AppLanguagePreference::title(AppLanguage language)
{
    switch (language) {
    case AppLanguage::German:
        return tr("Deutsch");
    case AppLanguage::English:
        return tr("English");
    case AppLanguage::System:
        break;
    }
    return tr("System");
}

AppLanguage AppLanguagePreference::stored(const Settings &settings)
{
    return fromRawValue(settings.text(key));
}

AppLanguage AppLanguagePreference::effective(const Settings &settings)
{
    const AppLanguage language = stored(settings);
    if (language != AppLanguage::System)
        return language;
    const QStringList wanted = QLocale::system().uiLanguages();
    // Only the first choice counts: a system with French before English gets German, as does one
    // that names no language.
    const bool isEnglish = !wanted.isEmpty() && QLocale(wanted.first()).language() == QLocale::English;
    return isEnglish ? AppLanguage::English : AppLanguage::German;
}

void AppLanguagePreference::install(const Settings &settings)
{
    const AppLanguage language = effective(settings);
    const auto load = [](const QString &file, const QString &folder) {
        auto *texts = new QTranslator(QCoreApplication::instance());
        // When the file can't be loaded, the texts stay as they are in the source.
        if (texts->load(file, folder))
            QCoreApplication::installTranslator(texts);
        else
            delete texts;
    };
    // Numbers and dates go with the chosen language; a region that speaks it keeps its own.
    const QLocale chosen = language == AppLanguage::German ? QLocale(QLocale::German)
                                                           : QLocale(QLocale::English, QLocale::UnitedKingdom);
    // Compares languages, not regions: German chosen on an Austrian system keeps the Austrian
    // formats, while English chosen there brings the British ones. With "system" the locale stays
    // untouched, even if the texts are in another language.
    if (stored(settings) != AppLanguage::System && QLocale::system().language() != chosen.language())
        QLocale::setDefault(chosen);
    // Qt's own texts, such as those of the file dialog, are English in the source.
    if (language == AppLanguage::German)
        load(u"qtbase_de"_s, QLibraryInfo::path(QLibraryInfo::TranslationsPath));
    else
        load(u"orvane_en"_s, u":/translations"_s);
}

} // namespace Orvane
