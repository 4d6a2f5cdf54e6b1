/*
 * Declares the object behind the main window's QML: the page that is open, the stores that the
 * pages use, and the request to edit a CD's tags. The stores themselves are in ModuleStores, seen
 * here only through a pointer, so that this header stays light. The private part has two halves:
 * handlers that take something from one store to another, and texts that say what quitting would
 * ruin. It is made once the database is open, and startMonitoring() follows after the main window
 * has been opened.
 */
#pragma once

#include "base/bindingroom.h"

#include <QObject>
#include <QObjectBindableProperty>
#include <QtQml/qqmlregistration.h>

#include <memory>
#include <vector>

// moc needs the complete types for the pointer properties. This puts the include into its
// generated code and not into every file that includes this header.
Q_MOC_INCLUDE("modulestores.h")

namespace Orvane {

// Declared only; whoever calls something on one of these includes its header himself.
class AudioCDBackupStore;
class AudioCDWorkflowScreen;
class CDRipperStore;
class DiscLibraryStore;
struct Hardware;
class LabelDesignerStore;
class LabelPrintStore;
class LabelStudioManufacturerSelection;
class LabelStudioScreen;
struct LabelSetWorkflowDraft;
struct MediaAlbum;
struct MediaTrack;
struct MiniDisc;
class MetadataEditorStore;
class MiniDiscScreen;
class MiniDiscTemplateStore;
class ModuleStores;
class MusicLibraryStore;
class MusicPreferences;
class MusicScreen;
struct MusicTransferSelection;
class NetMDStore;
class OrvaneDatabase;
class ProgramStore;
class SettingsStore;
class StudioStore;
class TransferScreen;
class TransferStore;

// What the main window shows. It carries from one module to another what the user hands over.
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
    Q_PROPERTY(Orvane::CDRipperStore *cdRipper READ cdRipper CONSTANT)
    Q_PROPERTY(Orvane::MetadataEditorStore *discEditor READ discEditor CONSTANT)
    Q_PROPERTY(Orvane::MetadataEditorStore *albumEditor READ albumEditor CONSTANT)
    Q_PROPERTY(Orvane::AudioCDBackupStore *audioCDBackup READ audioCDBackup CONSTANT)
    Q_PROPERTY(Orvane::AudioCDWorkflowScreen *workflowScreen READ workflowScreen CONSTANT)
    Q_PROPERTY(Orvane::MiniDiscScreen *miniDiscScreen READ miniDiscScreen CONSTANT)
    Q_PROPERTY(Orvane::TransferScreen *transferScreen READ transferScreen CONSTANT)
    Q_PROPERTY(Orvane::LabelDesignerStore *labelDesigner READ labelDesigner CONSTANT)
    Q_PROPERTY(Orvane::MiniDiscTemplateStore *miniDiscTemplates READ miniDiscTemplates CONSTANT)
    Q_PROPERTY(Orvane::LabelStudioManufacturerSelection *labelManufacturers READ labelManufacturers CONSTANT)
    Q_PROPERTY(Orvane::LabelPrintStore *labelPrinting READ labelPrinting CONSTANT)
    Q_PROPERTY(Orvane::LabelStudioScreen *labelStudio READ labelStudio CONSTANT)
    Q_PROPERTY(Orvane::SettingsStore *settings READ settings CONSTANT)

public:
    // Without explicit numbers the values run from 0 for Collection to 10 for Settings, so a new
    // page in the middle shifts those after it.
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
    // Lets QML use the pages by name.
    Q_ENUM(SidebarDestination)

    RootStore(ProgramStore &program, std::unique_ptr<OrvaneDatabase> database, const Hardware &hardware);
    // Not inline, as the unique_ptr must see the complete ModuleStores to delete it.
    ~RootStore() override;

    // Looks for recorders from now on, unless the environment says no.
    void startMonitoring();

    SidebarDestination destination() const { return m_destination; }
    // Assigning removes a binding on the property and notifies only when the value differs.
    void setDestination(SidebarDestination destination) { m_destination = destination; }
    QBindable<SidebarDestination> bindableDestination() { return &m_destination; }

    // The pointers here and below belong to ModuleStores and last no longer than this object.
    DiscLibraryStore *collection() const;
    MusicPreferences *musicPreferences() const;
    // Not a property: connectModules() needs it, while QML gets musicScreen and musicPreferences.
    MusicLibraryStore *music() const;
    MusicScreen *musicScreen() const;
    StudioStore *studio() const;
    NetMDStore *netMD() const;
    TransferStore *transfer() const;
    CDRipperStore *cdRipper() const;
    MetadataEditorStore *discEditor() const;
    MetadataEditorStore *albumEditor() const;
    AudioCDBackupStore *audioCDBackup() const;
    AudioCDWorkflowScreen *workflowScreen() const;
    MiniDiscScreen *miniDiscScreen() const;
    TransferScreen *transferScreen() const;
    LabelDesignerStore *labelDesigner() const;
    MiniDiscTemplateStore *miniDiscTemplates() const;
    LabelStudioManufacturerSelection *labelManufacturers() const;
    LabelPrintStore *labelPrinting() const;
    LabelStudioScreen *labelStudio() const;
    SettingsStore *settings() const;

    // Opens the CD's tags in the editor. Does nothing without a CD.
    Q_INVOKABLE void editDisc();

private:
    // Called once, by the constructor; a second call would deliver each request twice.
    void connectModules();
    // The handlers from here to openLabelDraft() end by changing the destination, labelDisc() by
    // way of openLabelDraft().
    void recordMusic(const MusicTransferSelection &selection);
    void playAlbum(const MediaAlbum &album);
    void playTracks(const std::vector<MediaTrack> &tracks);
    void labelDisc(const MiniDisc &disc);
    void openLabelDraft(const LabelSetWorkflowDraft &draft);
    // Runs when the recorder's status changes, not at the start.
    void tellMusicWhatTheRecorderCan();

    // What would be lost if the program ended now; empty texts for nothing.
    void addQuitReasons(ProgramStore &program);
    // All nine share one signature, because addQuitReasons() lists them as member pointers of one
    // type.
    QString recordingAtRisk() const;
    QString ripAtRisk() const;
    QString backupAtRisk() const;
    QString workflowAtRisk() const;
    QString discEditAtRisk() const;
    QString tagsAtRisk() const;
    QString labelsAtRisk() const;
    QString templateAtRisk() const;
    QString printAtRisk() const;
    // Whose files nobody keeps.
    bool isRippingForMiniDisc() const;

    // Declared first and so destroyed last of the members: the notifier below is gone before the
    // status it watches.
    const std::unique_ptr<ModuleStores> m_stores;
    QPropertyNotifier m_recorderNotifier;
    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY_WITH_ARGS(
        RootStore, SidebarDestination, m_destination, SidebarDestination::Collection)
};

} // namespace Orvane
