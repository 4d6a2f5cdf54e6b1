/*
 * Keeps two simulated recorders for one simulated USB bus, and a shelf of discs to put in the
 * first. discs() and insertDisc() work on the same list, so the place of a name in one is the
 * index for the other. The constructor inserts a disc before it plugs the recorder in, so the
 * recorder is loaded when it appears on the bus.
 */
#include "demorecorder.h"

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

struct NamedDisc
{
    QString name;
    SimulatedDisc disc;
};

SimulatedDisc longDisc()
{
    // 40 tracks of 75 to 114 seconds add up to 3780 seconds, or 63 minutes.
    SimulatedDisc disc { .title = "A title that is far too long for any window, and goes on and on and on" };
    for (int i = 0; i < 40; ++i)
        disc.tracks.push_back(
            { .title = "Take " + QByteArray::number(i + 1), .seconds = 75.0 + i, .codec = 0x93 });
    return disc;
}

const std::vector<NamedDisc> &namedDiscs()
{
    // Built at the first call and kept, so the reference stays valid. The tour picks discs by
    // their place here, so a new one belongs at the end.
    static const std::vector<NamedDisc> discs {
        { u"Nachtfahrt"_s,
            { .title = "0;Nachtfahrt//1-4;Abfahrt//5-7;Autobahn//",
                .tracks
                = { { .title = "Schluessel", .seconds = 214 }, { .title = "Erste Ampel", .seconds = 187 },
                    { .title = "Tankstelle, 23:40 Uhr", .seconds = 305 },
                    { .title = "Auffahrt", .seconds = 172 }, { .title = "Linke Spur", .seconds = 421 },
                    { .title = "Regen auf Blech", .seconds = 258 },
                    { .title = "Raststaette", .seconds = 199 }, { .title = "", .seconds = 64 },
                    { .title = "Morgen", .seconds = 377, .codec = 0x92 } } } },
        { u"Lange Disc"_s, longDisc() },
        { u"Schreibgeschützte Disc"_s,
            { .title = "Interview",
                .tracks = { { .title = "Band 1", .seconds = 1800, .channel = 1 } },
                .isWriteProtected = true } },
        { u"Leere Disc"_s, {} },
    };
    return discs;
}

} // namespace

DemoRecorder::DemoRecorder()
{
    m_usb.useRealTime();
    setHurried(false);
    insertDisc(0);
    plugIn();
}

QStringList DemoRecorder::discs() const
{
    QStringList names;
    for (const NamedDisc &disc : namedDiscs())
        names << disc.name;
    return names;
}

// The index must be a place in discs(), from 0 to 3.
void DemoRecorder::insertDisc(int index) { m_recorder.insert(namedDiscs()[size_t(index)].disc); }

void DemoRecorder::ejectDisc() { m_recorder.eject(); }

void DemoRecorder::plugIn()
{
    if (!m_recorder.isPluggedIn())
        m_usb.plugIn(m_recorder);
}

void DemoRecorder::pullPlug() { m_recorder.unplug(); }

void DemoRecorder::plugInSecondRecorder()
{
    if (!m_second.isPluggedIn())
        m_usb.plugIn(m_second);
}

void DemoRecorder::pullSecondRecorder() { m_second.unplug(); }

void DemoRecorder::setHurried(bool isHurried)
{
    // The waiting is made from a fault: NothingPending is set after behave(), which by itself
    // leaves the recorder in the hurried state.
    m_recorder.behave();
    if (!isHurried)
        m_recorder.misbehave({}, { .kind = SimulatedRecorder::Fault::NothingPending });
}

void DemoRecorder::setAccessible(bool isAccessible)
{
    m_usb.refuseOpening(isAccessible ? 0 : UsbStatus::accessDenied);
}

} // namespace Orvane
