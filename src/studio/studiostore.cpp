/*
 * Connects the player, the library, the settings and the level displays to the properties that the
 * screen reads. The texts are put together at each reading from the current track and the opened
 * file's data, or from the selected album where no track is loaded, so a change shows only once
 * its signal is emitted. Changes of volume and sound are stored first, then handed to the player,
 * then logged.
 */
#include "studiostore.h"

#include "audio/audioformatname.h"
#include "base/formats.h"
#include "studiolog.h"
#include "ui/artworkprovider.h"

#include <cmath>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// In dB
constexpr double softest = -60;

// What is not a number is silent, where std::clamp would let it pass.
double heardVolume(double decibels) { return decibels > softest ? std::min(decibels, 0.0) : softest; }

} // namespace

StudioStore::StudioStore(Settings &defaults)
    : m_analyzerSettings(defaults)
    , m_dspSettings(defaults)
{
    // The player gets its starting state here, as later calls come only with changes. The initial
    // -16.8 dB are a factor of about 0.145.
    m_player.applyDSP(m_dspSettings.configuration());
    m_player.setVolume(volumeFactor(m_volumeDB));
    connectPlayer();
    connect(&m_library, &StudioLibrary::playRequested, this,
        [this](const std::vector<StudioTrack> &tracks, size_t place) { start({ tracks, place }); });
    // The album line and the artwork can come from the selected album, so they may change without
    // a new track.
    connect(&m_library, &StudioLibrary::albumDetailsChanged, this, &StudioStore::displayChanged);
    connect(&m_library, &StudioLibrary::failed, this, &StudioStore::report);
}

StudioStore::~StudioStore() = default;

QString StudioStore::currentTrackID() const { return m_currentTrack ? m_currentTrack->id : QString(); }
QString StudioStore::currentTitle() const { return m_currentTrack ? m_currentTrack->title : QString(); }

QString StudioStore::titleLine() const
{
    // Absent both without a track and for a track without a number; the dashes stand for either.
    const auto number = m_currentTrack ? m_currentTrack->trackNumber : std::nullopt;
    return studioTrackNumber(number, u"––"_s) + u"  "_s
        + (m_currentTrack ? m_currentTrack->title : tr("Bereit"));
}

QString StudioStore::albumLine() const
{
    if (m_currentTrack)
        return m_currentTrack->album;
    const StudioAlbum *const album = m_library.selectedAlbum();
    return album ? album->title : tr("Kein Album gewählt");
}

QString StudioStore::artistLine() const
{
    if (!m_currentTrack)
        return tr("Musiksammlung");
    return m_currentTrack->artist.isEmpty() ? tr("Unbekannter Künstler") : m_currentTrack->artist;
}

QString StudioStore::activeFormat() const
{
    return m_currentTrack ? audioFormatName(m_currentTrack->codec, m_currentTrack->fileName) : QString();
}

QString StudioStore::audioDescription() const
{
    if (!m_currentTrack)
        return tr("Keine Wiedergabe");
    const StudioTrack &track = *m_currentTrack;
    // What the decoder found in the open file goes before what the library says of the track. The
    // bit depth comes from the decoder alone and is left out until then.
    const auto sampleRate
        = m_sourceAudioInfo ? std::optional(m_sourceAudioInfo->sampleRate) : track.sampleRate;
    const auto bitDepth = m_sourceAudioInfo ? m_sourceAudioInfo->bitDepth : std::nullopt;
    const auto channels
        = m_sourceAudioInfo ? std::optional(m_sourceAudioInfo->channelCount) : track.channelCount;

    QStringList parts { activeFormat() };
    // An absent value compares as less than any number, so this also guards the access to its
    // content. The same goes for the bitrate.
    if (sampleRate > 0.0)
        parts.append(u"%1 kHz"_s.arg(decimalText(*sampleRate / 1000, 1)));
    if (bitDepth)
        parts.append(u"%1 Bit"_s.arg(*bitDepth));
    if (track.bitrate > 0)
        parts.append(u"%1 kbit/s"_s.arg(*track.bitrate / 1000));
    // Six channels read "6 ch"; an absent count equals neither number and adds nothing.
    if (channels == 1)
        parts.append(tr("Mono"));
    else if (channels == 2)
        parts.append(tr("Stereo"));
    else if (channels)
        parts.append(u"%1 ch"_s.arg(*channels));
    return parts.join(u" · "_s);
}

QString StudioStore::artwork() const
{
    if (m_currentTrack && !m_currentTrack->artwork.isEmpty())
        return musicArtworkUrl(m_currentTrack->artwork);
    const StudioAlbum *const album = m_library.selectedAlbum();
    return musicArtworkUrl(album ? album->artwork : QString());
}

double StudioStore::playbackDuration() const
{
    // As long as the player's duration is 0, the track's own one shows.
    return std::max(m_durationSeconds, m_currentTrack ? m_currentTrack->durationSeconds : 0);
}

void StudioStore::setVolumeDB(double volume)
{
    // Kept as given, even outside the range: 6 is read back as 6 but heard as 0 dB.
    m_volumeDB = volume;
    m_player.setVolume(volumeFactor(volume));
    const double heard = heardVolume(volume);
    // Moving a slider would flood the log, so only steps of at least 1 dB from the last logged
    // value count: from -16.8, -16 is passed over and -15.7 is logged. The two ends are logged
    // whatever the distance; they compare exactly because heardVolume() returns these very
    // constants.
    if (heard == 0 || heard == softest || std::abs(heard - m_lastLoggedVolumeDB) >= 1) {
        m_lastLoggedVolumeDB = heard;
        logStudio(u"Lautstärke geändert · %1 dB"_s.arg(decimalText(heard, 1, 1)));
    }
    emit volumeChanged();
}

// -20 dB give 0.1. The softest setting gives 0.001, not 0.
double StudioStore::volumeFactor(double decibels) { return std::pow(10, heardVolume(decibels) / 20); }

void StudioStore::changeDSP(StudioDSPSettings::Setting setting, double value, int band)
{
    // The player receives the whole configuration each time, even if there is no line to log.
    const QString line = m_dspSettings.apply({ setting, value, band });
    m_player.applyDSP(m_dspSettings.configuration());
    if (!line.isEmpty())
        logStudio(line);
}

void StudioStore::updateAnalyzerSetting(StudioAnalyzerSettings::Setting setting, int choice)
{
    // A refused choice ends here, without a signal or a log entry. The lookup of its title below
    // needs a choice within the list.
    if (!m_analyzerSettings.apply(setting, choice))
        return;
    // In the order of the Setting values, which serve as the index.
    constexpr std::array names { "Peak Hold"_L1, "Mode"_L1, "Attack"_L1, "Release"_L1, "Band Count"_L1 };
    // Attack and Release leave the shown values alone.
    if (setting == StudioAnalyzerSettings::PeakHold)
        m_levels.clearPeaks();
    else if (setting == StudioAnalyzerSettings::LevelMode || setting == StudioAnalyzerSettings::BandCount)
        m_levels.clearSpectrum();
    emit spectrumChanged();
    logStudio(u"Analyzer %1 · %2"_s.arg(names.at(setting), StudioAnalyzerSettings::titles(setting).at(choice)));
}

void StudioStore::clearLevels()
{
    // The signals make the screen read the levels again, so they have to be cleared first.
    m_levels.clear();
    emit metersChanged();
    emit spectrumChanged();
}

void StudioStore::report(const QString &error)
{
    // The same error twice in a row is logged twice, but signalled only once unless the screen has
    // cleared it in between.
    setErrorMessage(error);
    logError(AppLogger::studio(), { BetaLogCategory::Studio }, u"Studio-Fehler · "_s + error);
}

void StudioStore::setErrorMessage(const QString &message)
{
    // The new text is in place before the signal, so whoever is listening reads it and not the old
    // one.
    if (std::exchange(m_errorMessage, message) != message)
        emit errorMessageChanged();
}

void StudioStore::logUI(const QString &text) { logStudio(u"UI · "_s + text, BetaLoggingLevel::ReproduceProblem); }

void StudioStore::recordMarqueeState(const QString &field, bool isActive)
{
    logStudio(u"Marquee %1 · %2"_s.arg(field, isActive ? u"aktiv"_s : u"nicht erforderlich"_s),
        BetaLoggingLevel::ReproduceProblem);
}

} // namespace Orvane
