#pragma once

#include "audio/audiocd.h"
#include "musicbrainz/musicbrainzdiscreference.h"
#include "musicbrainz/musicbrainzrecords.h"

#include <QtQml/qqmlregistration.h>

namespace Orvane {

// What is known of the disc that is to be backed up: from itself, and from MusicBrainz when that knows it.
struct AudioCDBackupInspection
{
    Q_GADGET
    QML_VALUE_TYPE(audioCDBackupInspection)
    Q_PROPERTY(QString driveName READ driveName CONSTANT)
    Q_PROPERTY(QString artist READ artist CONSTANT)
    Q_PROPERTY(QString album READ album CONSTANT)
    // Empty when unknown.
    Q_PROPERTY(QString year READ yearText CONSTANT)
    Q_PROPERTY(int trackCount READ trackCount CONSTANT)
    Q_PROPERTY(double seconds READ seconds CONSTANT)
    Q_PROPERTY(QString discID READ stableDiscID CONSTANT)
    Q_PROPERTY(QString barcode READ barcode CONSTANT)

public:
    AudioCDInfo disc;
    std::optional<MusicBrainzDiscReference> discReference;
    std::optional<MusicBrainzRelease> release;

    QString driveName() const { return disc.driveName; }
    int trackCount() const { return int(disc.tracks.size()); }
    double seconds() const;
    // Never empty.
    QString artist() const;
    QString album() const;
    std::optional<qint64> year() const;
    QString yearText() const { return year() ? QString::number(*year()) : QString(); }
    // Empty when unknown.
    QString barcode() const;

    // The same at each insertion: MusicBrainz's id, or "toc-" and 16 digits for a disc that can't have one.
    QString stableDiscID() const;

    struct TrackTexts
    {
        QString title;
        QString artist;
    };
    // Absent for a number that nobody lists.
    std::optional<TrackTexts> trackMetadata(int number) const;

    bool operator==(const AudioCDBackupInspection &) const = default;
};

} // namespace Orvane
