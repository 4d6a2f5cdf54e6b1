#pragma once

#include "audio/audiocd.h"
#include "library/minidisc.h"
#include "library/netmddiscinfo.h"
#include "metadataeditor/metadataeditordocument.h"
#include "transfer/transfermodels.h"

#include <QCoroTask>

// What a run makes of an album on its way to the MiniDisc and into the collection.
namespace Orvane {

class DiscLibraryStore;

QStringList titlesInDiscOrder(const MetadataEditorCommit &metadata);

// The transfer list as it will be once the CD is ripped.
QList<TransferTrack> plannedTracks(const AudioCDInfo &disc, const MetadataEditorCommit &metadata);

// The disc as the recorder will find it once its tracks are gone.
NetMDDiscInfo erased(NetMDDiscInfo disc);

// The record that the collection had of the MiniDisc in the recorder before a run worked on it.
struct MiniDiscRecord
{
    // Empty for none.
    QString id;
    // It still tells of music that is gone from the disc.
    bool isMusicErased = false;
    // Which disc it is about, as NetMDStore::discChanges() counts them.
    int discChanges = 0;
};

// Without such a record, the disc gets the one that matches it, or a new one; none, and nothing written, when
// several match.
QCoro::Task<std::optional<MiniDisc>> enterInCollection(
    DiscLibraryStore &collection, NetMDDiscInfo disc, MiniDiscRecord before);

} // namespace Orvane
