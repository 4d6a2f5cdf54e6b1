#pragma once

#include "minidiscmediacatalog.h"

#include "base/bindingroom.h"
#include "base/serialqueue.h"

#include <QCoroTask>
#include <QObject>
#include <QObjectBindableProperty>
#include <QtQml/qqmlregistration.h>

namespace Orvane {

// The user's own media, and the user's own labels for those of the built-in catalogue. Lists change at once;
// their files follow on a worker.
class MiniDiscTemplateStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    // Why a file could not be read or written; empty again once one was.
    Q_PROPERTY(QString lastError READ lastError BINDABLE bindableLastError)
    // Something typed into the template window, which says so, is not saved yet.
    Q_PROPERTY(bool hasUnsavedTemplate READ hasUnsavedTemplate WRITE setHasUnsavedTemplate BINDABLE
            bindableHasUnsavedTemplate)

public:
    // The user's own folder, or one for tests.
    explicit MiniDiscTemplateStore(const QString &folder);

    const std::vector<UserMiniDiscTemplate> &templates() const { return m_templates.value(); }
    QBindable<std::vector<UserMiniDiscTemplate>> bindableTemplates() { return &m_templates; }
    const std::vector<StandardMiniDiscTemplateOverride> &overrides() const { return m_overrides.value(); }
    QBindable<std::vector<StandardMiniDiscTemplateOverride>> bindableOverrides() { return &m_overrides; }
    QString lastError() const { return m_lastError; }
    QBindable<QString> bindableLastError() { return &m_lastError; }
    bool hasUnsavedTemplate() const { return m_hasUnsavedTemplate; }
    void setHasUnsavedTemplate(bool has) { m_hasUnsavedTemplate = has; }
    QBindable<bool> bindableHasUnsavedTemplate() { return &m_hasUnsavedTemplate; }

    // All media that there are now.
    MiniDiscMediaCatalog catalog() const;

    // These three only make a template; save() stores it.
    UserMiniDiscTemplate makeNewTemplate() const;
    UserMiniDiscTemplate duplicate(
        const MiniDiscMediaProfile &medium, const MiniDiscMediaCatalog &catalog) const;
    // A built-in medium with the labels that it has now; absent for any other id.
    std::optional<UserMiniDiscTemplate> editableStandardTemplate(const QString &mediaProfileID) const;

    bool hasOverride(const QString &mediaProfileID) const;

    // Sizes that no label can have become the nearest possible ones.
    void save(UserMiniDiscTemplate entry);
    void remove(const QString &templateID);
    void saveOverride(const QString &mediaProfileID, std::vector<MiniDiscLabelProfile> labelProfiles);
    void resetOverride(const QString &mediaProfileID);

private:
    struct File
    {
        QString path;
        bool isUnreadable = false;
    };

    template <class Entry>
    std::vector<Entry> read(File &file);
    template <class Entry>
    QCoro::Task<void> write(std::shared_ptr<File> file, std::vector<Entry> entries);

    const std::shared_ptr<File> m_templatesFile;
    const std::shared_ptr<File> m_overridesFile;
    QProperty<std::vector<UserMiniDiscTemplate>> m_templates;
    QProperty<std::vector<StandardMiniDiscTemplateOverride>> m_overrides;
    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY(MiniDiscTemplateStore, QString, m_lastError)
    Q_OBJECT_BINDABLE_PROPERTY_WITH_ARGS(MiniDiscTemplateStore, bool, m_hasUnsavedTemplate, false)
    SerialQueue m_queue;
};

} // namespace Orvane
