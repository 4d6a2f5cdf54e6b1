/*
 * Turns the chosen files and folders into the ordered tracks of a transfer, with a title for the
 * disc. A depth-first walk analyzes one supported file after the other and gathers tracks, total
 * length and failures in a single outcome. For a lone folder it ends as soon as the length exceeds
 * what the mode allows. Sorting and the choice of a title follow the walk, so an aborted scan has
 * neither. A separate check counts a folder's direct subfolders without analyzing a file, so that
 * a caller can ask before the costly walk.
 */
#include "transferselection.h"

#include "audio/audiofiledetector.h"
#include "base/error.h"
#include "base/formats.h"
#include "base/newid.h"
#include "base/textorder.h"
#include "logging/logging.h"
#include "transferaudioanalysis.h"

#include <QDir>
#include <QFileInfo>
#include <QHash>
#include <QRegularExpression>
#include <QSet>

#include <algorithm>
#include <filesystem>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

struct Entry
{
    // Full path, beginning with the folder that was listed.
    QString path;
    bool isFolder = false;
};

// Everything in a folder that isn't hidden, as far as it can be listed. Links are not followed, so that no
// folder is met again within itself.
std::vector<Entry> entries(const QString &folder, std::error_code &error)
{
    // When an error ends the listing midway, what was found until then is still returned, and the
    // caller learns of the gap through error.
    std::vector<Entry> found;
    const std::filesystem::path path = QFile::encodeName(folder).toStdString();
    for (std::filesystem::directory_iterator each(path, error), end; !error && each != end;
         each.increment(error)) {
        // An error of its own, so that an entry whose type can't be read is passed over and the
        // listing goes on.
        std::error_code statusError;
        const auto type = each->symlink_status(statusError).type();
        const bool isFolder = type == std::filesystem::file_type::directory;
        if ((isFolder || type == std::filesystem::file_type::regular)
            && !each->path().filename().native().starts_with('.'))
            found.push_back({ QFile::decodeName(each->path().c_str()), isFolder });
    }
    return found;
}

QString folderName(const QString &path) { return QDir(path).dirName(); }

void recordSize(const SelectionAnalysisOutcome &outcome)
{
    recordFolderScan(u"Transfer-Ordnerscan · %1 Tracks · %2"_s.arg(
        QString::number(outcome.tracks.size()), DurationFormatter::string(outcome.durationSeconds)));
}

// Walks through the selection depth first and reads one file after the other, so that a folder that is too
// large is not read to its end.
class SelectionAnalysis
{
public:
    SelectionAnalysis(
        bool preservesOrder, std::optional<TransferFolderCapacityLimit> limit, const std::stop_token &stop)
        : m_preservesOrder(preservesOrder)
        , m_limit(limit)
        , m_stop(stop)
    {
    }

    // To be called once per object, as the outcome is moved out at the end. The loop doesn't look
    // at the limit, because analyzeSelection sets one just for a single folder. A link that was
    // chosen directly is followed here, unlike links met within a folder.
    SelectionAnalysisOutcome run(const QStringList &paths)
    {
        for (const QString &path : paths) {
            const QFileInfo info(path);
            // A file that is gone is read as well, and so counts as unreadable.
            if (info.isFile() || !info.exists())
                visitFile(path);
            else if (info.isDir())
                visitFolder(path);
        }
        return std::move(m_outcome);
    }

private:
    void visitFolder(const QString &folder)
    {
        std::error_code error;
        std::vector<Entry> children = entries(folder, error);
        // One issue, however many entries are lost; the children listed before the error are
        // visited all the same.
        if (error)
            ++m_outcome.issueCount;
        if (!m_preservesOrder)
            std::ranges::stable_sort(children, TextOrder::isLess, &Entry::path);
        for (const Entry &child : children) {
            throwIfStopped(m_stop);
            if (child.isFolder)
                visitFolder(child.path);
            else
                visitFile(child.path);
            // Checked after each child, so that every level of the recursion returns and no
            // further file is analyzed.
            if (m_outcome.exceededLimit)
                return;
        }
    }

    void visitFile(const QString &path)
    {
        // Stands outside the try block, so that a stop ends the walk instead of counting as an
        // unreadable file.
        throwIfStopped(m_stop);
        const QString standardPath = QDir::cleanPath(QFileInfo(path).absoluteFilePath());
        // An unsupported file is no issue, it is just passed over. The cleaned absolute path makes
        // "a/../b.mp3" and "b.mp3" the same file.
        if (!AudioFileDetector::isSupported(path) || m_seen.contains(standardPath))
            return;
        // Noted before the analysis, so that a broken file that was chosen twice counts as one
        // issue.
        m_seen.insert(standardPath);
        try {
            add(m_analyzer.analyze(path));
        } catch (const Error &) {
            ++m_outcome.issueCount;
        }
    }

    void add(TransferTrack track)
    {
        track.id = newID();
        // A length of zero or less must not lower the sum that is held against the limit; the
        // track is listed anyway.
        if (track.durationSeconds > 0)
            m_outcome.durationSeconds += track.durationSeconds;
        m_outcome.tracks += std::move(track);
        if (!m_limit)
            return;
        if (m_outcome.tracks.size() % 25 == 0)
            recordSize(m_outcome);
        // Exactly the limit still fits. The track that exceeds it is in the list already, which
        // analyzeSelection then clears.
        if (m_outcome.durationSeconds > m_limit->sourceDurationSeconds)
            m_outcome.exceededLimit = m_limit;
    }

    const TransferAudioAnalyzer m_analyzer;
    const bool m_preservesOrder;
    const std::optional<TransferFolderCapacityLimit> m_limit;
    const std::stop_token m_stop;
    // Kept for the whole selection, so a file that was chosen by itself and again with its folder
    // is listed once.
    QSet<QString> m_seen;
    SelectionAnalysisOutcome m_outcome;
};

// Compares name by name instead of the whole path. The first name that differs decides, and a
// folder comes before its own subfolders, as its list of names is the beginning of theirs.
bool isFolderBefore(const QStringList &left, const QStringList &right)
{
    return std::ranges::lexicographical_compare(left, right, TextOrder::isLess);
}

// Folder by folder, as a file browser shows them, so that albums stay together. Within a folder the tags'
// numbers decide, or the files' names as soon as one file has no number.
void sortByFolder(QList<TransferTrack> &tracks)
{
    struct Folder
    {
        QStringList names;
        bool isNumbered = true;
    };
    const auto pathOf = [](const TransferTrack &track) { return QFileInfo(track.sourcePath).path(); };
    QHash<QString, Folder> folders;
    for (const TransferTrack &track : tracks) {
        Folder &folder = folders[pathOf(track)];
        folder.names = pathOf(track).split(u'/');
        // One track without a number switches the numbers off for its whole folder. A rule for
        // each pair of tracks would give the sort contradictory answers.
        folder.isNumbered = folder.isNumbered && track.taggedTrackNumber;
    }
    std::ranges::stable_sort(tracks, [&](const TransferTrack &left, const TransferTrack &right) {
        // The loop above has entered both keys, so these lookups insert nothing and the first
        // reference outlives the second lookup.
        const Folder &folder = folders[pathOf(left)];
        const Folder &other = folders[pathOf(right)];
        if (folder.names != other.names)
            return isFolderBefore(folder.names, other.names);
        // From here on both tracks are in the same folder. Track 9 without a disc number gives (1,
        // 9) and comes before track 1 of disc 2 with (2, 1). In a folder without numbers all pairs
        // are equal, so the path decides, as it does for two tracks with the same numbers.
        const auto numbers = [&folder](const TransferTrack &track) {
            return folder.isNumbered ? std::pair(track.taggedDiscNumber.value_or(1), *track.taggedTrackNumber)
                                     : std::pair(0, 0);
        };
        return numbers(left) != numbers(right) ? numbers(left) < numbers(right)
                                               : TextOrder::isLess(left.sourcePath, right.sourcePath);
    });
}

// Empty when the tracks come from several albums.
QString commonAlbum(const QList<TransferTrack> &tracks)
{
    if (tracks.isEmpty())
        return {};
    // A track without an album beside tagged ones makes the albums differ already.
    const QString album = tracks.first().album;
    return std::ranges::all_of(
               tracks, [&album](const QString &other) { return other == album; }, &TransferTrack::album)
        ? album
        : QString();
}

} // namespace

SelectionAnalysisOutcome analyzeSelection(
    const TransferSelection &selection, TransferTargetMode mode, const std::stop_token &stop)
{
    const bool isFolderScan = selection.paths.size() == 1 && QFileInfo(selection.paths.first()).isDir();
    // Stays empty for files and for several paths, which are read to their end whatever their
    // length. At a factor of 1 a folder may hold 4800 seconds, at a factor of 2 it would be 9600.
    std::optional<TransferFolderCapacityLimit> limit;
    QString folder;
    if (isFolderScan) {
        // The music that fits on a disc of 80 minutes.
        limit = { .sourceDurationSeconds = 4800.0 * capacityFactor(mode), .mode = mode };
        folder = folderName(selection.paths.first());
        recordFolderScan(u"Transfer-Ordnerscan gestartet · "_s + folder);
        recordFolderScan(u"Transfer-Ordnerscan Softcap · %1 · %2"_s.arg(
            shortName(mode), DurationFormatter::string(limit->sourceDurationSeconds)));
    }

    SelectionAnalysisOutcome outcome
        = SelectionAnalysis(selection.preserveInputOrder, limit, stop).run(selection.paths);
    // The partial list is dropped, while the length, the issues and the limit remain for the
    // message to the user.
    if (outcome.exceededLimit) {
        outcome.tracks.clear();
        recordFolderScan(u"Transfer-Ordnerscan abgebrochen · Softcap überschritten · %1 · %2"_s.arg(
            shortName(mode), DurationFormatter::string(outcome.durationSeconds)));
        return outcome;
    }
    if (!selection.preserveInputOrder)
        sortByFolder(outcome.tracks);
    if (isFolderScan)
        recordSize(outcome);

    // The suggestion comes first, then the album that all tracks share, then the name of a scanned
    // folder. A folder "Mix" with tracks of two albums gives "Mix".
    outcome.discTitle = selection.suggestedDiscTitle;
    if (outcome.discTitle.isEmpty())
        outcome.discTitle = commonAlbum(outcome.tracks);
    if (outcome.discTitle.isEmpty())
        outcome.discTitle = folder;
    return outcome;
}

std::optional<TransferFolderScanWarning> folderScanWarning(const QString &path)
{
    // Matches "CD1", "disc 02" and "Disk_3 Live", but neither "CD" nor "CD 123", as one or two
    // digits must be followed by a separator or the end.
    static const QRegularExpression discFolder(u"^(cd|disc|disk)[\\s_-]*\\d{1,2}([\\s_-].*)?$"_s,
        QRegularExpression::CaseInsensitiveOption | QRegularExpression::UseUnicodePropertiesOption);
    constexpr int manySubfolders = 12;

    // What can't be listed is told when the folder is read.
    std::error_code error;
    std::vector<Entry> subfolders = entries(path, error);
    std::erase_if(subfolders, [](const Entry &entry) { return !entry.isFolder; });
    const auto isDisc
        = [](const Entry &entry) { return discFolder.match(folderName(entry.path)).hasMatch(); };
    // Eleven subfolders raise no warning. From twelve on, a single one that isn't named like a
    // disc is enough.
    if (subfolders.size() < manySubfolders || std::ranges::all_of(subfolders, isDisc))
        return std::nullopt;

    TransferFolderScanWarning warning { .folderName = folderName(path),
        .directSubfolderCount = int(subfolders.size()) };
    recordFolderScan(u"Transfer-Ordnerscan Warnung · viele Unterordner · %1 · %2"_s.arg(
        QString::number(warning.directSubfolderCount), warning.folderName));
    return warning;
}

void recordFolderScan(const QString &text)
{
    logLine(AppLogger::transfer(), BetaLogCategory::Transfer, text);
}

} // namespace Orvane
