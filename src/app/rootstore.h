#pragma once

#include "hardware.h"
#include "programstore.h"
#include "settingsstore.h"

#include "backup/audiocdbackupstore.h"
#include "labels/labeldesignerstore.h"
#include "labels/labelstudiomanufacturerselection.h"
#include "labels/minidisctemplatestore.h"
#include "library/disclibrarystore.h"
#include "metadataeditor/metadataeditorstore.h"
#include "music/musicscreen.h"
#include "netmd/minidiscscreen.h"
#include "ripper/cdripperstore.h"
#include "studio/studiostore.h"
#include "transfer/transferscreen.h"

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
    Q_PROPERTY(Orvane::RootStore::SidebarDestination destination READ destination WRITE setDestination
            BINDABLE bindableDestination)
    Q_PROPERTY(Orvane::DiscLibraryStore *collection READ collection CONSTANT)
    Q_PROPERTY(Orvane::MusicPreferences *musicPreferences READ musicPreferences CONSTANT)
    Q_PROPERTY(Orvane::MusicScreen *musicScreen READ musicScreen CONSTANT)
    Q_PROPERTY(Orvane::StudioStore *studio READ studio CONSTANT)
    Q_PROPERTY(Orvane::NetMDStore *netMD READ netMD CONSTANT)
    Q_PROPERTY(Orvane::TransferStore *transfer READ transfer CONSTANT)
    Q_PROPERTY(Orvane::MiniDiscScreen *miniDiscScreen READ miniDiscScreen CONSTANT)
    Q_PROPERTY(Orvane::TransferScreen *transferScreen READ transferScreen CONSTANT)
    Q_PROPERTY(Orvane::CDRipperStore *cdRipper READ cdRipper CONSTANT)
    // That of the CD in the drive, and that of albums of the music library.
    Q_PROPERTY(Orvane::MetadataEditorStore *discEditor READ discEditor CONSTANT)
    Q_PROPERTY(Orvane::MetadataEditorStore *albumEditor READ albumEditor CONSTANT)
    Q_PROPERTY(Orvane::AudioCDBackupStore *audioCDBackup READ audioCDBackup CONSTANT)
    Q_PROPERTY(Orvane::LabelDesignerStore *labelDesigner READ labelDesigner CONSTANT)
    Q_PROPERTY(Orvane::MiniDiscTemplateStore *miniDiscTemplates READ miniDiscTemplates CONSTANT)
    Q_PROPERTY(Orvane::LabelStudioManufacturerSelection *labelManufacturers READ labelManufacturers CONSTANT)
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

    RootStore(ProgramStore &program, std::unique_ptr<OrvaneDatabase> database, const Hardware &hardware);
    ~RootStore() override;

    // Looks for recorders from now on, unless the environment says no.
    void startMonitoring();

    SidebarDestination destination() const { return m_destination; }
    void setDestination(SidebarDestination destination) { m_destination = destination; }
    QBindable<SidebarDestination> bindableDestination() { return &m_destination; }

    DiscLibraryStore *collection() { return &m_collection; }
    MusicPreferences *musicPreferences() { return &m_musicPreferences; }
    MusicLibraryStore *music() { return &m_music; }
    MusicScreen *musicScreen() { return &m_musicScreen; }
    StudioStore *studio() { return &m_studio; }
    NetMDStore *netMD() { return &m_netMD; }
    TransferStore *transfer() { return &m_transfer; }
    CDRipperStore *cdRipper() { return &m_cdRipper; }
    MetadataEditorStore *discEditor() { return &m_discEditor; }
    MetadataEditorStore *albumEditor() { return &m_albumEditor; }
    // Does nothing without a CD.
    Q_INVOKABLE void editDisc();
    AudioCDBackupStore *audioCDBackup() { return &m_audioCDBackup; }
    MiniDiscScreen *miniDiscScreen() { return &m_miniDiscScreen; }
    TransferScreen *transferScreen() { return &m_transferScreen; }
    LabelDesignerStore *labelDesigner() { return &m_labelDesigner; }
    MiniDiscTemplateStore *miniDiscTemplates() { return &m_miniDiscTemplates; }
    LabelStudioManufacturerSelection *labelManufacturers() { return &m_labelManufacturers; }
    SettingsStore *settings() { return &m_settings; }

private:
    QCoro::Task<void> takeDiscCommit(MetadataEditorCommit commit, std::optional<AudioCDInfo> disc);
    QCoro::Task<void> takeAlbumCommit(MetadataEditorCommit commit, std::optional<AudioCDInfo> disc);
    void tellMusicWhatTheRecorderCan();

    // Before the stores that work with it.
    std::unique_ptr<OrvaneDatabase> m_database;
    DiscLibraryStore m_collection;
    MusicPreferences m_musicPreferences;
    MusicLibraryStore m_music;
    MusicScreen m_musicScreen;
    StudioStore m_studio;
    NetMDStore m_netMD;
    TransferStore m_transfer;
    std::unique_ptr<DiscService> m_discService;
    std::unique_ptr<MusicBrainzService> m_musicBrainz;
    OpticalDrives m_drives;
    CDRipperStore m_cdRipper;
    MetadataEditorStore m_discEditor;
    MetadataEditorStore m_albumEditor;
    AudioCDBackupStore m_audioCDBackup;
    MiniDiscScreen m_miniDiscScreen;
    TransferScreen m_transferScreen;
    LabelDesignerStore m_labelDesigner;
    MiniDiscTemplateStore m_miniDiscTemplates;
    LabelStudioManufacturerSelection m_labelManufacturers;
    SettingsStore m_settings;
    QPropertyNotifier m_recorderNotifier;
    Q_OBJECT_BINDABLE_PROPERTY_WITH_ARGS(
        RootStore, SidebarDestination, m_destination, SidebarDestination::Collection)
};

} // namespace Orvane
