/*
 * Builds the two texts that describe a disc image: a CUE sheet for players and a JSON manifest
 * with the details of disc, drive and reading. Both take names from the inspection and positions
 * from the table of contents, and only return the content; writing it is up to the caller.
 * Positions within the image count from the first track's start sector, not from LBA 0.
 */
#include "backupdescription.h"

#include "base/program.h"

#include <QDateTime>
#include <QFileInfo>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QStringList>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// An audio CD plays 75 sectors a second; they are also the frames of a CUE position.
constexpr int sectorsPerSecond = 75;

// A text can neither end early nor begin a line of its own.
QString quoted(QString text)
{
    // One character replaces one other, so the length stays: Say "Hi" becomes "Say 'Hi'" with its
    // outer quotes.
    for (QChar &letter : text) {
        if (letter == u'"')
            letter = u'\'';
        else if (letter.category() == QChar::Other_Control || letter.category() == QChar::Separator_Line
            || letter.category() == QChar::Separator_Paragraph)
            letter = u' ';
    }
    return u'"' + text + u'"';
}

// Pads but never cuts: 7 becomes "07", 100 stays "100".
QString twoDigits(int number) { return u"%1"_s.arg(number, 2, 10, QChar(u'0')); }

// Minutes, seconds and frames, with no hours: sector 10000 is 133 seconds and 25 frames, so
// "02:13:25".
QString position(int sector)
{
    return twoDigits(sector / sectorsPerSecond / 60) + u':' + twoDigits(sector / sectorsPerSecond % 60) + u':'
        + twoDigits(sector % sectorsPerSecond);
}

// The cast comes before the division, else 100 sectors would give 1 second instead of 1.33.
double seconds(int sectors) { return double(sectors) / sectorsPerSecond; }

// Without the folder, so that the manifest's file names still hold after the backup is moved.
QString fileName(const QString &path) { return QFileInfo(path).fileName(); }

} // namespace

QString cueSheet(
    const AudioCDBackupInspection &inspection, const DiscTableOfContents &toc, const QString &binFileName)
{
    QStringList lines { u"PERFORMER "_s + quoted(inspection.artist()),
        u"TITLE "_s + quoted(inspection.album()), u"FILE "_s + quoted(binFileName) + u" BINARY"_s };
    for (const DiscTrack &track : toc.tracks) {
        lines << u"  TRACK "_s + twoDigits(track.number) + u" AUDIO"_s;
        // A track without metadata gets empty texts, so it keeps just its TRACK and INDEX lines.
        const auto texts
            = inspection.trackMetadata(track.number).value_or(AudioCDBackupInspection::TrackTexts());
        if (const QString title = texts.title.trimmed(); !title.isEmpty())
            lines << u"    TITLE "_s + quoted(title);
        if (const QString artist = texts.artist.trimmed(); !artist.isEmpty())
            lines << u"    PERFORMER "_s + quoted(artist);
        // With a first track at sector 32, a track at 782 gets 750, which is "00:10:00". An empty
        // table never enters the loop, so front() has a track here.
        lines << u"    INDEX 01 "_s + position(track.startSector - toc.tracks.front().startSector);
    }
    return lines.join(u'\n') + u'\n';
}

QByteArray backupManifest(const AudioCDBackupInspection &inspection, const NativeCDBackupSource &source,
    const AudioCDBackupPlan &plan, const QString &sha256, int readErrorCount, int retryCount)
{
    const DiscTableOfContents &toc = source.toc;
    // Guards front() against an empty table.
    const int firstSector = toc.tracks.empty() ? 0 : toc.tracks.front().startSector;
    // The lead-out begins right after the last track, so the difference is the count itself: 32 to
    // 10032 makes 10000 sectors.
    const int totalSectors = toc.leadOutSector - firstSector;
    QJsonArray tracks;
    for (const DiscTrack &track : toc.tracks) {
        const auto texts = inspection.trackMetadata(track.number);
        // The numbered title stands in just when the track has no texts at all.
        tracks.append(QJsonObject { { u"trackNumber"_s, track.number },
            { u"title"_s, texts ? texts->title : u"Track "_s + twoDigits(track.number) },
            { u"startLBA"_s, track.startSector }, { u"endLBA"_s, track.endSector },
            { u"sectorCount"_s, track.sectorCount() },
            { u"relativeStartSector"_s, track.startSector - firstSector },
            { u"durationSeconds"_s, seconds(track.sectorCount()) }, { u"controlFlags"_s, track.controlFlags },
            { u"isAudio"_s, track.isAudio() } });
    }
    // The status is a constant and nothing is checked here, so call this once the image has been
    // verified. The track count is cast because a JSON value has no constructor for size_t.
    QJsonObject manifest { { u"formatVersion"_s, 1 },
        { u"createdAt"_s, QDateTime::currentDateTimeUtc().toString(Qt::ISODate) },
        { u"applicationVersion"_s, Program::version() }, { u"artist"_s, inspection.artist() },
        { u"album"_s, inspection.album() }, { u"discID"_s, inspection.stableDiscID() },
        { u"driveName"_s, source.drive.displayName() }, { u"firstTrackNumber"_s, toc.firstTrack },
        { u"lastTrackNumber"_s, toc.lastTrack }, { u"trackCount"_s, qint64(toc.tracks.size()) },
        { u"firstTrackStartLBA"_s, firstSector }, { u"leadOutLBA"_s, toc.leadOutSector },
        { u"totalSectors"_s, totalSectors }, { u"sectorSize"_s, bytesPerSector },
        { u"durationSeconds"_s, seconds(totalSectors) }, { u"binFile"_s, fileName(plan.binPath()) },
        { u"cueFile"_s, fileName(plan.cuePath()) }, { u"sha256File"_s, fileName(plan.sha256Path()) },
        { u"sha256"_s, sha256 }, { u"verificationStatus"_s, u"verified"_s },
        { u"readErrorCount"_s, readErrorCount }, { u"retryCount"_s, retryCount }, { u"tracks"_s, tracks } };
    // What isn't known has no key.
    if (const auto year = inspection.year())
        manifest.insert(u"year"_s, *year);
    if (const QString barcode = inspection.barcode(); !barcode.isEmpty())
        manifest.insert(u"barcode"_s, barcode);
    if (inspection.release)
        manifest.insert(u"musicBrainzReleaseID"_s, inspection.release->id);
    if (inspection.discReference)
        manifest.insert(u"musicBrainzDiscID"_s, inspection.discReference->discID);
    return QJsonDocument(manifest).toJson();
}

} // namespace Orvane
