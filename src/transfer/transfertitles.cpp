/*
 * Turns the wanted titles of a transfer into the text and the bytes for the disc, and stops at the
 * first one that can't be encoded. Each title is numbered if asked, normalized and then encoded,
 * and its outcome is logged before the next one is tried. The disc's own title comes last, and
 * only when a disc was read.
 */
#include "transfertitles.h"

#include "base/error.h"
#include "logging/betadiagnosticsrecorder.h"
#include "logging/logging.h"
#include "library/netmddiscinfo.h"
#include "netmd/netmdgroupheader.h"

#include <QCoreApplication>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// "03. Title", as wide as the last number.
QString numberedTitle(const QString &title, qsizetype index, qsizetype count)
{
    // At least two digits, and more once the count has them: index 2 gives "03. " among 12 tracks
    // and "003. " among 100.
    const auto width = std::max<qsizetype>(2, QString::number(count).size());
    return QString::number(index + 1).rightJustified(width, u'0') + u". "_s + title;
}

QString yesNo(bool is) { return is ? u"ja"_s : u"nein"_s; }

} // namespace

TransferTitles prepareTitles(const QList<TransferTrack> &tracks, bool prefixTrackNumbers,
    const QString &discTitle, const NetMDDiscInfo *disc)
{
    TransferTitles titles;
    for (qsizetype i = 0; i < tracks.size(); ++i) {
        const TransferTrack &track = tracks.at(i);
        const QString wanted
            = prefixTrackNumbers ? numberedTitle(track.title, i, tracks.size()) : track.title;
        // Normalized after numbering, so that the prefix goes through it too and the logged text
        // is the one that is encoded.
        const QString final = NetMDGroupHeader::normalizedTransferTitle(wanted);
        // One call of arg(), so that a "%" in a title is not taken for a place.
        const QString which = u"Track %1 · Quelle %2 · Original „%3“ · Final „%4“"_s.arg(
            QString::number(i + 1), rawValue(track.titleSource), track.title, final);
        try {
            const QByteArray bytes = NetMDGroupHeader::encodeTitle(final);
            BetaDiagnosticsRecorder::shared().log(u"Titel-Preflight · "_s + which + u" · Nummernpräfix "_s
                    + yesNo(prefixTrackNumbers) + u" · normalisiert "_s + yesNo(final != wanted)
                    + u" · Shift-JIS "_s + QString::number(bytes.size()) + u"/65535 Bytes"_s,
                BetaLogCategory::Transfer);
            // Reached only once the encoding has succeeded, so that text and bytes of a track
            // share one index.
            titles.tracks += final;
            titles.trackBytes.push_back(bytes);
        } catch (const Error &error) {
            logError(AppLogger::transfer(), { BetaLogCategory::Transfer, BetaLogCategory::Errors },
                u"Titel-Preflight fehlgeschlagen · "_s + which + u" · "_s + error.description());
            throw Error(error.description() + u'\n'
                + QCoreApplication::translate("TransferTitles", "Track %1: „%2“")
                      .arg(QString::number(i + 1), track.title));
        }
    }

    // The result isn't used: the call is made for the Error that it throws.
    if (disc)
        NetMDGroupHeader::replacement(*disc, discTitle);
    return titles;
}

} // namespace Orvane
