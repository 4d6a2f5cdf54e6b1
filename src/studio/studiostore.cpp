#include "studiostore.h"

#include "audio/audioformatname.h"
#include "base/formats.h"

namespace Orvane {

using namespace Qt::StringLiterals;

StudioStore::StudioStore(Settings &defaults)
    : m_analyzerSettings(defaults)
    , m_dspSettings(defaults)
    , m_spectrumBands(m_analyzerSettings.bandCount())
    , m_spectrumPeaks(m_analyzerSettings.bandCount())
{
}

StudioStore::~StudioStore() = default;

void StudioStore::configure(const OrvaneDatabase &) { }
void StudioStore::setSearchText(const QString &) { }
void StudioStore::reloadAlbums() { }
void StudioStore::loadMoreAlbums() { }
void StudioStore::selectAlbum(const QString &) { }
void StudioStore::playAlbum(const QString &) { }
void StudioStore::play(const QString &) { }
void StudioStore::togglePlayPause() { }
void StudioStore::stop() { }
void StudioStore::previous() { }
void StudioStore::next() { }
void StudioStore::seek(double) { }
void StudioStore::playFromLibrary(const MediaAlbum &) { }
void StudioStore::playFromLibrary(const std::vector<MediaTrack> &) { }

QString StudioStore::selectedAlbumTitle() const
{
    const StudioAlbum *const album = m_albums.find(m_selectedAlbumID);
    return album ? album->title : QString();
}

QString StudioStore::selectedAlbumSummary() const
{
    const StudioAlbum *const album = m_albums.find(m_selectedAlbumID);
    if (!album)
        return {};
    QStringList parts { album->albumArtist, album->year ? QString::number(*album->year) : QString(),
        LocalizedCountFormatter::tracks(album->trackCount),
        DurationFormatter::string(album->durationSeconds) };
    parts.removeAll(QString());
    return parts.join(u" · "_s);
}

QString StudioStore::currentTrackID() const { return m_currentTrack ? m_currentTrack->id : QString(); }
QString StudioStore::currentTitle() const { return m_currentTrack ? m_currentTrack->title : QString(); }

QString StudioStore::titleLine() const
{
    const auto number = m_currentTrack ? m_currentTrack->trackNumber : std::nullopt;
    return studioTrackNumber(number, u"––"_s) + u"  "_s
        + (m_currentTrack ? m_currentTrack->title : tr("Bereit"));
}

QString StudioStore::albumLine() const
{
    if (m_currentTrack)
        return m_currentTrack->album;
    const StudioAlbum *const album = m_albums.find(m_selectedAlbumID);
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

QString StudioStore::audioDescription() const { return tr("Keine Wiedergabe"); }

QString StudioStore::artwork() const
{
    if (m_currentTrack && !m_currentTrack->artwork.isEmpty())
        return studioArtworkUrl(m_currentTrack->artwork);
    const StudioAlbum *const album = m_albums.find(m_selectedAlbumID);
    return studioArtworkUrl(album ? album->artwork : QString());
}

double StudioStore::playbackDuration() const
{
    return std::max(m_durationSeconds, m_currentTrack ? m_currentTrack->durationSeconds : 0);
}

void StudioStore::setVolumeDB(double volume)
{
    m_volumeDB = volume;
    emit volumeChanged();
}

void StudioStore::changeDSP(StudioDSPSettings::Setting setting, double value, int band)
{
    const QString line = m_dspSettings.apply({ setting, value, band });
    if (!line.isEmpty())
        log(line);
}

void StudioStore::updateAnalyzerSetting(StudioAnalyzerSettings::Setting setting, int choice)
{
    m_analyzerSettings.apply(setting, choice);
}

void StudioStore::setErrorMessage(const QString &message)
{
    if (std::exchange(m_errorMessage, message) != message)
        emit errorMessageChanged();
}

void StudioStore::log(const QString &text, BetaLoggingLevel minimumLevel)
{
    logLine(AppLogger::studio(), BetaLogCategory::Studio, text, minimumLevel);
}

void StudioStore::logUI(const QString &text) { log(u"UI · "_s + text, BetaLoggingLevel::ReproduceProblem); }

void StudioStore::recordMarqueeState(const QString &field, bool isActive)
{
    log(u"Marquee %1 · %2"_s.arg(field, isActive ? u"aktiv"_s : u"nicht erforderlich"_s),
        BetaLoggingLevel::ReproduceProblem);
}

} // namespace Orvane
