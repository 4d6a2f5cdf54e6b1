#include "rootstore.h"

#include "base/files.h"
#include "base/settings.h"
#include "library/medialibraryrepository.h"
#include "library/minidiscrepository.h"
#include "ui/artworkprovider.h"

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
    : m_database(std::move(database))
    , m_musicPreferences(Orvane::Settings::standard())
    , m_music(m_musicPreferences.defaultBrowseMode())
    , m_musicScreen(m_music)
    , m_studio(Orvane::Settings::standard())
    , m_netMD(hardware.usb, Orvane::Settings::standard())
    , m_transfer(Orvane::Settings::standard())
    , m_discService(hardware.makeDiscService(hardware.scsi))
    , m_musicBrainz(hardware.makeMusicBrainz())
    , m_drives(hardware.scsi, *m_discService)
    , m_cdRipper(m_drives, *m_musicBrainz, Orvane::Settings::standard())
    , m_discEditor(*m_musicBrainz,
          [this](MetadataEditorCommit commit, std::optional<AudioCDInfo> disc) {
              return takeDiscCommit(commit, disc);
          })
    , m_albumEditor(*m_musicBrainz,
          [this](MetadataEditorCommit commit, std::optional<AudioCDInfo> disc) {
              return takeAlbumCommit(commit, disc);
          })
    , m_audioCDBackup(m_drives, *m_musicBrainz, Orvane::Settings::standard())
    , m_miniDiscScreen(m_netMD, m_collection)
    , m_transferScreen(m_transfer, m_netMD, m_collection)
    , m_labelDesigner(LabelTemplateRepository::userFolder())
    , m_miniDiscTemplates(LabelTemplateRepository::userFolder())
    , m_labelManufacturers(Orvane::Settings::standard())
    , m_settings(Orvane::Settings::standard())
{
    ArtworkProvider::addSource(u"disc"_s, [this](const QString &id) { return discArtwork(*m_database, id); });
    m_collection.configure(*m_database);

    ArtworkProvider::addSource(u"music"_s,
        [this](const QString &digest) { return MediaLibraryRepository(*m_database).artwork(digest); });
    m_music.configure(*m_database);
    m_studio.configure(*m_database);
    connect(&m_music, &MusicLibraryStore::transferRequested, this,
        [this](const MusicTransferSelection &selection) {
            m_transfer.importSelection({ .paths = selection.files,
                .suggestedDiscTitle = selection.suggestedDiscTitle,
                .preserveInputOrder = true,
                .labelContext = selection.labelContext });
            m_destination = SidebarDestination::Transfers;
        });
    connect(&m_music, &MusicLibraryStore::studioAlbumRequested, this, [this](const MediaAlbum &album) {
        m_studio.playFromLibrary(album);
        m_destination = SidebarDestination::Studio;
    });
    connect(&m_music, &MusicLibraryStore::studioTracksRequested, this,
        [this](const std::vector<MediaTrack> &tracks) {
            m_studio.playFromLibrary(tracks);
            m_destination = SidebarDestination::Studio;
        });
    connect(&m_music, &MusicLibraryStore::editingRequested, &m_albumEditor, &MetadataEditorStore::open);
    connect(&m_cdRipper, &CDRipperStore::importRequested, &m_music, &MusicLibraryStore::importRippedFolder);
    m_recorderNotifier = m_netMD.bindableStatus().addNotifier([this] { tellMusicWhatTheRecorderCan(); });

    program.quitQuestion()->addReason([this] {
        if (!m_transfer.isTransferring() && !m_netMD.isRecording())
            return QString();
        return tr("Gerade wird auf eine MiniDisc aufgenommen. Fertige Tracks bleiben auf der Disc, der "
                  "laufende geht verloren.");
    });

    program.quitQuestion()->addReason([this] {
        return m_cdRipper.isRipping()
            ? tr("Gerade wird eine Audio-CD gerippt. Fertige Tracks bleiben erhalten, der laufende geht verloren.")
            : QString();
    });

    program.quitQuestion()->addReason([this] {
        if (!m_collection.hasUnsavedChanges())
            return QString();
        return tr("Die Änderungen an der geöffneten MiniDisc sind noch nicht gesichert und gehen verloren.");
    });

    program.quitQuestion()->addReason([this] {
        return m_discEditor.bindableIsChanged().value()
            ? tr("Die Änderungen an den Metadaten der Audio-CD sind noch nicht gespeichert.")
            : QString();
    });

    program.quitQuestion()->addReason([this] {
        return m_audioCDBackup.isCreatingBackup()
            ? tr("Gerade wird eine Audio-CD gesichert. Das angefangene Backup geht verloren.")
            : QString();
    });
}

RootStore::~RootStore() = default;

void RootStore::editDisc()
{
    const std::optional<MetadataEditorDocument> document = m_cdRipper.metadata()->editorDocument();
    if (!document)
        return;
    m_discEditor.open(*document);
    m_destination = SidebarDestination::Metadata;
}

QCoro::Task<void> RootStore::takeDiscCommit(MetadataEditorCommit commit, std::optional<AudioCDInfo> disc)
{
    if (!disc || !m_cdRipper.metadata()->applyEditorCommit(commit, *disc))
        throw Error(tr("Die Audio-CD, zu der diese Metadaten gehören, liegt nicht mehr im Laufwerk."));
    co_return;
}

QCoro::Task<void> RootStore::takeAlbumCommit(MetadataEditorCommit commit, std::optional<AudioCDInfo>)
{
    return m_music.applyMetadataEditorCommit(std::move(commit));
}

void RootStore::tellMusicWhatTheRecorderCan()
{
    const NetMDDeviceDescriptor *recorder = m_netMD.status().connectionState.connectedDevice();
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
        Q_UNREACHABLE();
    };
    m_musicScreen.setRecorderModes({ support(NetMDDeviceFeature::SP), support(NetMDDeviceFeature::LP2),
        support(NetMDDeviceFeature::LP4) });
}

void RootStore::startMonitoring()
{
    const bool isDisabled = qEnvironmentVariable("ORVANE_DISABLE_USB_MONITORING") == u"1"_s
        || std::ranges::any_of(hardwareTestMarkers, isOwnFile);
    if (!isDisabled)
        m_netMD.startMonitoring();
}

} // namespace Orvane
