/*
 * Turns the state of the MusicLibraryStore into finished texts and rows for the view. The getters
 * store no results: each call reads the store anew, so a value is as fresh as the signal that made
 * the view ask. The constructor passes the store's signals on as the screen's own and adds a
 * notifier for the scanning flag. The recorder modes are the one input that comes from elsewhere,
 * through setRecorderModes, and they affect albumFit alone.
 */
#include "musicscreen.h"

#include "audio/audioformatname.h"
#include "base/formats.h"

#include <QLocale>
#include <QStandardPaths>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// An 80-minute disc in plain SP: 4800 seconds.
constexpr double discSeconds = 80 * 60;

struct PreviewMode
{
    QStringView name;
    // How many seconds of music fit into one second of the disc.
    int capacityFactor;
};

// By MiniDiscPreviewMode.
constexpr std::array previewModes { PreviewMode { u"SP", 1 }, PreviewMode { u"LP2", 2 },
    PreviewMode { u"LP4", 4 } };
// albumFit uses the enum's value as an index, so the entries must stand in the enum's order. The
// assertion compares only the lengths.
static_assert(previewModes.size() == allMiniDiscPreviewModes.size());

QVariantMap fact(const QString &label, const QString &value)
{
    // The row stays when nothing is known and shows a dash, so callers pass an empty text for a
    // missing value.
    return { { u"label"_s, label }, { u"value"_s, value.isEmpty() ? u"—"_s : value } };
}

// A missing number becomes an empty text, which fact() shows as a dash; a 0 stays "0".
QString numberText(std::optional<qint64> number) { return number ? QString::number(*number) : QString(); }

} // namespace

MusicScreen::MusicScreen(MusicLibraryStore &store)
    : m_store(&store)
{
    connect(m_store, &MusicLibraryStore::overviewChanged, this, &MusicScreen::overviewChanged);
    connect(m_store, &MusicLibraryStore::progressChanged, this, &MusicScreen::progressChanged);
    connect(m_store, &MusicLibraryStore::selectedAlbumChanged, this, &MusicScreen::albumChanged);
    connect(m_store->tracks(), &MusicTrackModel::selectionChanged, this, &MusicScreen::trackChanged);
    // isScanning is observed through its bindable. Both signals are needed: canScan depends on the
    // flag and is announced by the first, issuesText by the second. The notifier must be kept,
    // since destroying it ends the observation.
    m_scanNotifier = m_store->bindableIsScanning().addNotifier([this] {
        emit overviewChanged();
        emit progressChanged();
    });
}

void MusicScreen::setRecorderModes(const MiniDiscRecorderModes &modes)
{
    // Equal modes emit nothing, which spares the view from building all album rows again.
    if (m_recorderModes == modes)
        return;
    m_recorderModes = modes;
    emit albumChanged();
}

QStringList MusicScreen::sortTitles()
{
    return { tr("Titel"), tr("Künstler"), tr("Album"), tr("Jahr"), tr("Dauer") };
}

QUrl MusicScreen::musicFolder()
{
    return QUrl::fromLocalFile(QStandardPaths::writableLocation(QStandardPaths::MusicLocation));
}

QString MusicScreen::statisticsText() const
{
    const MediaLibraryStatistics &counts = m_store->statistics();
    return QStringList { LocalizedCountFormatter::tracks(counts.tracks),
        LocalizedCountFormatter::albums(counts.albums), LocalizedCountFormatter::artists(counts.artists),
        LocalizedCountFormatter::compilations(counts.compilations) }
        .join(u" · "_s);
}

QString MusicScreen::emptyText() const
{
    // Without any folder the advice is to add one; otherwise the index is empty or the current
    // view matches nothing in it.
    return m_store->sources()->count() == 0 ? tr("Füge zuerst einen Musikordner hinzu.")
                                            : tr("Der Index enthält keine passenden Titel.");
}

QString MusicScreen::progressText() const
{
    const MediaScanProgress &progress = m_store->progress();
    const QLocale locale;
    // The numbers are formatted by the locale first, so 12345 appears as "12.345" in German.
    return QStringList { tr("%1 Audiodateien gefunden").arg(locale.toString(progress.audioFilesFound)),
        tr("%1 neu").arg(locale.toString(progress.newFiles)),
        tr("%1 geändert").arg(locale.toString(progress.changedFiles)),
        tr("%1 unverändert").arg(locale.toString(progress.unchangedFiles)) }
        .join(u" · "_s);
}

QString MusicScreen::issuesText() const
{
    const qsizetype count = m_store->lastScanIssues().size();
    // Silent during a scan, because the issues are still being gathered source by source. The
    // notifier in the constructor makes the view ask again when the scan ends.
    if (count == 0 || m_store->isScanning())
        return {};
    return (count == 1 ? tr("1 Datei oder Ordner war nicht lesbar.")
                       : tr("%1 Dateien und Ordner waren nicht lesbar.").arg(QLocale().toString(count)))
        + u' ' + tr("„Audiodateien prüfen“ im Menü „Werkzeuge“ zeigt beschädigte Dateien.");
}

QString MusicScreen::issueList() const
{
    constexpr qsizetype mostLines = 8;
    const QStringList &issues = m_store->lastScanIssues();
    // first() must not be asked for more than there is, hence the minimum. With 11 issues, 8 lines
    // are followed by "… und 3 weitere"; with 8 the extra line is missing.
    QStringList lines = issues.first(std::min(issues.size(), mostLines));
    if (issues.size() > mostLines)
        lines << tr("… und %1 weitere").arg(QLocale().toString(issues.size() - mostLines));
    return lines.join(u'\n');
}

QVariantList MusicScreen::albumFacts() const
{
    const MediaAlbumDetails details = album();
    // The artist comes from albumArtist() and not from the record, so that it reads the same here
    // as in the property.
    return { fact(tr("Album"), details.title), fact(tr("Interpret"), albumArtist()),
        fact(tr("Jahr"), numberText(details.year)), fact(tr("Tracks"), QString::number(details.trackCount)),
        fact(tr("Laufzeit"), DurationFormatter::string(details.durationSeconds)),
        fact(tr("Compilation"), details.isCompilation ? tr("Ja") : tr("Nein")) };
}

QVariantList MusicScreen::albumFit() const
{
    const double seconds = album().durationSeconds;
    QVariantList rows;
    for (const MiniDiscPreviewMode mode : allMiniDiscPreviewModes) {
        // The enum's value is the index into both arrays.
        const auto [name, capacityFactor] = previewModes.at(size_t(mode));
        const MiniDiscModeSupport support = m_recorderModes.at(size_t(mode));
        // An album of 6000 seconds is too long for SP (4800) but fits LP2 (9600) and LP4 (19200).
        // One of exactly 4800 still fits SP.
        const bool fits = discSeconds * capacityFactor >= seconds;
        const QString time = fits ? tr("passt zeitlich") : tr("zu lang");
        QString text;
        // There is no default, so that a compiler can warn when a new value of MiniDiscModeSupport
        // is not handled.
        switch (support) {
        case MiniDiscModeSupport::NoRecorder:
            text = tr("%1 · kein Gerät erkannt").arg(time);
            break;
        case MiniDiscModeSupport::Supported:
            text = tr("%1 · Gerät unterstützt %2").arg(time, name);
            break;
        case MiniDiscModeSupport::Unsupported:
            text = tr("%1 · Gerät unterstützt %2 nicht").arg(time, name);
            break;
        case MiniDiscModeSupport::Unknown:
            text = tr("%1 · Gerätefähigkeit unbekannt").arg(time);
            break;
        }
        // Only a recorder known to lack the mode spoils a fitting time; with no recorder or an
        // unknown one the time alone decides. The name is a view and must become a QString to go
        // into the map.
        rows << QVariantMap { { u"mode"_s, name.toString() }, { u"text"_s, text },
            { u"isGood"_s, fits && support != MiniDiscModeSupport::Unsupported } };
    }
    return rows;
}

QString MusicScreen::trackPath() const
{
    const MediaTrack shown = track();
    const MediaSource *source = m_store->sources()->find(shown.sourceID);
    // If the source is no longer in the list, the path relative to it is still shown. The pointer
    // belongs to the store's list and is used only within this call.
    return source ? source->lastKnownPath + u'/' + shown.relativePath : shown.relativePath;
}

QVariantList MusicScreen::trackFacts() const
{
    const MediaTrack shown = track();
    // The codec's name is asked for only when a track is selected; otherwise the row gets its dash
    // like the others.
    return { fact(tr("Album Artist"), shown.albumArtist), fact(tr("Jahr"), numberText(shown.year)),
        fact(tr("Genre"), shown.genre), fact(tr("Codec"), hasTrack() ? audioFormatName(shown.codec, shown.fileName) : QString()),
        fact(tr("Bitrate"), shown.bitrate ? u"%1 kbit/s"_s.arg(*shown.bitrate / 1000) : QString()),
        fact(tr("Sample Rate"),
            shown.sampleRate ? u"%1 kHz"_s.arg(*shown.sampleRate / 1000, 0, 'f', 1) : QString()),
        fact(tr("Kanäle"), numberText(shown.channelCount)),
        fact(tr("Dauer"), DurationFormatter::string(shown.durationSeconds)),
        fact(tr("Dateigröße"), byteCountText(shown.fileSize)) };
}

} // namespace Orvane
