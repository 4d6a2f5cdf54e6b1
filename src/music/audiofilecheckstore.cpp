/*
 * Checks a batch of audio files in the background and shows the results as a list with progress
 * and a summary. checkFiles and checkFolder reset the state through begin and start run as a job;
 * run gathers the paths on m_queue, then check decodes the files on m_threads and appends the
 * results in path order. The coroutines compare their stop token with m_job after each wait,
 * because a newer batch shares the same list and properties. A cancelled batch still goes through
 * the end of run, which clears the busy flag.
 */
#include "audiofilecheckstore.h"

#include "audio/audiofiledetector.h"
#include "base/formats.h"
#include "base/textorder.h"

#include <QCoroFuture>
#include <QDir>
#include <QLocale>

#include <cmath>
#include <deque>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

struct AudioFileCheckModelTexts
{
    Q_DECLARE_TR_FUNCTIONS(AudioFileCheckModel)
};

// Values that are not known are left out, so a file that failed early shows just its format or the
// dash that stands for it.
QString formatSummary(const AudioFileCheckResult &result)
{
    QStringList parts { result.format };
    if (result.sampleRate) {
        // Rounds to a tenth of a kHz: 44100 gives 441, then 44.1 with one decimal; 48000 gives
        // 48.0, which equals its floor and is written as 48.
        const double rate = std::round(*result.sampleRate / 100) / 10;
        parts << u"%1 kHz"_s.arg(QLocale().toString(rate, 'f', rate == std::floor(rate) ? 0 : 1));
    }
    if (result.channelCount) {
        const int channels = *result.channelCount;
        parts << (channels == 1 ? AudioFileCheckModelTexts::tr("Mono")
                : channels == 2 ? AudioFileCheckModelTexts::tr("Stereo")
                                : u"%1 ch"_s.arg(channels));
    }
    if (result.bitrate)
        parts << u"%1 kbit/s"_s.arg(std::llround(double(*result.bitrate) / 1000));
    return parts.join(u" · "_s);
}

// Each file once, in the order of a file browser.
QStringList inOrder(QStringList files)
{
    // Cleaning comes before removing duplicates, so that two spellings such as "a/./b" and "a/b"
    // count as one file.
    for (QString &file : files)
        file = QDir::cleanPath(file);
    files.removeDuplicates();
    std::ranges::stable_sort(files, TextOrder::isLess);
    return files;
}

} // namespace

void AudioFileCheckModel::add(const AudioFileCheckResult &result) { append(m_results, { result }); }

void AudioFileCheckModel::clear()
{
    // The reset makes views drop their rows. countChanged is emitted by hand afterwards, since the
    // store's summary hangs on it.
    beginResetModel();
    m_results.clear();
    endResetModel();
    emit countChanged();
}

int AudioFileCheckModel::count(AudioFileCheckStatus status) const
{
    return int(std::ranges::count(m_results, status, &AudioFileCheckResult::status));
}

int AudioFileCheckModel::rowCount(const QModelIndex &parent) const
{
    // The list is flat: a valid parent is a row, and rows have no children.
    return parent.isValid() ? 0 : int(m_results.size());
}

QVariant AudioFileCheckModel::data(const QModelIndex &index, int role) const
{
    // Also refuses an index of another model or a row past the end, so the access below stays
    // within the vector.
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const AudioFileCheckResult &result = m_results[size_t(index.row())];
    switch (role) {
    case FileName:
        return result.fileName;
    case Diagnosis:
        return result.diagnosis;
    case Format:
        return formatSummary(result);
    case Duration:
        return result.durationSeconds ? DurationFormatter::string(*result.durationSeconds) : u"–"_s;
    case Status:
        return int(result.status);
    case StatusTitle:
        return title(result.status);
    default:
        return {};
    }
}

QHash<int, QByteArray> AudioFileCheckModel::roleNames() const
{
    return { { FileName, "fileName" }, { Diagnosis, "diagnosis" }, { Format, "format" },
        { Duration, "duration" }, { Status, "status" }, { StatusTitle, "statusTitle" } };
}

AudioFileCheckStore::AudioFileCheckStore(QObject *parent)
    : QObject(parent)
    , m_statusMessage(tr("Noch keine Audiodateien geprüft"))
{
    // The user goes on working meanwhile.
    m_threads.setThreadPriority(QThread::LowPriority);
    // The summary is worked out from the model on demand, so it is announced anew whenever the
    // number of results changes.
    connect(&m_results, &AudioFileCheckModel::countChanged, this, &AudioFileCheckStore::summaryChanged);
}

AudioFileCheckStore::~AudioFileCheckStore() = default;

QString AudioFileCheckStore::fileFilter()
{
    QStringList patterns;
    // Both spellings are listed because patterns may be matched by case: "flac" gives "*.flac
    // *.FLAC".
    for (const QString &extension : AudioFileDetector::supportedExtensions())
        patterns << u"*."_s + extension << u"*."_s + extension.toUpper();
    return tr("Audiodateien") + u" ("_s + patterns.join(u' ') + u')';
}

QString AudioFileCheckStore::summary() const
{
    return tr("Geprüft: %1 · OK: %2 · Hinweise: %3 · Warnungen: %4 · Fehler: %5")
        .arg(m_results.count())
        .arg(m_results.count(AudioFileCheckStatus::Ok))
        .arg(m_results.count(AudioFileCheckStatus::Notice))
        .arg(m_results.count(AudioFileCheckStatus::Warning))
        .arg(m_results.count(AudioFileCheckStatus::Error));
}

// Shared start of a batch. It leaves m_isChecking set, so a caller that starts no job has to take
// that back, as clear does.
void AudioFileCheckStore::begin(const QString &name, const QString &message)
{
    m_results.clear();
    m_completedCount = 0;
    m_totalCount = 0;
    m_currentFileName = name;
    m_isChecking = true;
    m_statusMessage = message;
}

void AudioFileCheckStore::checkFiles(const QList<QUrl> &files)
{
    QStringList paths;
    for (const QUrl &file : files) {
        // Unsupported files are dropped here without a result, so they don't appear in the total
        // either.
        if (AudioFileDetector::isSupported(file.toLocalFile()))
            paths << file.toLocalFile();
    }
    begin({}, tr("Audiodateien werden geprüft …"));
    // The paths are copied into the job, which goes on after this call has returned.
    m_job.start([=, this](std::stop_token stop) { return run(paths, {}, stop); });
}

void AudioFileCheckStore::checkFolder(const QUrl &folder)
{
    const QString path = folder.toLocalFile();
    begin(QDir(path).dirName(), tr("Ordner wird nach Audiodateien durchsucht …"));
    m_job.start([=, this](std::stop_token stop) { return run({}, path, stop); });
}

void AudioFileCheckStore::cancel()
{
    if (!m_isChecking)
        return;
    // m_isChecking stays set here: files being decoded need time to stop, and run clears the flag
    // and replaces this message at its end.
    m_statusMessage = tr("Abbruch nach der aktuellen Datei …");
    m_job.cancel();
}

void AudioFileCheckStore::clear()
{
    if (m_isChecking)
        return;
    begin({}, tr("Noch keine Audiodateien geprüft"));
    // begin has set the flag, but no job follows that would clear it.
    m_isChecking = false;
}

// The parameters are taken by value because the coroutine outlives its caller's variables;
// references could dangle after the first wait.
QCoro::Task<void> AudioFileCheckStore::run(QStringList files, QString folder, std::stop_token stop)
{
    const auto collect = [=] {
        return inOrder(folder.isEmpty() ? files : AudioFileIntegrityChecker::audioFiles(folder, stop));
    };
    const Outcome<QStringList> found = co_await m_queue.attempt(collect);
    if (!m_job.isCurrent(stop))
        co_return;
    // A search that was stopped or failed has no value and counts as an empty list. check then
    // does nothing, and the closing steps below still run.
    const QStringList paths = found.value.value_or(QStringList());
    m_totalCount = int(paths.size());
    // After a cancel, the message that cancel has set must remain until the end.
    if (!stop.stop_requested())
        m_statusMessage = tr("Audiodateien werden geprüft …");
    co_await check(paths, stop);
    if (!m_job.isCurrent(stop))
        co_return;
    m_isChecking = false;
    m_currentFileName = QString();
    // The stop is tested before the empty list, since stopping the folder search leaves an empty
    // list too.
    m_statusMessage = stop.stop_requested() ? tr("Prüfung abgebrochen")
        : paths.isEmpty()                   ? tr("Keine unterstützten Audiodateien gefunden")
                                            : tr("Prüfung abgeschlossen");
}

// Keeps a window of checks running ahead and awaits them in file order, so results appear sorted
// even if a later file is done sooner. With 8 threads the window is 32: of 100 files, the first 32
// start at once, and each awaited result lets one more start.
QCoro::Task<void> AudioFileCheckStore::check(QStringList files, std::stop_token stop)
{
    // Enough for every core to go on while a long file is waited for.
    const qsizetype ahead = 4 * m_threads.maxThreadCount();
    std::deque<QFuture<Outcome<AudioFileCheckResult>>> checks;
    for (qsizetype next = 0, current = 0; current < files.size() && !stop.stop_requested(); ++current) {
        for (; next < files.size() && next < current + ahead; ++next) {
            // Carries its own copies of token and path, so the worker doesn't touch the store. The
            // stop test comes first so that checks still queued at a cancel end without opening
            // their file.
            const auto checkFile = [stop, path = files.at(next)] {
                throwIfStopped(stop);
                return AudioFileIntegrityChecker::check(path, stop);
            };
            checks.push_back(QtConcurrent::run(&m_threads, [checkFile] { return attempt(checkFile); }));
        }
        m_currentFileName = QFileInfo(files.at(current)).fileName();
        // The future is copied out before the deque drops it, as it is still needed for the wait.
        const QFuture<Outcome<AudioFileCheckResult>> first = checks.front();
        checks.pop_front();
        const Outcome<AudioFileCheckResult> result = co_await first;
        // No value means that the check threw, as it does when stopped. The batch ends there and
        // run chooses the closing message.
        if (!m_job.isCurrent(stop) || !result.value)
            co_return;
        m_results.add(*result.value);
        m_completedCount = int(current) + 1;
    }
}

} // namespace Orvane
