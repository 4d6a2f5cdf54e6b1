#pragma once

#include "opticaldisc/scsi.h"
#include "simulatedcd.h"

#include <QList>

#include <functional>
#include <map>
#include <mutex>

namespace Orvane {

// A drive that answers SCSI commands from memory. It is strict: it refuses every command that isn't exactly
// the right one. Any thread may use it.
//   SimulatedDrive drive;
//   drive.insert({ .title = u"Album"_s, .tracks = { { .title = u"Intro"_s }, { .sectors = 2000 } } });
//   SimulatedScsi scsi;
//   scsi.plugIn(drive);
//   NativeCDSectorReader reader(scsi, drive.path);
class SimulatedDrive
{
public:
    enum Command : quint8 { TestUnitReady = 0x00, ReadToc = 0x43, ReadCD = 0xBE };

    explicit SimulatedDrive(const QString &path = QStringLiteral("/dev/sr0"))
        : path(path)
    {
    }
    Q_DISABLE_COPY_MOVE(SimulatedDrive)

    const QString path;

    // In place of a disc that is in it. It says so many times that it isn't ready yet.
    void insert(SimulatedCD disc, int timesNotReady = 0);
    // By hand, whatever goes on.
    void eject();
    bool hasDisc() const;
    // An errno; 0 lets the tray open again.
    void jamTray(int systemError);

    // Reading the sector fails so many times; without a number always.
    void scratch(int sector, int failures = -1);
    // What becomes of the next commands of this kind, in place of the true reply; of that, only the bytes
    // that count as delivered arrive. See sense() for what drives say.
    void misbehave(Command command, const ScsiReply &reply, int count = 1);
    // Does something just before a command, 0 for the next one: takes the disc out, puts another one in …
    void beforeCommand(int number, std::function<void()> action);
    // As fast as the computer can, or so many times as fast as the disc plays.
    void setSpeed(int speed);

    // "Check condition" with a key, a code and its qualifier: 3, 0x11 for a sector that can't be read.
    static ScsiReply sense(int key, int code, int qualifier = 0);

    // All that it got since it was last asked.
    QList<QByteArray> takeCommands();

private:
    friend class SimulatedScsi;
    friend class SimulatedScsiHandle;

    ScsiReply send(std::span<const quint8> command, std::span<char> data);
    ScsiReply answer(const QByteArray &command, std::span<char> data);
    ScsiReply play(const QByteArray &command, std::span<char> data);
    void setPluggedIn(bool isPluggedIn);
    int openTray();
    void notify();

    mutable std::mutex m_lock;
    std::optional<SimulatedCD> m_disc;
    bool m_isPluggedIn = false;
    bool m_hasNews = false;
    int m_timesNotReady = 0;
    int m_trayError = 0;
    int m_speed = 0;
    std::map<int, int> m_scratches;
    std::map<quint8, std::pair<ScsiReply, int>> m_faults;
    std::map<qint64, std::function<void()>> m_actions;
    qint64 m_commandCount = 0;
    QList<QByteArray> m_commands;
    std::function<void(bool hasDisc)> m_onChange;
};

} // namespace Orvane
