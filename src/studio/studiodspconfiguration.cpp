/*
 * Turns the equaliser's settings into JSON and back, and keeps their numbers within fixed ranges.
 * Reading takes every value through a reader for its kind; a single one that fails makes the whole
 * result absent, and what passes is sanitized before it is handed out. Filter choices are stored
 * as the numbers of their enumerators and looked up again in the lists of allowed choices. Factory
 * presets start from the defaults and set only what differs.
 */
#include "studiodspconfiguration.h"

#include "base/strictvalues.h"

#include <QJsonDocument>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// What is not a number counts as the lowest value, where std::clamp would let it pass.
float limited(float value, float lowest, float highest)
{
    // Comparing NaN gives false, which leads to the lowest value; 15 in a range from -12 to 12
    // passes the test and is cut to 12.
    return value >= lowest ? std::min(value, highest) : lowest;
}

template <class Choice, size_t count>
std::optional<Choice> choiceFrom(const QJsonValue &value, const std::array<Choice, count> &choices)
{
    const auto number = jsonInteger(value);
    const auto found
        = std::ranges::find_if(choices, [&](Choice choice) { return number && int(choice) == *number; });
    // A number outside the list, such as 50 for the high pass, ends here just like a value that is
    // no integer.
    return found == choices.end() ? std::nullopt : std::optional(*found);
}

std::optional<StudioParametricBand> bandFrom(const QJsonValue &value)
{
    // A value that is no object becomes an empty one, so the test for missing keys below covers
    // both cases.
    const auto band = jsonObject(value).value_or(QJsonObject());
    const auto isEnabled = jsonFlag(band["isEnabled"_L1]);
    const auto frequency = jsonNumber(band["frequency"_L1]);
    const auto gain = jsonNumber(band["gain"_L1]);
    const auto q = jsonNumber(band["q"_L1]);
    if (!isEnabled || !frequency || !gain || !q)
        return {};
    return StudioParametricBand { *isEnabled, float(*frequency), float(*gain), float(*q) };
}

template <class Item, class Read>
std::optional<std::vector<Item>> listFrom(const QJsonValue &value, Read read)
{
    const auto array = jsonArray(value);
    if (!array)
        return {};
    std::vector<Item> items;
    for (const QJsonValue &each : *array) {
        const auto item = read(each);
        // One bad item gives up the whole list; leaving it out would move the later items to the
        // wrong bands.
        if (!item)
            return {};
        items.push_back(Item(*item));
    }
    return items;
}

} // namespace

QString displayName(StudioHighPass highPass)
{
    return highPass == StudioHighPass::Off ? u"OFF"_s : u"%1 Hz"_s.arg(int(highPass));
}

QString displayName(StudioLowPass lowPass)
{
    // The division leaves no remainder, as the cut-offs are whole thousands: 18000 gives "18 kHz".
    return lowPass == StudioLowPass::Off ? u"OFF"_s : u"%1 kHz"_s.arg(int(lowPass) / 1000);
}

QString rawValue(StudioDSPPreset preset)
{
    constexpr std::array names { "flat"_L1, "reference"_L1, "rock"_L1, "vocal"_L1, "night"_L1, "user1"_L1,
        "user2"_L1, "user3"_L1 };
    // The preset's number is the index, so the names must keep the order of the enumerators. They
    // are also part of the keys under which the user's presets are stored; a renamed one would no
    // longer be found.
    return names.at(size_t(preset));
}

QString displayName(StudioDSPPreset preset)
{
    return rawValue(preset).toUpper().replace("USER"_L1, "USER "_L1);
}

// Holds only while the user's presets stand last in the enumeration.
bool isUserPreset(StudioDSPPreset preset) { return preset >= StudioDSPPreset::User1; }

std::optional<StudioDSPConfiguration> StudioDSPConfiguration::factoryPreset(StudioDSPPreset preset)
{
    StudioDSPConfiguration configuration;
    // The default is inactive, so even Flat differs from it: it is switched on, with every gain at
    // 0.
    configuration.isActive = true;
    switch (preset) {
    case StudioDSPPreset::Flat:
        break;
    case StudioDSPPreset::Reference:
        configuration.graphicGains = { 0, 0, -0.5f, 0, 0, 0, 0.5f, 0.5f, 0, 0 };
        break;
    case StudioDSPPreset::Rock:
        configuration.graphicGains = { 2, 2, 1, 0, -0.5f, 0, 0.5f, 1, 1.5f, 1.5f };
        break;
    case StudioDSPPreset::Vocal:
        configuration.graphicGains = { -1, -0.5f, 0, 0.5f, 1.5f, 2, 1.5f, 0.5f, 0, -0.5f };
        break;
    case StudioDSPPreset::Night:
        configuration.bass = -3;
        configuration.treble = -1.5f;
        break;
    default:
        return {};
    }
    return configuration;
}

std::optional<StudioDSPConfiguration> StudioDSPConfiguration::fromJson(const QByteArray &document)
{
    const QJsonObject object = parseJsonObject(document).value_or(QJsonObject());
    const auto isActive = jsonFlag(object["isActive"_L1]);
    const auto graphicBypassed = jsonFlag(object["graphicBypassed"_L1]);
    const auto graphicGains = listFrom<float>(object["graphicGains"_L1], jsonNumber);
    const auto parametricBands = listFrom<StudioParametricBand>(object["parametricBands"_L1], bandFrom);
    const auto toneBypassed = jsonFlag(object["toneBypassed"_L1]);
    const auto bass = jsonNumber(object["bass"_L1]);
    const auto mid = jsonNumber(object["mid"_L1]);
    const auto treble = jsonNumber(object["treble"_L1]);
    const auto highPass = choiceFrom(object["highPass"_L1], allStudioHighPasses);
    const auto lowPass = choiceFrom(object["lowPass"_L1], allStudioLowPasses);
    if (!isActive || !graphicBypassed || !graphicGains || !parametricBands || !toneBypassed || !bass || !mid
        || !treble || !highPass || !lowPass)
        return {};
    // Filled by position, so the order here must follow the order of the members in the struct.
    StudioDSPConfiguration configuration { *isActive, *graphicBypassed, *graphicGains, *parametricBands,
        *toneBypassed, float(*bass), float(*mid), float(*treble), *highPass, *lowPass };
    // A list of the wrong length isn't refused: three graphic gains are filled up with seven zeros
    // here.
    configuration.sanitize();
    return configuration;
}

QByteArray StudioDSPConfiguration::toJson() const
{
    QJsonArray gains;
    for (const float gain : graphicGains)
        gains.append(gain);
    QJsonArray bands;
    for (const StudioParametricBand &band : parametricBands) {
        bands.append(QJsonObject { { u"isEnabled"_s, band.isEnabled }, { u"frequency"_s, band.frequency },
            { u"gain"_s, band.gain }, { u"q"_s, band.q } });
    }
    // fromJson() requires every one of these keys, so a key added or renamed there makes older
    // documents unreadable. The filters are written in Hz, 0 for off.
    const QJsonObject object { { u"isActive"_s, isActive }, { u"graphicBypassed"_s, graphicBypassed },
        { u"graphicGains"_s, gains }, { u"parametricBands"_s, bands }, { u"toneBypassed"_s, toneBypassed },
        { u"bass"_s, bass }, { u"mid"_s, mid }, { u"treble"_s, treble }, { u"highPass"_s, int(highPass) },
        { u"lowPass"_s, int(lowPass) } };
    return QJsonDocument(object).toJson(QJsonDocument::Compact);
}

void StudioDSPConfiguration::sanitize()
{
    // Missing gains become 0 and surplus ones are dropped, so code may index the gains by the
    // place of their frequency.
    graphicGains.resize(graphicFrequencies.size());
    for (float &gain : graphicGains)
        gain = limited(gain, -12, 12);

    // Missing bands are taken from the same place in the defaults: after two given bands, the
    // third starts at 2000 Hz and the fourth at 8000 Hz. The resize below then only ever shortens.
    const std::vector<StudioParametricBand> neutral = StudioDSPConfiguration().parametricBands;
    for (size_t band = parametricBands.size(); band < neutral.size(); ++band)
        parametricBands.push_back(neutral[band]);
    parametricBands.resize(neutral.size());
    for (StudioParametricBand &band : parametricBands) {
        band.frequency = limited(band.frequency, 20, 20000);
        band.gain = limited(band.gain, -12, 12);
        band.q = limited(band.q, 0.3f, 10);
    }

    for (float *gain : { &bass, &mid, &treble })
        *gain = limited(*gain, -10, 10);
}

} // namespace Orvane
