/*
 * Builds the stores of all modules and ties them together. The constructor hands stores the
 * earlier ones they work with, then gives the database to the collection, the music library and
 * the studio. The two metadata editors get a callback each: a commit goes through it to the CD
 * ripper or to the music library, and a text comes back as the result.
 */
#include "modulestores.h"

#include "base/settings.h"
#include "library/medialibraryrepository.h"
#include "library/minidiscrepository.h"
#include "ui/artworkprovider.h"

namespace Orvane {

using namespace Qt::StringLiterals;

// Members are made in the order of the header, whatever the order here. So drives may use
// discService, and cdRipper both drives and musicBrainz.
ModuleStores::ModuleStores(std::unique_ptr<OrvaneDatabase> openedDatabase, const Hardware &hardware)
    : database(std::move(openedDatabase))
    , musicPreferences(Settings::standard())
    , music(musicPreferences.defaultBrowseMode())
    , musicScreen(music)
    , studio(Settings::standard())
    , netMD(hardware.usb, Settings::standard())
    , transfer(Settings::standard())
    , discService(hardware.makeDiscService(hardware.scsi))
    , musicBrainz(hardware.makeMusicBrainz())
    , drives(hardware.scsi, *discService)
    , cdRipper(drives, *musicBrainz, Settings::standard())
    , discEditor(*musicBrainz,
          [this](MetadataEditorCommit commit, std::optional<AudioCDInfo> disc) {
              return takeDiscCommit(commit, disc);
          })
    , albumEditor(*musicBrainz,
          [this](MetadataEditorCommit commit, std::optional<AudioCDInfo> disc) {
              return takeAlbumCommit(commit, disc);
          })
    , audioCDBackup(drives, *musicBrainz, Settings::standard())
    , workflow({ drives, cdRipper, audioCDBackup, transfer, netMD, music, collection })
    , workflowScreen(workflow)
    , miniDiscScreen(netMD, collection)
    , transferScreen(transfer, netMD, collection)
    , labelDesigner(LabelTemplateRepository::userFolder())
    , miniDiscTemplates(LabelTemplateRepository::userFolder())
    , labelManufacturers(Settings::standard())
    , labelPrinting(hardware.usb, Settings::standard())
    , labelStudio(labelDesigner, miniDiscTemplates, labelManufacturers, labelPrinting, Settings::standard())
    , settings(Settings::standard())
{
    // Artwork is read at each call, by id for discs and by digest for music.
    ArtworkProvider::addSource(u"disc"_s, [this](const QString &id) { return discArtwork(*database, id); });
    ArtworkProvider::addSource(u"music"_s,
        [this](const QString &digest) { return MediaLibraryRepository(*database).artwork(digest); });
    collection.configure(*database);
    music.configure(*database);
    studio.configure(*database);
}

ModuleStores::~ModuleStores() = default;

QCoro::Task<QString> ModuleStores::takeDiscCommit(
    MetadataEditorCommit commit, std::optional<AudioCDInfo> disc)
{
    // A throw in a coroutine is kept in its task and comes out where that is awaited.
    if (!disc || !cdRipper.metadata()->applyEditorCommit(commit, *disc))
        throw Error(tr("Die Audio-CD, zu der diese Metadaten gehören, liegt nicht mehr im Laufwerk."));
    // Both have taken their tags at their start.
    if (cdRipper.workflowClaim().refuses({}))
        co_return tr("Der laufende Workflow verwendet noch die bisherigen.");
    // An empty text means that there is no hint to give.
    co_return cdRipper.isRipping() ? tr("Der laufende Rip verwendet noch die bisherigen.") : QString();
}

QCoro::Task<QString> ModuleStores::takeAlbumCommit(MetadataEditorCommit commit, std::optional<AudioCDInfo>)
{
    // The disc is ignored here. The library is awaited, so that a failure in it reaches whoever
    // awaits this task.
    co_await music.applyMetadataEditorCommit(std::move(commit));
    co_return QString();
}

} // namespace Orvane
