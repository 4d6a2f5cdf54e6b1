#pragma once

#include "base/bindingroom.h"

#include <QObject>
#include <QProperty>
#include <QStringList>
#include <QtQml/qqmlregistration.h>

namespace Orvane {

class Settings;

// The choices of the settings screen. Each is written the moment that it changes.
class SettingsStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(QStringList languageTitles READ languageTitles CONSTANT)
    Q_PROPERTY(int language READ language WRITE setLanguage NOTIFY languageChanged)
    // Where the collection's database is.
    Q_PROPERTY(QString databaseFile READ databaseFile CONSTANT)
    Q_PROPERTY(
        bool asksForRestart READ asksForRestart WRITE setAsksForRestart BINDABLE bindableAsksForRestart)

public:
    explicit SettingsStore(Settings &settings);

    QStringList languageTitles() const;
    int language() const;
    void setLanguage(int index);
    QString databaseFile() const;

    // A new language shows from the next start on, and the user has not been told yet.
    bool asksForRestart() const { return m_asksForRestart; }
    void setAsksForRestart(bool asks) { m_asksForRestart = asks; }
    QBindable<bool> bindableAsksForRestart() { return &m_asksForRestart; }

signals:
    void languageChanged();

private:
    Settings &m_settings;
    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY_WITH_ARGS(SettingsStore, bool, m_asksForRestart, false)
};

} // namespace Orvane
