/*
 * Works out where a disc's backup goes and whether one is there already. The names are built once,
 * from the cleaned artist and album, the year and the disc's id; all paths are then put together
 * from these parts. The same disc with the same texts thus leads to the same folder, which is what
 * makes an earlier backup recognizable.
 */
#include "audiocdbackupplan.h"

#include "audiocdbackupinspection.h"

#include "base/files.h"

#include <QDir>
#include <QFileInfo>
#include <QRegularExpression>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// The longest of the endings put behind the base name, so a name that leaves room for it fits the
// others too.
const QString partialEnding = u".partial.bin"_s;

QString sanitized(const QString &text)
{
    static const QRegularExpression forbidden(uR"([/:\\?%*|"<>\p{Cc}\p{Cf}])"_s);
    static const QRegularExpression blanks(u"\\s+"_s, QRegularExpression::UseUnicodePropertiesOption);
    // An expression finds nothing in a text with half a character in it; this way there is none.
    QString name = QString::fromUtf8(text.toUtf8());
    // "AC/DC" becomes "AC-DC". Tabs and line breaks are control characters and turn into dashes
    // before runs of blanks shrink to one space.
    name = name.replace(forbidden, u"-"_s).replace(blanks, u" "_s).trimmed();
    // They would lead out of the chosen folder.
    return name == u"."_s || name == u".."_s ? QString(name.size(), u'-') : name;
}

// In bytes, as filesystems count: "ü" takes two.
qsizetype sizeOf(const QString &name) { return name.toUtf8().size(); }

} // namespace

QString AudioCDBackupPlan::artistPath() const { return rootPath + u'/' + artistFolderName; }

QString AudioCDBackupPlan::folderPath() const { return artistPath() + u'/' + baseFileName; }

QString AudioCDBackupPlan::binPath() const { return folderPath() + u'/' + baseFileName + u".bin"_s; }

QString AudioCDBackupPlan::partialBinPath() const
{
    return folderPath() + u'/' + baseFileName + partialEnding;
}

QString AudioCDBackupPlan::cuePath() const { return folderPath() + u'/' + baseFileName + u".cue"_s; }

QString AudioCDBackupPlan::sha256Path() const { return folderPath() + u'/' + baseFileName + u".sha256"_s; }

QString AudioCDBackupPlan::manifestPath() const { return folderPath() + u"/backup.json"_s; }

AudioCDBackupPresence AudioCDBackupPlan::existingBackupState() const
{
    using enum AudioCDBackupPresence;
    const QFileInfo folder(folderPath());
    // exists() follows links and is false for one that leads nowhere, yet such a link still
    // occupies the name. It ends up as Incomplete below.
    if (!folder.exists() && !folder.isSymLink())
        return None;
    if (!folder.isDir())
        return Incomplete;
    // The size of a missing file is 0, so this asks for existence as well.
    const auto hasContent = [](const QString &path) { return QFileInfo(path).size() > 0; };
    if (std::ranges::all_of(std::initializer_list { manifestPath(), binPath(), cuePath() }, hasContent))
        return Complete;
    // Named after an artist like ".45", its own files are hidden.
    const auto isThere = [](const QString &path) { return QFileInfo::exists(path); };
    // Hidden entries don't count here, so a folder that holds only a file manager's notes is still
    // free.
    const bool isEmpty = QDir(folderPath()).isEmpty(QDir::AllEntries | QDir::NoDotAndDotDot | QDir::System)
        && std::ranges::none_of(std::initializer_list { partialBinPath(), binPath(), cuePath() }, isThere);
    return isEmpty ? None : Incomplete;
}

AudioCDBackupPlan planBackup(const AudioCDBackupInspection &inspection, const QString &rootPath)
{
    const QString artist = sanitized(inspection.artist());
    const QString album = sanitized(inspection.album());
    const std::optional<qint64> year = inspection.year();
    const QString separator = u" - "_s;
    const QString ending = (year ? u" (%1)"_s.arg(*year) : QString()) + separator + inspection.stableDiscID();

    // Artist and album share what the ending leaves; a short one passes on what it doesn't need.
    const qsizetype space = largestName - sizeOf(partialEnding) - sizeOf(separator) - sizeOf(ending);
    // With 200 bytes of space, an artist of 30 and an album of 60, the artist may take 140, uses
    // 30 and leaves 170 to the album. If both need more than 100, each gets 100.
    const qsizetype forArtist = std::max(space / 2, space - sizeOf(album));
    const QString shortArtist = shortened(artist, forArtist).trimmed();
    const QString shortAlbum = shortened(album, space - sizeOf(shortArtist)).trimmed();
    // The artist's folder stands alone, so its name may use the full length and can be longer than
    // the artist in the base name.
    return { .rootPath = rootPath,
        .artistFolderName = shortened(artist, largestName).trimmed(),
        .baseFileName = shortArtist + separator + shortAlbum + ending };
}

} // namespace Orvane
