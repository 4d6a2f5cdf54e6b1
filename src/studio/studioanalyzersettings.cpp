/*
 * Keeps the choices for the spectrum display in memory and in the stored settings. The constructor
 * turns stored values into indexes, and apply checks a new index, stores its value and signals a
 * change. The enums, the titles and the stored values must keep the same order, because one index
 * is used for all of them.
 */
#include "studioanalyzersettings.h"

#include "base/settings.h"

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

QString keyOf(StudioAnalyzerSettings::Setting setting)
{
    // In the order of the Setting enum, which serves as the index here.
    constexpr std::array names { "peakHold"_L1, "levelMode"_L1, "attack"_L1, "release"_L1, "bandCount"_L1 };
    return "studio.analyzer."_L1 + names.at(setting);
}

// What is stored for each choice.
QStringList rawValues(StudioAnalyzerSettings::Setting setting)
{
    switch (setting) {
    case StudioAnalyzerSettings::PeakHold:
        return { u"off"_s, u"halfSecond"_s, u"oneSecond"_s, u"twoSeconds"_s, u"fourSeconds"_s };
    case StudioAnalyzerSettings::LevelMode:
        return { u"levelFollow"_s, u"fullScale"_s };
    // Attack and Release share these. BandCount is stored as a number and doesn't take this path.
    default:
        return { u"fast"_s, u"medium"_s, u"slow"_s };
    }
}

} // namespace

StudioAnalyzerSettings::StudioAnalyzerSettings(Settings &defaults)
    : m_defaults(defaults)
{
    const auto stored = [&](Setting setting, int fallback) {
        // A missing or unknown text gives -1 and so the fallback, which is not written back.
        const int choice = int(rawValues(setting).indexOf(defaults.text(keyOf(setting))));
        return choice < 0 ? fallback : choice;
    };
    m_choices[PeakHold] = stored(PeakHold, int(StudioPeakHoldMode::Off));
    m_choices[LevelMode] = stored(LevelMode, int(StudioAnalyzerLevelMode::LevelFollow));
    m_choices[Attack] = stored(Attack, int(StudioAnalyzerResponse::Medium));
    m_choices[Release] = stored(Release, int(StudioAnalyzerResponse::Medium));

    const qint64 bandCount = defaults.integer(keyOf(BandCount), 0);
    // Anything but 16 and 64 becomes choice 1, which is 31 bands; this includes a missing value
    // and the old 28.
    m_choices[BandCount] = bandCount == 16 ? 0 : bandCount == 64 ? 2 : 1;
    // Older versions had 28 bands in place of 31.
    if (bandCount == 28)
        defaults.set(keyOf(BandCount), 31);
}

QStringList StudioAnalyzerSettings::titles(Setting setting)
{
    switch (setting) {
    case PeakHold:
        return { u"OFF"_s, u"0.5 s"_s, u"1 s"_s, u"2 s"_s, u"4 s"_s };
    case LevelMode:
        return { u"LEVEL FOLLOW"_s, u"FULL SCALE"_s };
    case Attack:
    case Release:
        return { u"FAST"_s, u"MED"_s, u"SLOW"_s };
    case BandCount:
        return { u"16"_s, u"31"_s, u"64"_s };
    }
    return {};
}

bool StudioAnalyzerSettings::apply(Setting setting, int choice)
{
    // The titles set the number of choices: LevelMode has two, so 2 is refused and nothing is
    // stored.
    if (choice < 0 || choice >= titles(setting).size())
        return false;
    if (setting == BandCount)
        m_defaults.set(keyOf(setting), studioAnalyzerBandCounts.at(size_t(choice)));
    else
        m_defaults.set(keyOf(setting), rawValues(setting).at(choice));
    // The value is stored before the signal goes out, so a receiver finds the new choice both here
    // and in the settings.
    if (std::exchange(m_choices.at(setting), choice) != choice)
        emit changed();
    return true;
}

} // namespace Orvane
