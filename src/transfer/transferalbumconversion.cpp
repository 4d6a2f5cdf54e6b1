// Whole albums: spreads their tracks over the machine's cores.

#include "transferaudioconverter.h"

#include <QElapsedTimer>

#include <algorithm>
#include <atomic>
#include <functional>
#include <mutex>
#include <numeric>
#include <optional>
#include <thread>

namespace Orvane::TransferAudioConverter {

namespace {

// hardware_concurrency() may return 0 when the number is unknown, and without the lower bound no
// worker would start.
qsizetype coreCount() { return std::max(1u, std::thread::hardware_concurrency()); }

// Sums up what the threads of an album report.
class AlbumMeter
{
public:
    // Keeps only a reference to the handler, which must outlive the meter. A track weighs as much
    // as its playing time, but at least one second, so that a track with a length of 0 still
    // counts and the sum is not zero.
    AlbumMeter(const QList<TransferTrack> &tracks, const AlbumProgressHandler &handler)
        : m_handler(handler)
        , m_fractions(std::size_t(tracks.size()))
    {
        for (const TransferTrack &track : tracks)
            m_seconds.push_back(std::max(track.durationSeconds, 1.0));
        m_sinceReport.start();
    }

    void report(std::size_t index, double fraction)
    {
        // Held during the handler's call too, which keeps the calls from overlapping; a slow
        // handler therefore holds up the other workers' reports.
        const std::lock_guard lock(m_mutex);
        // Stored before the early return, so a report that is not passed on still counts in the
        // next one that is.
        m_fractions[index] = fraction;
        // A few times a second, and for every finished track.
        if (!m_handler || (fraction < 1 && m_sinceReport.elapsed() < 100))
            return;
        m_sinceReport.restart();
        const auto unfinished = std::ranges::find_if(m_fractions, [](double each) { return each < 1; });
        const double all = std::accumulate(m_seconds.begin(), m_seconds.end(), 0.0);
        // Tracks of 100 s and 300 s, the first finished and the second half done, give (100 + 150)
        // / 400 = 0.625.
        const double done = std::inner_product(m_seconds.begin(), m_seconds.end(), m_fractions.begin(), 0.0);
        // With fractions 1, 0.4 and 0 this is index 1. When all are finished, the search returns
        // the end, and min() takes it back to the last track.
        const auto current = std::min(unfinished, std::prev(m_fractions.end())) - m_fractions.begin();
        m_handler({ .trackIndex = int(current), .fraction = done / all });
    }

private:
    const AlbumProgressHandler &m_handler;
    std::mutex m_mutex;
    std::vector<double> m_seconds;
    std::vector<double> m_fractions;
    QElapsedTimer m_sinceReport;
};

// Several tracks at once, as many as the machine has cores. The first failure stops the others.
template <class Work>
void forEachTrack(const QList<TransferTrack> &tracks, const std::stop_token &stop,
    const AlbumProgressHandler &progress, const Work &work)
{
    // Is set by the caller's stop and by the first failure alike. The caller's own token stays
    // apart, so that the two cases can be told from each other at the end.
    std::stop_source stopAll;
    const std::stop_callback forward(stop, [&stopAll] { stopAll.request_stop(); });
    AlbumMeter meter(tracks, progress);
    std::atomic<int> next = 0;
    std::mutex failureMutex;
    std::optional<TrackError> failure;
    const auto takeTracks = [&] {
        // Each worker draws its next index from the shared counter, so no track is taken twice and
        // a long one doesn't keep the other workers idle.
        for (int index = next++; index < tracks.size() && !stopAll.stop_requested(); index = next++) {
            const auto slot = std::size_t(index);
            try {
                // Only the end of the work makes a track finished.
                work(index, stopAll.get_token(),
                    [&meter, slot](double fraction) { meter.report(slot, std::min(fraction, 0.99)); });
                meter.report(slot, 1);
            } catch (const Cancelled &) {
                // The caller has stopped or another track has failed; either is dealt with after
                // the workers have ended.
                return;
            } catch (const std::exception &error) {
                const std::lock_guard lock(failureMutex);
                // Tracks may fail at nearly the same time; the one that gets the lock first is
                // kept, whatever its place in the album.
                if (!failure)
                    failure.emplace(index, describe(error));
                stopAll.request_stop();
            }
        }
    };
    {
        // The end of this block joins the threads. Only then may the failure and the results be
        // read without a lock.
        std::vector<std::jthread> workers;
        for (auto count = std::min(coreCount(), tracks.size()); count > 0; --count)
            workers.emplace_back(takeTracks);
    }
    // A stop by the caller comes before a failure, so the caller gets Cancelled even if a track
    // failed as well.
    throwIfStopped(stop);
    if (failure)
        throw *failure;
}

} // namespace

std::vector<double> validateSources(
    const QList<TransferTrack> &tracks, const std::stop_token &stop, const AlbumProgressHandler &progress)
{
    // Sized before the workers start, and each of them writes only the element of its own track,
    // so no lock is needed.
    std::vector<double> seconds(std::size_t(tracks.size()));
    forEachTrack(
        tracks, stop, progress, [&](int index, const std::stop_token &stopTrack, const auto &report) {
            const TransferTrack &track = tracks.at(index);
            seconds[std::size_t(index)]
                = validateSource(track.sourcePath, index + 1, track.codec, stopTrack, report).seconds();
        });
    return seconds;
}

std::vector<QByteArray> encode(const QList<TransferTrack> &tracks, TransferTargetMode mode,
    const std::stop_token &stop, const AlbumProgressHandler &progress)
{
    requireEncoder(mode);
    std::vector<QByteArray> results(std::size_t(tracks.size()));
    // A single track may have all cores to itself.
    const int threads = int(std::max<qsizetype>(1, coreCount() / std::max<qsizetype>(1, tracks.size())));
    forEachTrack(
        tracks, stop, progress, [&](int index, const std::stop_token &stopTrack, const auto &report) {
            const QString &path = tracks.at(index).sourcePath;
            // With 8 cores and 3 tracks, 8 / 3 gives each SP decoder 2 threads; encodeMDLP() takes
            // no thread count.
            results[std::size_t(index)] = mode == TransferTargetMode::SpStereo
                ? encodeSP(path, stopTrack, report, threads)
                : encodeMDLP(path, mode, stopTrack, report);
        });
    return results;
}

qint64 temporaryBytes(const QList<TransferTrack> &tracks, TransferTargetMode mode)
{
    // The encoder takes WAVE files, and each core works on one.
    constexpr int bytesPerSecond = 44'100 * 4;
    // encodeSP() collects its result in memory and writes no file.
    if (mode == TransferTargetMode::SpStereo)
        return 0;
    std::vector<double> seconds;
    for (const TransferTrack &track : tracks)
        seconds.push_back(track.durationSeconds);
    // Longest first, then cut to the number of workers: with 2 cores and tracks of 60, 300 and 200
    // s, 500 s count, which makes 500 * 176,400 = 88,200,000 bytes.
    std::ranges::sort(seconds, std::greater());
    seconds.resize(size_t(std::min(coreCount(), tracks.size())));
    return qint64(std::accumulate(seconds.begin(), seconds.end(), 0.0) * bytesPerSecond);
}

} // namespace Orvane::TransferAudioConverter
