/*
 * Sums the SP time that the tracks take up.
 */
#include "simulateddisc.h"

namespace Orvane {

double SimulatedDisc::recordedSeconds() const
{
    double seconds = 0;
    for (const SimulatedTrack &track : tracks) {
        const bool isMono = track.codec == 0x90 && track.channel == 0x01;
        // 300 seconds in LP2 or mono SP take 150, in LP4 75.
        const int factor = track.codec == 0x93 ? 4 : track.codec == 0x92 || isMono ? 2 : 1;
        seconds += track.seconds / factor;
    }
    return seconds;
}

} // namespace Orvane
