#pragma once

#include "settingsstore.h"
#include "sidebarmodel.h"

#include "diagnostics/betadiagnosticsstore.h"
#include "library/disclibrarystore.h"

#include <QObject>
#include <QObjectBindableProperty>
#include <QtQml/qqmlregistration.h>

namespace Orvane {

// What the main window shows, and the stores of all modules, which live as long as it.
class RootStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(Orvane::RootStore::SidebarDestination destination READ destination WRITE setDestination BINDABLE bindableDestination)
    Q_PROPERTY(Orvane::SidebarModel *sidebar READ sidebar CONSTANT)
    Q_PROPERTY(Orvane::BetaDiagnosticsStore *diagnostics READ diagnostics CONSTANT)
    Q_PROPERTY(Orvane::DiscLibraryStore *collection READ collection CONSTANT)
    Q_PROPERTY(Orvane::SettingsStore *settings READ settings CONSTANT)

public:
    enum class SidebarDestination {
        Collection,
        Music,
        Studio,
        CDRipper,
        AudioCDBackup,
        Workflow,
        Metadata,
        MiniDisc,
        Transfers,
        LabelStudio,
        Settings,
    };
    Q_ENUM(SidebarDestination)

    explicit RootStore(std::unique_ptr<OrvaneDatabase> database);
    ~RootStore() override;

    SidebarDestination destination() const { return m_destination; }
    void setDestination(SidebarDestination destination) { m_destination = destination; }
    QBindable<SidebarDestination> bindableDestination() { return &m_destination; }

    SidebarModel *sidebar() { return &m_sidebar; }
    BetaDiagnosticsStore *diagnostics() { return &m_diagnostics; }
    DiscLibraryStore *collection() { return &m_collection; }
    SettingsStore *settings() { return &m_settings; }

private:
    // First, so that it is the last to go: until then every module may log.
    BetaDiagnosticsStore m_diagnostics;
    // Before the stores that work with it.
    std::unique_ptr<OrvaneDatabase> m_database;
    SidebarModel m_sidebar;
    DiscLibraryStore m_collection;
    SettingsStore m_settings;
    Q_OBJECT_BINDABLE_PROPERTY_WITH_ARGS(RootStore, SidebarDestination, m_destination, SidebarDestination::Collection)
};

} // namespace Orvane
