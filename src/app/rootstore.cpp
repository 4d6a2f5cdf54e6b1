/*
 * Carries requests between the modules and tells what quitting would ruin. A store's signal
 * reaches a handler here, which passes the data to the target store and then switches
 * m_destination to the matching page. Changes of the recorder's status go to the music screen
 * without such a switch. For the quit question, one function per kind of work returns a sentence
 * or an empty text, read from the stores at that moment.
 */
#include "rootstore.h"

#include "modulestores.h"
#include "programstore.h"

#include "base/files.h"
#include "collection/collectionlabeldraft.h"

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Left by tests with a real recorder, which they need for themselves.
const QString hardwareTestMarkers[] { u"/tmp/orvane-m04-hardware-test-enabled"_s,
    u"/tmp/orvane-m04-no-disc-test-enabled"_s, u"/tmp/orvane-m05-write-test-enabled"_s,
    u"/tmp/orvane-m05-erase-test-enabled"_s };

} // namespace

RootStore::RootStore(
    ProgramStore &program, std::unique_ptr<OrvaneDatabase> database, const Hardware &hardware)
    : m_stores(std::make_unique<ModuleStores>(std::move(database), hardware))
{
    connectModules();
    addQuitReasons(program);
}

// Runs before m_stores is destroyed. The four are the senders whose signals end in handlers of
// this class; connections from store to store stay.
RootStore::~RootStore()
{
    // The stores end one after the other, and what one still hands over would reach others that are gone.
    for (QObject *store : std::initializer_list<QObject *> { collection(), music(), miniDiscScreen(), transfer() })
        store->disconnect(this);
}

// Defined here because ModuleStores is incomplete in the header. Each address stays the same for
// the life of the RootStore, as the CONSTANT properties promise.
DiscLibraryStore *RootStore::collection() const { return &m_stores->collection; }
MusicPreferences *RootStore::musicPreferences() const { return &m_stores->musicPreferences; }
MusicLibraryStore *RootStore::music() const { return &m_stores->music; }
MusicScreen *RootStore::musicScreen() const { return &m_stores->musicScreen; }
StudioStore *RootStore::studio() const { return &m_stores->studio; }
NetMDStore *RootStore::netMD() const { return &m_stores->netMD; }
TransferStore *RootStore::transfer() const { return &m_stores->transfer; }
CDRipperStore *RootStore::cdRipper() const { return &m_stores->cdRipper; }
MetadataEditorStore *RootStore::discEditor() const { return &m_stores->discEditor; }
MetadataEditorStore *RootStore::albumEditor() const { return &m_stores->albumEditor; }
AudioCDBackupStore *RootStore::audioCDBackup() const { return &m_stores->audioCDBackup; }
AudioCDWorkflowScreen *RootStore::workflowScreen() const { return &m_stores->workflowScreen; }
MiniDiscScreen *RootStore::miniDiscScreen() const { return &m_stores->miniDiscScreen; }
TransferScreen *RootStore::transferScreen() const { return &m_stores->transferScreen; }
LabelDesignerStore *RootStore::labelDesigner() const { return &m_stores->labelDesigner; }
MiniDiscTemplateStore *RootStore::miniDiscTemplates() const { return &m_stores->miniDiscTemplates; }
LabelStudioManufacturerSelection *RootStore::labelManufacturers() const
{
    return &m_stores->labelManufacturers;
}
LabelPrintStore *RootStore::labelPrinting() const { return &m_stores->labelPrinting; }
LabelStudioScreen *RootStore::labelStudio() const { return &m_stores->labelStudio; }
SettingsStore *RootStore::settings() const { return &m_stores->settings; }

// From one module to another

void RootStore::connectModules()
{
    MusicLibraryStore *const music = this->music();
    connect(music, &MusicLibraryStore::transferRequested, this, &RootStore::recordMusic);
    connect(music, &MusicLibraryStore::studioAlbumRequested, this, &RootStore::playAlbum);
    connect(music, &MusicLibraryStore::studioTracksRequested, this, &RootStore::playTracks);
    // Goes straight to the editor, so no handler here switches the destination.
    connect(music, &MusicLibraryStore::editingRequested, albumEditor(), &MetadataEditorStore::open);
    connect(cdRipper(), &CDRipperStore::importRequested, music, &MusicLibraryStore::importRippedFolder);
    connect(collection(), &DiscLibraryStore::labelsRequested, this, &RootStore::labelDisc);
    connect(miniDiscScreen(), &MiniDiscScreen::labelSetRequested, this, &RootStore::openLabelDraft);
    connect(transfer(), &TransferStore::labelSetRequested, this, &RootStore::openLabelDraft);
    // The notifier reports changes from now on, not the present value, and only while the returned
    // object is kept.
    m_recorderNotifier = netMD()->bindableStatus().addNotifier([this] { tellMusicWhatTheRecorderCan(); });
}

void RootStore::recordMusic(const MusicTransferSelection &selection)
{
    transfer()->importSelection({ .paths = selection.files,
        .suggestedDiscTitle = selection.suggestedDiscTitle,
        .preserveInputOrder = true,
        .labelContext = selection.labelContext });
    m_destination = SidebarDestination::Transfers;
}

void RootStore::playAlbum(const MediaAlbum &album)
{
    studio()->playFromLibrary(album);
    m_destination = SidebarDestination::Studio;
}

void RootStore::playTracks(const std::vector<MediaTrack> &tracks)
{
    studio()->playFromLibrary(tracks);
    m_destination = SidebarDestination::Studio;
}

void RootStore::labelDisc(const MiniDisc &disc)
{
    // Tracks and artwork are fetched by disc.id and joined with the disc in one draft, which then
    // takes the same way as those of miniDiscScreen and transfer.
    openLabelDraft(
        makeCollectionLabelDraft(disc, collection()->tracks(disc.id), collection()->artwork(disc.id)));
}

void RootStore::openLabelDraft(const LabelSetWorkflowDraft &draft)
{
    // Handed over before the switch, so that the draft is already there when the label studio
    // becomes the destination.
    labelDesigner()->setPendingWorkflowDraft(draft);
    m_destination = SidebarDestination::LabelStudio;
}

void RootStore::editDisc()
{
    const std::optional<MetadataEditorDocument> document = cdRipper()->metadata()->editorDocument();
    if (!document)
        return;
    discEditor()->open(*document);
    m_destination = SidebarDestination::Metadata;
}

void RootStore::tellMusicWhatTheRecorderCan()
{
    // Null without a connected recorder; all three modes then become NoRecorder. A recorder with
    // SP and LP2 supported and LP4 unknown gives Supported, Supported, Unknown, so "not known"
    // stays apart from "can't".
    const NetMDDeviceDescriptor *recorder = m_stores->netMD.status().connectionState.connectedDevice();
    const auto support = [recorder](NetMDDeviceFeature feature) {
        if (!recorder)
            return MiniDiscModeSupport::NoRecorder;
        switch (recorder->capabilityState(feature)) {
        case NetMDDeviceCapabilityState::Supported:
            return MiniDiscModeSupport::Supported;
        case NetMDDeviceCapabilityState::Unsupported:
            return MiniDiscModeSupport::Unsupported;
        case NetMDDeviceCapabilityState::Unknown:
            return MiniDiscModeSupport::Unknown;
        }
        // Each case returns. A new state needs a case of its own, since reaching this is undefined
        // behaviour.
        Q_UNREACHABLE();
    };
    m_stores->musicScreen.setRecorderModes({ support(NetMDDeviceFeature::SP),
        support(NetMDDeviceFeature::LP2), support(NetMDDeviceFeature::LP4) });
}

// Against quitting

void RootStore::addQuitReasons(ProgramStore &program)
{
    // The order here is the order of the sentences in the question, as QuitQuestion joins them
    // line by line and leaves out empty ones. A running rip and a running print give two lines,
    // the rip first.
    for (const auto reason : { &RootStore::recordingAtRisk, &RootStore::ripAtRisk, &RootStore::discEditAtRisk,
             &RootStore::tagsAtRisk, &RootStore::backupAtRisk, &RootStore::workflowAtRisk,
             &RootStore::labelsAtRisk, &RootStore::templateAtRisk, &RootStore::printAtRisk })
        program.quitQuestion()->addReason([this, reason] { return (this->*reason)(); });
}

QString RootStore::recordingAtRisk() const
{
    return transfer()->isTransferring() || netMD()->isRecording()
        ? tr("Gerade wird auf eine MiniDisc aufgenommen. Fertige Tracks bleiben auf der Disc, der "
             "laufende geht verloren.")
        : QString();
}

QString RootStore::ripAtRisk() const
{
    // A rip that only feeds a MiniDisc is left to workflowAtRisk(); its files aren't kept, so the
    // promise made here would be false.
    return cdRipper()->isRipping() && !isRippingForMiniDisc()
        ? tr(
            "Gerade wird eine Audio-CD gerippt. Fertige Tracks bleiben erhalten, der laufende geht verloren.")
        : QString();
}

QString RootStore::discEditAtRisk() const
{
    return collection()->hasUnsavedChanges()
        ? tr("Die Änderungen an der geöffneten MiniDisc sind noch nicht gesichert und gehen verloren.")
        : QString();
}

QString RootStore::tagsAtRisk() const
{
    // Read through the bindable, so that the question's binding notices a change and can take the
    // warning back.
    return discEditor()->bindableIsChanged().value()
        ? tr("Die Änderungen an den Metadaten der Audio-CD sind noch nicht gespeichert.")
        : QString();
}

QString RootStore::backupAtRisk() const
{
    return audioCDBackup()->isCreatingBackup()
        ? tr("Gerade wird eine Audio-CD gesichert. Das angefangene Backup geht verloren.")
        : QString();
}

bool RootStore::isRippingForMiniDisc() const
{
    const AudioCDWorkflowStore &workflow = m_stores->workflow;
    // The workflow includes no rip, yet the ripper is busy: it reads the CD only for the
    // recording. With includesRip() true the same rip counts as one to keep.
    return workflow.isRunning() && !workflow.includesRip() && cdRipper()->isRipping();
}

QString RootStore::workflowAtRisk() const
{
    // Checked first, because isRunning() is true in this case as well, and the general sentence
    // would say that results are kept.
    if (isRippingForMiniDisc())
        return tr("Der Audio-CD-Workflow liest gerade die CD für die MiniDisc ein. Die MiniDisc bleibt dann "
                  "leer.");
    return m_stores->workflow.isRunning()
        ? tr("Der Audio-CD-Workflow ist noch nicht fertig. Was er bis jetzt geschafft hat, bleibt erhalten.")
        : QString();
}

QString RootStore::labelsAtRisk() const
{
    return labelDesigner()->hasUnsavedChanges()
        ? tr("Die Änderungen am geöffneten Label-Set sind noch nicht gespeichert.")
        : QString();
}

QString RootStore::templateAtRisk() const
{
    return miniDiscTemplates()->hasUnsavedTemplate()
        ? tr("Die Eingaben unter „MiniDisc-Vorlagen“ sind noch nicht gespeichert.")
        : QString();
}

QString RootStore::printAtRisk() const
{
    return labelPrinting()->isPrinting()
        ? tr("Gerade wird ein Label-Set gedruckt. Der angefangene Druck geht verloren.")
        : QString();
}

void RootStore::startMonitoring()
{
    // Only the exact value 1 switches monitoring off; 0 or an empty value doesn't. A single marker
    // that isOwnFile accepts is enough too.
    const bool isDisabled = qEnvironmentVariable("ORVANE_DISABLE_USB_MONITORING") == u"1"_s
        || std::ranges::any_of(hardwareTestMarkers, isOwnFile);
    // The step for the program's end calls stopMonitoring() in either case, also when nothing was
    // started here.
    if (!isDisabled)
        m_stores->netMD.startMonitoring();
}

} // namespace Orvane
