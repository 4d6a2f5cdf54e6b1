/*
 * Holds the deck's current equaliser configuration, changes it one setting at a time and stores
 * it. A change is made on a copy, which is sanitized, stored and compared with the held one;
 * changed() is emitted only when they differ. Cases that return early leave the held configuration
 * and its stored form as they were. To the outside, filters and presets are places in the lists of
 * titles, not frequencies or names.
 */
#include "studiodspsettings.h"

#include "base/settings.h"

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

const QString configurationKey = u"studio.dsp.configuration"_s;

QString userPresetKey(StudioDSPPreset preset) { return u"studio.dsp.preset."_s + rawValue(preset); }

template <class Choice, size_t count>
int placeOf(Choice choice, const std::array<Choice, count> &choices)
{
    // The 18 kHz low pass gives 2. A choice that isn't in the list would give the list's size, one
    // past the last title.
    return int(std::ranges::find(choices, choice) - choices.begin());
}

template <class Choice, size_t count>
QStringList titlesOf(const std::array<Choice, count> &choices)
{
    QStringList titles;
    for (const Choice choice : choices)
        titles.append(displayName(choice));
    return titles;
}

template <class Value, class Source, class Read>
QList<Value> listOf(const Source &source, Read read)
{
    QList<Value> values;
    for (const auto &each : source)
        values.append(Value(std::invoke(read, each)));
    return values;
}

// Null when there is no such place.
template <class Items>
auto *at(Items &items, double place)
{
    // The comparison is made in double before the conversion, so a negative place, NaN or a huge
    // number never becomes an index. Fractions are cut off: 1.5 gives place 1.
    return place >= 0 && place < double(items.size()) ? &items[size_t(place)] : nullptr;
}

} // namespace

// Without a readable stored configuration the defaults apply, with the equaliser inactive; nothing
// is written until apply() is called.
StudioDSPSettings::StudioDSPSettings(Settings &defaults)
    : m_defaults(defaults)
    , m_configuration(StudioDSPConfiguration::fromJson(defaults.bytes(configurationKey))
                          .value_or(StudioDSPConfiguration()))
{
}

std::optional<StudioDSPConfiguration> StudioDSPSettings::preset(StudioDSPPreset preset) const
{
    // A user's preset is read from the settings each time; one that can't be read is absent, just
    // like one never saved.
    return isUserPreset(preset) ? StudioDSPConfiguration::fromJson(m_defaults.bytes(userPresetKey(preset)))
                                : StudioDSPConfiguration::factoryPreset(preset);
}

QString StudioDSPSettings::apply(const Change &change)
{
    const auto &[setting, value, band] = change;
    const bool on = value != 0;
    // Working on a copy lets each case give up halfway, and keeps the old state for the comparison
    // at the end.
    StudioDSPConfiguration wanted = m_configuration;
    // Both are looked up for every setting but checked only in the cases that need a band. They
    // point into the lists of the copy, so they must not be used once a preset or sanitize() has
    // replaced or resized these.
    float *const graphicGain = at(wanted.graphicGains, band);
    StudioParametricBand *const parametricBand = at(wanted.parametricBands, band);
    QString line;

    switch (setting) {
    case Active:
        wanted.isActive = on;
        line = u"DSP "_s + (on ? u"ACTIVE"_s : u"BYPASS"_s);
        break;
    case GraphicBypass:
        wanted.graphicBypassed = on;
        line = u"EQ "_s + (on ? u"BYPASS"_s : u"ACTIVE"_s);
        break;
    case GraphicGain:
        if (!graphicGain)
            return {};
        *graphicGain = float(value);
        break;
    case ParametricEnabled:
    case ParametricFrequency:
    case ParametricGain:
    case ParametricQ:
        if (!parametricBand)
            return {};
        if (setting == ParametricEnabled) {
            parametricBand->isEnabled = on;
            // Bands count from 0 in the code and from 1 in the log.
            line = u"PEQ Band %1 %2"_s.arg(band + 1).arg(on ? u"aktiv"_s : u"inaktiv"_s);
        } else if (setting == ParametricFrequency) {
            parametricBand->frequency = float(value);
        } else if (setting == ParametricGain) {
            parametricBand->gain = float(value);
        } else {
            parametricBand->q = float(value);
        }
        break;
    case ToneBypass:
        wanted.toneBypassed = on;
        line = u"Tone "_s + (on ? u"BYPASS"_s : u"ACTIVE"_s);
        break;
    case Bass:
        wanted.bass = float(value);
        break;
    case Mid:
        wanted.mid = float(value);
        break;
    case Treble:
        wanted.treble = float(value);
        break;
    case HighPass: {
        // The value is a place in the list: 0 is off, 3 is 40 Hz.
        const StudioHighPass *const highPass = at(allStudioHighPasses, value);
        if (!highPass)
            return {};
        wanted.highPass = *highPass;
        line = u"Filter HPF "_s + displayName(*highPass);
        break;
    }
    case LowPass: {
        const StudioLowPass *const lowPass = at(allStudioLowPasses, value);
        if (!lowPass)
            return {};
        wanted.lowPass = *lowPass;
        line = u"Filter LPF "_s + displayName(*lowPass);
        break;
    }
    case LoadPreset: {
        const StudioDSPPreset *const chosen = at(allStudioDSPPresets, value);
        if (!chosen)
            return {};
        const auto configuration = preset(*chosen);
        if (!configuration)
            return u"Preset %1 nicht gespeichert"_s.arg(displayName(*chosen));
        // Replaces everything, the filters and bypass switches included, not only the gains.
        wanted = *configuration;
        line = u"Preset geladen · "_s + displayName(*chosen);
        break;
    }
    case SaveUserPreset: {
        const StudioDSPPreset *const chosen = at(allStudioDSPPresets, value);
        if (!chosen || !isUserPreset(*chosen))
            return {};
        // Stores what is held, which is already within its ranges. It returns at once, since the
        // sound and the current configuration don't change.
        m_defaults.set(userPresetKey(*chosen), m_configuration.toJson());
        return u"User Preset gespeichert · "_s + displayName(*chosen);
    }
    case GraphicFlat:
        // Only the gains go to 0; a bypass that is set and the parametric bands stay.
        std::ranges::fill(wanted.graphicGains, 0.0f);
        line = u"EQ Flat"_s;
        break;
    }

    // Values from outside are limited only here: a gain of 20 is stored and held as 12.
    wanted.sanitize();
    m_defaults.set(configurationKey, wanted.toJson());
    // Compared after the limiting: a gain that stands at 12 and is set to 15 comes out as 12
    // again, and no signal is sent.
    if (wanted != m_configuration) {
        // Assigned before the signal, so that whoever reads in answer to it gets the new values.
        m_configuration = wanted;
        emit changed();
    }
    return line;
}

QList<qreal> StudioDSPSettings::graphicGains() const
{
    return { m_configuration.graphicGains.begin(), m_configuration.graphicGains.end() };
}

QList<qreal> StudioDSPSettings::graphicFrequencies()
{
    const auto &frequencies = StudioDSPConfiguration::graphicFrequencies;
    return { frequencies.begin(), frequencies.end() };
}

QList<bool> StudioDSPSettings::parametricEnabled() const
{
    return listOf<bool>(m_configuration.parametricBands, &StudioParametricBand::isEnabled);
}

QList<qreal> StudioDSPSettings::parametricFrequencies() const
{
    return listOf<qreal>(m_configuration.parametricBands, &StudioParametricBand::frequency);
}

QList<qreal> StudioDSPSettings::parametricGains() const
{
    return listOf<qreal>(m_configuration.parametricBands, &StudioParametricBand::gain);
}

QList<qreal> StudioDSPSettings::parametricQs() const
{
    return listOf<qreal>(m_configuration.parametricBands, &StudioParametricBand::q);
}

// The place also fits the titles, which are made from the same list in the same order, and apply()
// takes it back as the value of a change.
int StudioDSPSettings::highPass() const { return placeOf(m_configuration.highPass, allStudioHighPasses); }
int StudioDSPSettings::lowPass() const { return placeOf(m_configuration.lowPass, allStudioLowPasses); }
QStringList StudioDSPSettings::highPassTitles() { return titlesOf(allStudioHighPasses); }
QStringList StudioDSPSettings::lowPassTitles() { return titlesOf(allStudioLowPasses); }
QStringList StudioDSPSettings::presetTitles() { return titlesOf(allStudioDSPPresets); }

} // namespace Orvane
