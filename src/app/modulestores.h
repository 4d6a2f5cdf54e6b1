/*
 * Holds the stores of the modules side by side for as long as the RootStore lives. A store is
 * declared after those it is given by reference, which makes the order of the members a rule to
 * keep: C++ constructs them from top to bottom and destroys them from bottom to top.
 */
#pragma once

#include "hardware.h"
#include "settingsstore.h"

#include "backup/audiocdbackupstore.h"
#include "labels/labeldesignerstore.h"
#include "labels/labelstudiomanufacturerselection.h"
#include "labels/minidisctemplatestore.h"
#include "labelstudio/labelstudioscreen.h"
#include "library/disclibrarystore.h"
#include "metadataeditor/metadataeditorstore.h"
#include "music/musicscreen.h"
#include "netmd/minidiscscreen.h"
#include "printing/labelprintstore.h"
#include "ripper/cdripperstore.h"
#include "studio/studiostore.h"
#include "transfer/transferscreen.h"
#include "workflow/audiocdworkflowscreen.h"

#include <QCoreApplication>

namespace Orvane {

// The stores of all modules, in the order in which they are made. Each ends before those above it.
class ModuleStores
{
    Q_DECLARE_TR_FUNCTIONS(ModuleStores)

public:
    ModuleStores(std::unique_ptr<OrvaneDatabase> openedDatabase, const Hardware &hardware);
    ~ModuleStores();
    // The callbacks of the editors capture this, and stores are given references to their
    // neighbours, so the address must not change.
    Q_DISABLE_COPY_MOVE(ModuleStores)

    std::unique_ptr<OrvaneDatabase> database;
    DiscLibraryStore collection;
    MusicPreferences musicPreferences;
    MusicLibraryStore music;
    MusicScreen musicScreen;
    StudioStore studio;
    NetMDStore netMD;
    TransferStore transfer;
    // Pointers, because the functions in Hardware decide which implementation is made.
    std::unique_ptr<DiscService> discService;
    std::unique_ptr<MusicBrainzService> musicBrainz;
    OpticalDrives drives;
    CDRipperStore cdRipper;
    // That of the CD in the drive, and that of albums of the music library.
    MetadataEditorStore discEditor;
    MetadataEditorStore albumEditor;
    AudioCDBackupStore audioCDBackup;
    // Is given seven of the objects above, so it can't move up past audioCDBackup.
    AudioCDWorkflowStore workflow;
    AudioCDWorkflowScreen workflowScreen;
    MiniDiscScreen miniDiscScreen;
    TransferScreen transferScreen;
    LabelDesignerStore labelDesigner;
    MiniDiscTemplateStore miniDiscTemplates;
    LabelStudioManufacturerSelection labelManufacturers;
    LabelPrintStore labelPrinting;
    LabelStudioScreen labelStudio;
    SettingsStore settings;

private:
    // Both return a hint as text, or an empty one when there is none.
    QCoro::Task<QString> takeDiscCommit(MetadataEditorCommit commit, std::optional<AudioCDInfo> disc);
    QCoro::Task<QString> takeAlbumCommit(MetadataEditorCommit commit, std::optional<AudioCDInfo> disc);
};

} // namespace Orvane
