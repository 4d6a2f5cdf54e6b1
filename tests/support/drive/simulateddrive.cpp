/*
 * Plays the drive's side of the SCSI conversation. send() is the way in: it runs a planned action,
 * records the command, lets answer() form the reply and then puts a planned fault in its place.
 * answer() goes through the drive's states before it looks at the command, and play() fills in the
 * sound. One lock guards the state; it is released for actions and callbacks, since these may call
 * the drive again.
 */
#include "simulateddrive.h"

#include <QtEndian>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <thread>

namespace Orvane {

namespace {

ScsiReply invalidField() { return SimulatedDrive::sense(5, 0x24); }

ScsiReply delivery(const QByteArray &reply, std::span<char> data)
{
    // A buffer that is too small gets the beginning. As the length stands in front, a caller can
    // ask for a few bytes first and then for the whole.
    const size_t count = std::min(data.size(), size_t(reply.size()));
    std::memcpy(data.data(), reply.data(), count);
    return { .delivered = qsizetype(count) };
}

// Bytes 7 and 8 hold the size of the reply.
bool isTocCommand(const QByteArray &command, quint8 flags, quint8 format, size_t size)
{
    QByteArray expected(10, '\0');
    expected[0] = char(SimulatedDrive::ReadToc);
    expected[1] = char(flags);
    expected[2] = char(format);
    qToBigEndian(quint16(size), &expected[7]);
    return command == expected;
}

} // namespace

void SimulatedDrive::insert(SimulatedCD disc, int timesNotReady)
{
    {
        const std::lock_guard lock(m_lock);
        m_disc = std::move(disc);
        m_hasNews = true;
        m_timesNotReady = timesNotReady;
        // Scratches belong to the disc that was in before, so scratch() has to come after
        // insert().
        m_scratches.clear();
    }
    // notify() takes the lock itself, so it is called outside the block.
    notify();
}

void SimulatedDrive::eject()
{
    {
        const std::lock_guard lock(m_lock);
        m_disc.reset();
    }
    notify();
}

bool SimulatedDrive::hasDisc() const
{
    const std::lock_guard lock(m_lock);
    return m_disc.has_value();
}

void SimulatedDrive::jamTray(int systemError)
{
    const std::lock_guard lock(m_lock);
    m_trayError = systemError;
}

void SimulatedDrive::scratch(int sector, int failures)
{
    const std::lock_guard lock(m_lock);
    m_scratches[sector] = failures;
}

void SimulatedDrive::misbehave(Command command, const ScsiReply &reply, int count)
{
    const std::lock_guard lock(m_lock);
    m_faults[command] = { reply, count };
}

void SimulatedDrive::beforeCommand(int number, std::function<void()> action)
{
    const std::lock_guard lock(m_lock);
    // Stored under the command's absolute number: after three commands, 0 means key 3. A second
    // action for the same command replaces the first.
    m_actions[m_commandCount + number] = std::move(action);
}

void SimulatedDrive::setSpeed(int speed)
{
    const std::lock_guard lock(m_lock);
    m_speed = speed;
}

ScsiReply SimulatedDrive::sense(int key, int code, int qualifier)
{
    // Sense data in the fixed format. Byte 7 says how many bytes follow it: 18 - 8 = 10.
    QByteArray bytes(18, '\0');
    bytes[0] = 0x70;
    bytes[2] = char(key);
    bytes[7] = 10;
    bytes[12] = char(code);
    bytes[13] = char(qualifier);
    return { .status = 0x02, .sense = bytes };
}

QList<QByteArray> SimulatedDrive::takeCommands()
{
    const std::lock_guard lock(m_lock);
    return std::exchange(m_commands, {});
}

void SimulatedDrive::setPluggedIn(bool isPluggedIn)
{
    const std::lock_guard lock(m_lock);
    m_isPluggedIn = isPluggedIn;
}

int SimulatedDrive::openTray()
{
    {
        const std::lock_guard lock(m_lock);
        if (m_trayError != 0)
            return m_trayError;
    }
    // eject() locks again, so the lock above must be gone by now.
    eject();
    return 0;
}

void SimulatedDrive::notify()
{
    std::unique_lock lock(m_lock);
    // Copied under the lock and called without it, so that the callback can ask hasDisc() without
    // a deadlock.
    const auto onChange = m_onChange;
    const bool hasDisc = m_disc.has_value();
    lock.unlock();
    if (onChange)
        onChange(hasDisc);
}

ScsiReply SimulatedDrive::send(std::span<const quint8> command, std::span<char> data)
{
    std::unique_lock lock(m_lock);
    // Taken out of the map, so it runs only once. The lock is open meanwhile because insert() and
    // eject() need it.
    if (auto action = m_actions.extract(m_commandCount)) {
        lock.unlock();
        action.mapped()();
        lock.lock();
    }
    // Commands to an unplugged drive count for beforeCommand(), but don't show up in
    // takeCommands().
    ++m_commandCount;
    if (!m_isPluggedIn)
        return { .systemError = ENODEV };
    const QByteArray bytes(reinterpret_cast<const char *>(command.data()), qsizetype(command.size()));
    m_commands.append(bytes);
    // The true answer is worked out even if a fault then replaces it, so it still uses up a "not
    // ready" or a scratch's failure.
    ScsiReply reply = answer(bytes, data);
    if (const auto fault = m_faults.find(command[0]); fault != m_faults.end()) {
        reply = fault->second.first;
        if (--fault->second.second == 0)
            m_faults.erase(fault);
    }
    if (m_speed > 0) {
        // The size of the buffer decides: 27 sectors play for 0.36 seconds, so at speed 4 they
        // take 0.09.
        const std::chrono::duration<double> playingTime(double(data.size()) / 2352 / 75);
        lock.unlock();
        std::this_thread::sleep_for(playingTime / m_speed);
    }
    return reply;
}

ScsiReply SimulatedDrive::answer(const QByteArray &command, std::span<char> data)
{
    // The order counts. After an insert() with timesNotReady = 2, the first command hears of the
    // new disc, the next two that it isn't ready, and the fourth is answered. The lock must be
    // held here.
    if (m_hasNews && m_disc) {
        m_hasNews = false;
        return sense(6, 0x28);
    }
    if (!m_disc)
        return sense(2, 0x3A);
    if (m_timesNotReady > 0) {
        --m_timesNotReady;
        return sense(2, 0x04, 1);
    }

    if (command == QByteArray(6, '\0') && data.empty())
        return {};
    if (isTocCommand(command, 0x02, 0x02, data.size()))
        return delivery(m_disc->tableOfContents(), data);
    if (isTocCommand(command, 0x00, 0x05, data.size())) {
        const QByteArray packs = m_disc->textPacks();
        return packs.isEmpty() ? invalidField() : delivery(packs, data);
    }
    return quint8(command[0]) == ReadCD ? play(command, data) : invalidField();
}

ScsiReply SimulatedDrive::play(const QByteArray &command, std::span<char> data)
{
    constexpr int mostSectors = 27;
    const int first = qFromBigEndian<qint32>(command.data() + 2);
    const int count = command.size() == 12 ? quint8(command[8]) : 0;
    // The command is built anew from the sector and count found in it. Comparing the two refuses a
    // wrong length and any other bit that is set.
    QByteArray expected(12, '\0');
    expected[0] = char(ReadCD);
    expected[1] = 0x04;
    qToBigEndian(first, expected.data() + 2);
    expected[8] = char(count);
    expected[9] = 0x10;
    if (command != expected || count == 0 || count > mostSectors || data.size() != size_t(count) * 2352)
        return invalidField();

    for (int sector = first; sector < first + count; ++sector) {
        if (!m_disc->isAudio(sector))
            return sense(5, 0x64);
        const auto scratch = m_scratches.find(sector);
        // Counts down to 0, after which the sector can be read: with 2 failures the third try
        // succeeds. A negative number moves away from 0 and goes on failing.
        if (scratch != m_scratches.end() && scratch->second != 0) {
            --scratch->second;
            return sense(3, 0x11, 5);
        }
        m_disc->play(sector, data.subspan(size_t(sector - first) * 2352, 2352));
    }
    return { .delivered = qsizetype(data.size()) };
}

} // namespace Orvane
