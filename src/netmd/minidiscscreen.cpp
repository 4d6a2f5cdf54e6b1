/*
 * Turns the state of the NetMD store into the texts and questions of the screen, and hands the
 * user's wishes to the store or the collection. Each watched property of the store leads to
 * update(), which compares the store's disc with m_shownDisc, drops what belonged to the earlier
 * contents and emits changed(). Texts about the disc come from m_shownDisc, those about connection
 * and activity straight from the store. Moves and collection entries end later than the call that
 * starts them, so their follow-up code checks the state again before it acts.
 */
#include "minidiscscreen.h"

#include "base/desktop.h"
#include "base/formats.h"
#include "base/newid.h"

#include <QMetaMethod>

#include <algorithm>
#include <utility>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// "SP", "LP2" or "LP4", as the collection would enter it; empty when the tracks differ.
QString commonMode(const NetMDDiscInfo &disc)
{
    DiscDraft draft;
    draft.takeContents(disc);
    return draft.recordingMode == RecordingMode::Unknown ? QString() : rawValue(draft.recordingMode);
}

} // namespace

MiniDiscScreen::MiniDiscScreen(NetMDStore &store, DiscLibraryStore &library)
    : m_store(&store)
    , m_library(&library)
{
    // A QPropertyNotifier stops notifying when it is destroyed, so each one is kept in m_notifiers
    // as long as the screen lives.
    const auto watch
        = [this](auto bindable) { m_notifiers.push_back(bindable.addNotifier([this] { update(); })); };
    watch(m_store->bindableStatus());
    watch(m_store->bindableConnectionError());
    watch(m_store->bindableDisc());
    watch(m_store->bindableIsReadingDisc());
    watch(m_store->bindableIsWritingDisc());
    watch(m_store->bindableActivity());
    watch(m_store->bindableDiscError());
    watch(m_store->bindableOperationMessage());
    // The notifiers tell of later changes only; this takes over what the store already holds.
    update();
}

void MiniDiscScreen::update()
{
    const std::optional<NetMDDiscInfo> &disc = m_store->disc();
    if (disc != m_shownDisc) {
        // Has to be asked before m_shownDisc and m_discChanges are overwritten below, since it
        // compares them with the new disc.
        const bool isContinued = hasShownTracks(disc);
        // The running times alone decide whether the record still belongs to the disc. Tracks of
        // 200 and 180 seconds keep it after a change of title, but lose it when they become 180
        // and 200 or when a third one is added.
        if (!disc || !m_shownDisc
            || !std::ranges::equal(disc->tracks, m_shownDisc->tracks, {}, &NetMDTrackInfo::durationSeconds,
                &NetMDTrackInfo::durationSeconds))
            m_recordID.clear();
        m_shownDisc = disc;
        m_discChanges = m_store->discChanges();
        m_discLabelWorkflowReference = u"netmd:"_s + newID();
        m_tracks.setTracks(disc ? disc->tracks : std::vector<NetMDTrackInfo>());
        // They named what the disc held before.
        m_erasureQuestion.clear();
        m_deletionQuestion.clear();
        // Emitted after the track model and the questions are up to date, so that a receiver finds
        // the new state.
        if (!isContinued)
            emit discReplaced();
    }
    // Word of an entry in the collection stands until the disc goes or is read or written again.
    if (!disc || m_store->isReadingDisc() || m_store->isWritingDisc())
        m_collectionMessage.clear();
    // Later, because the store is still ending the move before.
    if (m_nextPlace && !m_store->isWritingDisc())
        QMetaObject::invokeMethod(this, &MiniDiscScreen::continueMove, Qt::QueuedConnection);
    // Also emitted when the disc is the same, because status, activity and errors come from the
    // store and may be what changed.
    emit changed();
}

// True when the disc is still the one shown and its list begins with all the shown tracks. With
// three shown, a fourth behind them still counts; a shorter list, a different earlier track or a
// new count of disc changes doesn't.
bool MiniDiscScreen::hasShownTracks(const std::optional<NetMDDiscInfo> &disc) const
{
    if (!disc || !m_shownDisc || m_discChanges != m_store->discChanges())
        return false;
    const std::vector<NetMDTrackInfo> &shown = m_shownDisc->tracks;
    // The size is compared first, because std::equal goes through as many new tracks as there are
    // shown ones.
    return disc->tracks.size() >= shown.size()
        && std::equal(shown.begin(), shown.end(), disc->tracks.begin());
}

bool MiniDiscScreen::moveTrack(int from, int to)
{
    // The track is still on its way, and the caller names the place where it will be. While 3 to 4
    // is being written, a call with 4 and 5 only sets m_lastPlace to 5; continueMove() does the
    // rest.
    if (m_nextPlace && from == m_lastPlace) {
        m_lastPlace = to;
        return true;
    }
    if (!m_store->canEdit())
        return false;
    // Noted before the store is called, so that an update() during the call already finds the
    // move.
    m_nextPlace = m_lastPlace = to;
    m_store->moveTrack(from, to);
    return true;
}

void MiniDiscScreen::continueMove()
{
    // Several updates can each queue this call. The first one ends the move or starts the next,
    // and those after it find no place or a store that is writing.
    if (!m_nextPlace || m_store->isWritingDisc())
        return;
    // The finished step is cleared before the next begins, so a refused one leaves no move behind.
    // If the track is at 4 and three more presses have set m_lastPlace to 7, a single move from 4
    // to 7 follows. After an error on the disc the rest is dropped.
    const int from = std::exchange(m_nextPlace, 0);
    if (from != m_lastPlace && m_store->discError().isEmpty())
        moveTrack(from, m_lastPlace);
}

QString MiniDiscScreen::discTitle() const
{
    if (!m_shownDisc)
        return tr("MiniDisc");
    return m_shownDisc->title.isEmpty() ? tr("Unbenannte MiniDisc") : m_shownDisc->title;
}

QString MiniDiscScreen::summary() const
{
    // Without a disc the device's name is all there is to say.
    if (!m_shownDisc)
        return m_store->deviceName();
    QStringList parts { LocalizedCountFormatter::tracks(qint64(m_shownDisc->tracks.size())) };
    if (const size_t count = m_shownDisc->groups.size())
        parts << (count == 1 ? tr("1 Gruppe") : tr("%1 Gruppen").arg(count));
    if (const QString mode = commonMode(*m_shownDisc); !mode.isEmpty())
        parts << mode;
    if (!m_shownDisc->canBeWritten())
        parts << tr("schreibgeschützt");
    parts << m_store->deviceName();
    return parts.join(u" · "_s);
}

QString MiniDiscScreen::capacityText() const
{
    if (!m_shownDisc || !m_shownDisc->capacity)
        return {};
    return tr("%1 frei von %2")
        .arg(DurationFormatter::string(m_shownDisc->capacity->availableSeconds),
            DurationFormatter::string(m_shownDisc->capacity->totalSeconds));
}

double MiniDiscScreen::usedCapacity() const
{
    // Not every disc comes with a capacity, and a total of 0 would divide by zero.
    if (!m_shownDisc || !m_shownDisc->capacity || m_shownDisc->capacity->totalSeconds <= 0)
        return 0;
    // With 1200 of 4800 seconds free this gives 1 - 0.25 = 0.75. The clamp keeps it from 0 to 1
    // even if more is reported free than there is in total.
    return std::clamp(
        1 - m_shownDisc->capacity->availableSeconds / m_shownDisc->capacity->totalSeconds, 0.0, 1.0);
}

bool MiniDiscScreen::hasGroups() const { return m_shownDisc && !m_shownDisc->groups.empty(); }

QString MiniDiscScreen::placeholderTitle() const
{
    const NetMDConnectionState &state = m_store->status().connectionState;
    switch (state.kind) {
    case NetMDConnectionState::NoDevice:
        return tr("Kein NetMD-Gerät");
    case NetMDConnectionState::MultipleDevices:
        return tr("Mehrere NetMD-Geräte");
    // A failed attempt stays in this state and shows only by its error text. The state must have a
    // device here, since its name is read without a check.
    case NetMDConnectionState::Connecting:
        return m_store->connectionError().isEmpty()
            ? tr("%1 wird verbunden …").arg(state.device->modelName)
            : tr("%1 ist nicht erreichbar").arg(state.device->modelName);
    // Connected depends on the disc rather than the connection, so it is settled after the switch.
    case NetMDConnectionState::Connected:
        break;
    }
    return m_store->isReadingDisc() ? tr("MiniDisc wird eingelesen") : tr("Keine MiniDisc eingelesen");
}

QString MiniDiscScreen::placeholderText() const
{
    const NetMDConnectionState &state = m_store->status().connectionState;
    switch (state.kind) {
    case NetMDConnectionState::NoDevice:
        // An error of the disc goes before one of the connection, and the advice to plug in a
        // device comes only without either.
        if (!m_store->discError().isEmpty())
            return m_store->discError();
        return m_store->connectionError().isEmpty()
            ? tr("Schließe ein NetMD-Gerät über USB an und schalte es ein. Es wird von selbst erkannt.")
            : m_store->connectionError();
    case NetMDConnectionState::MultipleDevices:
        return tr(
            "%1 NetMD-Geräte sind angeschlossen. Lass nur das angeschlossen, mit dem du arbeiten möchtest.")
            .arg(state.deviceCount);
    case NetMDConnectionState::Connecting:
        // Ends with a colon because the command itself comes from permissionCommand(), under the
        // same condition.
        return m_store->lacksPermission() ? m_store->connectionError() + u' '
                + tr("Linux gibt NetMD-Geräte erst frei, wenn Orvanes Regel für USB-Geräte installiert ist. "
                     "Führe dazu diesen Befehl im Orvane-Ordner aus:")
                                          : m_store->connectionError();
    case NetMDConnectionState::Connected:
        break;
    }
    if (m_store->isReadingDisc() || m_store->isWritingDisc())
        return m_store->activity();
    return m_store->discError().isEmpty() ? tr("Lege eine MiniDisc ein und lies sie ein.")
                                          : m_store->discError();
}

QString MiniDiscScreen::permissionCommand() const
{
    return m_store->lacksPermission()
        ? u"sudo cp scripts/70-orvane.rules /etc/udev/rules.d/ && sudo udevadm control --reload && sudo udevadm trigger"_s
        : QString();
}

void MiniDiscScreen::copyPermissionCommand() const { Desktop::copyText(permissionCommand()); }

QString MiniDiscScreen::statusText() const
{
    // The first text that isn't empty wins: what is going on now, then an error, then word from
    // the collection, then the store's last message. statusKind() has to follow the same order, or
    // a text would get the wrong kind.
    for (const QString &text :
        { m_store->activity(), m_store->discError(), m_collectionMessage, m_store->operationMessage() }) {
        if (!text.isEmpty())
            return text;
    }
    return {};
}

QString MiniDiscScreen::statusKind() const
{
    if (!m_store->activity().isEmpty())
        return u"info"_s;
    // Covers both messages that rank below an error, and also the case of no text at all.
    return m_store->discError().isEmpty() ? u"success"_s : u"error"_s;
}

void MiniDiscScreen::askForErasure()
{
    if (!m_shownDisc || !m_store->canEdit())
        return;
    double seconds = 0;
    for (const NetMDTrackInfo &track : m_shownDisc->tracks)
        seconds += track.durationSeconds;
    // All three values go into one arg() call, so a title that holds "%2" is not taken for a
    // placeholder.
    m_erasureQuestion
        = tr("Von „%1“ gehen %2 mit einer Laufzeit von %3 für immer verloren, dazu alle Titel und Gruppen.")
              .arg(discTitle(), LocalizedCountFormatter::tracks(qint64(m_shownDisc->tracks.size())),
                  DurationFormatter::string(seconds));
    emit changed();
}

void MiniDiscScreen::askForDeletion(int track)
{
    // Tracks count from 1 here, so track 1 is at index 0 of the list.
    if (!m_shownDisc || !m_store->canEdit() || track < 1 || track > int(m_shownDisc->tracks.size()))
        return;
    const NetMDTrackInfo &lost = m_shownDisc->tracks[size_t(track) - 1];
    m_trackToDelete = track;
    // The number goes in first and the title and time together, so that a "%3" in the title stays
    // as it is.
    m_deletionQuestion = tr("Track %1, „%2“ (%3), geht für immer verloren.")
                             .arg(track)
                             .arg(lost.displayTitle(), DurationFormatter::string(lost.durationSeconds));
    emit changed();
}

void MiniDiscScreen::confirmDeletion()
{
    // The text itself marks the question as open. Because update() empties it when the disc
    // changes, a late confirmation does nothing.
    if (!m_deletionQuestion.isEmpty())
        m_store->eraseTrack(m_trackToDelete);
}

void MiniDiscScreen::dismissQuestions()
{
    m_erasureQuestion.clear();
    m_deletionQuestion.clear();
    emit changed();
}

QString MiniDiscScreen::titleToEdit(int track) const
{
    if (!m_shownDisc || track > int(m_shownDisc->tracks.size()))
        return {};
    // The raw title, not the substitute that discTitle() or displayTitle() shows, which would
    // otherwise end up on the disc as a real one.
    return track < 1 ? m_shownDisc->title : m_shownDisc->tracks[size_t(track) - 1].title;
}

void MiniDiscScreen::rename(int track, const QString &title)
{
    // An unchanged title costs no write to the disc.
    if (title == titleToEdit(track))
        return;
    if (track < 1)
        m_store->renameDisc(title);
    else
        m_store->renameTrack(track, title);
}

QString MiniDiscScreen::groupName(int track) const
{
    const bool exists = m_shownDisc && track >= 1 && track <= int(m_shownDisc->tracks.size());
    // Empty both for a track without a group and for a number outside the disc, such as 0 or one
    // past the last. The loops in firstInGroup() and lastInGroup() end on that.
    return exists ? m_shownDisc->tracks[size_t(track) - 1].groupName.value_or(QString()) : QString();
}

int MiniDiscScreen::firstInGroup(int track) const
{
    const QString name = groupName(track);
    while (!name.isEmpty() && groupName(track - 1) == name)
        --track;
    return track;
}

int MiniDiscScreen::lastInGroup(int track) const
{
    const QString name = groupName(track);
    // With five tracks in groups A, A, B, B, B, track 3 goes on to 5, where the name of track 6 is
    // empty and ends the loop. A track without a group is returned unchanged.
    while (!name.isEmpty() && groupName(track + 1) == name)
        ++track;
    return track;
}

std::vector<MiniDisc> MiniDiscScreen::recordsOfDisc()
{
    if (!m_shownDisc)
        return {};
    std::vector<MiniDisc> records = m_library->matchingDiscs(*m_shownDisc);
    // The record this disc was entered in may no longer match, for instance after a new title. It
    // is added then, but not twice, and not when the collection no longer has it.
    if (m_recordID.isEmpty() || std::ranges::find(records, m_recordID, &MiniDisc::id) != records.end())
        return records;
    if (const std::optional<MiniDisc> record = m_library->findDisc(m_recordID))
        records.push_back(*record);
    return records;
}

QStringList MiniDiscScreen::matchingRecords()
{
    QStringList numbers;
    for (const MiniDisc &record : recordsOfDisc())
        numbers << record.mdNumber;
    return numbers;
}

void MiniDiscScreen::enterInCollection()
{
    if (m_shownDisc)
        showRecord(m_library->enterNetMDDisc(*m_shownDisc));
}

void MiniDiscScreen::makeNewRecord()
{
    if (m_shownDisc)
        showRecord(m_library->importNetMDDiscAsNew(*m_shownDisc));
}

void MiniDiscScreen::updateRecord(const QString &mdNumber)
{
    // Looked up anew, as the collection may have changed since the numbers were shown. Without a
    // disc the list is empty, so m_shownDisc isn't dereferenced below.
    const std::vector<MiniDisc> records = recordsOfDisc();
    const auto record = std::ranges::find(records, mdNumber, &MiniDisc::mdNumber);
    if (record != records.end())
        showRecord(m_library->updateFromNetMD(*m_shownDisc, record->id));
}

void MiniDiscScreen::showRecord(QCoro::Task<std::optional<MiniDisc>> entry)
{
    // Keeps its own copy of the disc to compare with the one shown when the entry is done.
    const auto show = [this, disc = m_shownDisc](const std::optional<MiniDisc> &record) {
        // A failure is the collection's to tell, and another disc may have come meanwhile.
        if (!record || m_shownDisc != disc)
            return;
        m_recordID = record->id;
        m_collectionMessage = DiscLibraryStore::entryMessage(*record);
        emit changed();
    };
    // With the screen as context, the result is not delivered once the screen is gone.
    QCoro::connect(std::move(entry), this, show);
}

bool MiniDiscScreen::offersLabelSet() const
{
    // The property is CONSTANT, so whoever makes labels has to connect before QML reads it.
    return isSignalConnected(QMetaMethod::fromSignal(&MiniDiscScreen::labelSetRequested));
}

void MiniDiscScreen::requestLabelSet()
{
    if (m_shownDisc)
        emit labelSetRequested(makeLabelSetDraft(*m_shownDisc));
}

LabelSetWorkflowDraft MiniDiscScreen::makeLabelSetDraft(const NetMDDiscInfo &disc) const
{
    // The reference stays the same until the disc changes, so repeated requests for one disc carry
    // the same one.
    LabelSetWorkflowDraft draft { .sourceReference = m_discLabelWorkflowReference,
        .suggestedName = discTitle(),
        .savesImmediately = true };
    // May be empty, unlike the suggested name above, which falls back to a substitute.
    draft.metadata.title = disc.title;
    draft.metadata.trackCount = QString::number(disc.tracks.size());
    draft.metadata.mode = commonMode(disc);
    draft.metadata.sourceReference = draft.sourceReference;
    QStringList titles;
    for (const NetMDTrackInfo &track : disc.tracks)
        titles << track.displayTitle();
    QStringList groups;
    for (const NetMDGroupInfo &group : disc.groups)
        groups << group.name;
    draft.metadata.trackTitles = titles;
    draft.metadata.groups = groups;
    return draft;
}

} // namespace Orvane
