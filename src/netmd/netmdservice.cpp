/*
 * Keeps the connection to one recorder and runs each disc operation over it. A search sets the
 * state to connecting when exactly one recorder is found, and connect() makes it connected;
 * reading, editing and recording throw without that state. They go through withRecorder, which
 * marks the connection as doubtful while an operation runs and renews it before the next one if
 * the last threw. A transfer makes its checks against a fresh reading first, then records track by
 * track and writes the disc title last. The transport and the status are shared without a lock, so
 * calls must not overlap.
 */
#include "netmdservice.h"

#include "netmdgroupheader.h"
#include "netmdsecuredownload.h"

#include "logging/betadiagnosticsrecorder.h"

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

void recordDevice(const NetMDDeviceDescriptor &device, const QString &event)
{
    const BetaDiagnosticsRecorder::Device record { device.modelName, device.usb.vendorID,
        device.usb.productID, device.usb.busNumber, device.usb.deviceAddress };
    BetaDiagnosticsRecorder::shared().recordDevice(record, event);
}

} // namespace

NetMDStatusSnapshot NetMDService::refresh()
{
    m_status.discovery = m_transport.discoverDevices();
    const std::vector<NetMDDeviceDescriptor> &found = m_status.discovery.netMDDevices;
    NetMDConnectionState &state = m_status.connectionState;

    // A connected recorder that is still listed keeps its state, even if others have been plugged
    // in. If it is gone, the search goes on below with an emptied state, so a single other
    // recorder becomes "connecting" in the same call.
    if (const NetMDDeviceDescriptor *connected = state.connectedDevice()) {
        if (std::ranges::find(found, connected->id(), &NetMDDeviceDescriptor::id) != found.end())
            return m_status;
        disconnect();
    }
    if (found.empty())
        state = {};
    else if (found.size() == 1)
        state = { NetMDConnectionState::Connecting, found.front(), 1 };
    else
        state = { NetMDConnectionState::MultipleDevices, {}, int(found.size()) };
    return m_status;
}

NetMDStatusSnapshot NetMDService::connect()
{
    // Does nothing in the other states. The state changes after the transport has connected, so
    // when that throws it remains "connecting" and the next call tries again.
    if (m_status.connectionState.kind == NetMDConnectionState::Connecting) {
        m_transport.connect(*m_status.connectionState.device);
        m_status.connectionState.kind = NetMDConnectionState::Connected;
        m_needsReconnect = false;
        recordDevice(*m_status.connectionState.device, u"Connect"_s);
    }
    return m_status;
}

NetMDStatusSnapshot NetMDService::disconnect()
{
    // Asked before the state is cleared, because afterwards there is no connected device to tell
    // of.
    if (m_status.connectionState.connectedDevice())
        BetaDiagnosticsRecorder::shared().recordDisconnect();
    m_transport.disconnect();
    m_status.connectionState = {};
    return m_status;
}

// Needs a state with a device, which withRecorder checks first; hasTracks relies on that too, as
// it runs inside such an operation. If connecting throws, m_needsReconnect is still set and the
// next operation tries again.
void NetMDService::reconnect()
{
    const NetMDDeviceDescriptor &device = *m_status.connectionState.device;
    m_transport.disconnect();
    m_transport.connect(device);
    recordDevice(device, u"Reconnect"_s);
}

void NetMDService::withRecorder(const std::function<void()> &operation)
{
    if (!m_status.connectionState.connectedDevice())
        throw NetMDError::noDevice();
    if (m_needsReconnect)
        reconnect();
    // Set beforehand and cleared on a normal return, so an exception of whatever type leaves it
    // set, a cancellation included.
    m_needsReconnect = true;
    operation();
    m_needsReconnect = false;
}

bool NetMDService::isDiscPresent()
{
    bool isPresent = false;
    withRecorder([&] { isPresent = NetMDDiscReader(m_transport).isDiscPresent(); });
    return isPresent;
}

NetMDDiscInfo NetMDService::readDisc(const NetMDDiscReader::Progress &progress, const std::stop_token &stop)
{
    NetMDDiscInfo disc;
    withRecorder([&] { disc = NetMDDiscReader(m_transport).read(progress, stop); });
    return disc;
}

void NetMDService::change(const Edit &edit)
{
    withRecorder([&] {
        NetMDWriteService writing(m_transport);
        edit(writing);
    });
}

// Connects anew first, because the old connection may still hold the answer that went missing.
std::optional<bool> NetMDService::hasTracks(int count)
{
    try {
        reconnect();
        return NetMDDiscReader(m_transport).readTrackCount() == count;
    } catch (const NetMDError &) {
        return {};
    }
}

std::optional<NetMDError> NetMDService::recordTracks(std::vector<NetMDEncodedTrack> tracks, int countBefore,
    const NetMDRecordingKeys &keys, const TransferProgress &progress, const std::stop_token &stop,
    NetMDTransferReport &report)
{
    const int count = int(tracks.size());
    NetMDSecureDownload download(m_transport, keys);
    std::optional<NetMDError> problem;
    for (int i = 0; i < count; ++i) {
        // Copied before the track is moved into record(), as the progress and the notes still need
        // it.
        const QString title = tracks[size_t(i)].title;
        const auto reportPhase = [&](NetMDTransferProgress::Phase phase, double fraction) {
            progress({ i, count, title, phase, fraction });
        };
        try {
            throwIfStopped(stop);
            // A refused title doesn't stop the loop. If several are refused, the last one is
            // reported.
            if (const auto refusal = download.record(std::move(tracks[size_t(i)]), i + 1, reportPhase, stop))
                problem = refusal->withNote(tr("„%1“ wurde ohne Titel aufgenommen.").arg(title));
        } catch (const NetMDError &error) {
            // A track that failed before its commit is known to be missing, so the recorder isn't
            // asked. Otherwise its track count decides: with 5 tracks before and i = 2, the disc
            // must now have 8.
            const std::optional<bool> isRecorded
                = download.mayHaveFinished() ? hasTracks(countBefore + i + 1) : false;
            // Tests whether there is an answer, not what it says: true when the recorder couldn't
            // be asked. The next condition covers both that case and a clear no.
            report.isNextTrackUncertain = !isRecorded;
            if (!isRecorded.value_or(false)) {
                const QString note = isRecorded
                    ? tr("%1 von %2 Tracks wurden vollständig aufgenommen, „%3“ nicht mehr.")
                    : tr("%1 von %2 Tracks wurden vollständig aufgenommen. Ob „%3“ noch fertig wurde, zeigt "
                         "sich beim nächsten Einlesen.");
                // i is also the number of finished tracks: a failure at i = 2 means that two were
                // recorded and the third was not.
                throw error.withNote(note.arg(i).arg(count).arg(title));
            }
        }
        // Also reached when the count proved a seemingly failed track complete; the loop then goes
        // on over the new connection.
        report.recordedTracks = i + 1;
    }
    return problem;
}

void NetMDService::transfer(const NetMDDiscInfo &disc, std::vector<NetMDEncodedTrack> tracks,
    const QString &discTitle, const NetMDRecordingKeys &keys, const TransferProgress &progress,
    const std::stop_token &stop, NetMDTransferReport &report)
{
    withRecorder([&] {
        // Reads again instead of trusting the caller's copy, since the disc may have been swapped
        // or edited since then.
        const NetMDDiscInfo before = NetMDDiscReader(m_transport).read({}, stop);
        if (before.rawTitle != disc.rawTitle || before.tracks != disc.tracks)
            throw NetMDError::discChanged();
        if (!before.canBeWritten())
            throw NetMDError::writeProtected();
        double required = 0;
        for (const NetMDEncodedTrack &track : tracks)
            required += NetMDSecureDownload::requiredSeconds(track);
        // One second of tolerance: with 300 available, 300.8 passes and 301.2 is refused. An
        // unknown capacity skips the check.
        if (before.capacity && required > before.capacity->availableSeconds + 1)
            throw NetMDError::insufficientCapacity(required, before.capacity->availableSeconds);
        // Refuses a title that the disc can't hold before anything is recorded.
        const std::optional<QByteArray> newTitle = NetMDGroupHeader::replacement(before, discTitle);

        // The count and the last title are taken before the tracks are moved away.
        const int count = int(tracks.size());
        const int countBefore = int(before.tracks.size());
        const QString lastTitle = tracks.empty() ? QString() : tracks.back().title;
        auto problem = recordTracks(std::move(tracks), countBefore, keys, progress, stop, report);

        progress({ count - 1, count, lastTitle, NetMDTransferProgress::FinishingDisc, 0 });
        try {
            if (newTitle)
                NetMDWriteService(m_transport)
                    .replaceDiscTitle(before.rawTitle, countBefore + count, *newTitle);
        } catch (const NetMDError &error) {
            // Takes the place of an earlier problem with a track's title, so one of the two is
            // reported.
            problem = error.withNote(tr("Der Disc-Titel wurde vielleicht nicht geändert."));
        }
        // Thrown although each track is on the disc; the report already has the full count, by
        // which the caller can tell.
        if (problem)
            throw problem->withNote(tr("Alle Tracks sind aufgenommen."));
    });
}

} // namespace Orvane
