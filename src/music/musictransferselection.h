#pragma once

#include "library/mediarecords.h"
#include "library/transferlabelcontext.h"

#include <QCoreApplication>
#include <QHash>
#include <QStringList>

namespace Orvane {

class MediaLibraryRepository;

// What the music library hands over to be recorded.
struct MusicTransferSelection
{
    // In the order of the transfer.
    QStringList files;
    // Empty when the tracks don't belong to one album.
    QString suggestedDiscTitle;
    TransferLabelContext labelContext;
};

// All that can be played, by disc and track. Blocks, and throws when there is nothing.
std::vector<MediaTrack> albumTracks(MediaLibraryRepository &library, const QString &albumKey);

// Without a title the tracks' common album gives it. Blocks, and throws when a track's folder is gone.
MusicTransferSelection makeTransferSelection(
    MediaLibraryRepository &library, const std::vector<MediaTrack> &tracks, const QString &title = {});

// Answers where the folders of tracks are; looks each one up only once.
class TrackFolders
{
    Q_DECLARE_TR_FUNCTIONS(TrackFolders)

public:
    explicit TrackFolders(MediaLibraryRepository &library)
        : m_library(library)
    {
    }

    // The whole path. Throws when the music folder is gone.
    QString file(const MediaTrack &track);

private:
    MediaLibraryRepository &m_library;
    QHash<QString, QString> m_folders;
};

} // namespace Orvane
