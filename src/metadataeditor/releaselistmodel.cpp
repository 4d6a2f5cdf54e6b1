/*
 * Lists releases for views, each id once, and builds the texts of a row when its role is asked
 * for. The helpers join their parts through joined(), so a release with gaps leaves no stray
 * separators. setReleases() drops repeated ids and lets ListRows bring m_releases in line. find()
 * returns a pointer into that vector, which must not be kept beyond the next setReleases().
 */
#include "releaselistmodel.h"

#include "base/formats.h"
#include "base/listrows.h"

#include <QSet>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Parts without a value and those of mere spaces are left out: "2001", no value, "  " and "CD"
// give "2001 · CD".
QString joined(const QList<std::optional<QString>> &parts)
{
    QStringList texts;
    for (const std::optional<QString> &part : parts) {
        if (const QString text = part.value_or(QString()).trimmed(); !text.isEmpty())
            texts << text;
    }
    return texts.join(u" · "_s);
}

std::optional<QString> yearText(const MusicBrainzRelease &release)
{
    return release.year ? std::optional(QString::number(*release.year)) : std::nullopt;
}

QString mediumText(const MusicBrainzRelease &release)
{
    const QString disc = u"%1 / %2"_s.arg(release.discNumber).arg(release.discTotal);
    const QString medium = joined({ release.mediumTitle, release.mediumFormat });
    // Without a title and a format the word for disc stands in, as in "Disc 1 / 2".
    return medium.isEmpty() ? ReleaseListModel::tr("Disc") + u' ' + disc : medium + u" · "_s + disc;
}

QString factsText(const MusicBrainzRelease &release)
{
    // Looked at before the label is put in front, because "EAN: " alone would no longer count as
    // empty and joined() would keep it.
    const QString barcode = release.barcode.value_or(QString()).trimmed();
    // The date takes the place of the year, so the two don't appear side by side.
    return joined({ release.date ? release.date : yearText(release), release.label, release.country,
        release.edition, release.releaseType,
        barcode.isEmpty() ? QString() : ReleaseListModel::tr("EAN") + u": "_s + barcode,
        LocalizedCountFormatter::tracks(release.trackCount) });
}

QString summaryText(const MusicBrainzRelease &release)
{
    return joined(
        { yearText(release), release.edition, release.releaseType,
            LocalizedCountFormatter::tracks(release.trackCount),
            LocalizedCountFormatter::discs(release.discTotal) });
}

QString detailsText(const MusicBrainzRelease &release)
{
    return joined({ yearText(release), release.country, LocalizedCountFormatter::tracks(release.trackCount),
        ReleaseListModel::tr("%1 Disc(s)").arg(release.discTotal), release.releaseType, release.edition,
        release.hasCoverArt ? ReleaseListModel::tr("Cover vorhanden") : ReleaseListModel::tr("Kein Cover") });
}

} // namespace

// The list is flat: Qt asks for the children of a row too, and those are none.
int ReleaseListModel::rowCount(const QModelIndex &parent) const { return parent.isValid() ? 0 : count(); }

QVariant ReleaseListModel::data(const QModelIndex &index, int role) const
{
    // Turns away rows out of range and indexes of other models, so the row can be used on the
    // vector below.
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const MusicBrainzRelease &release = m_releases[size_t(index.row())];
    switch (role) {
    case ReleaseID:
        return release.id;
    case Title:
        return release.title;
    case Artist:
        return release.albumArtist;
    case Medium:
        return mediumText(release);
    case Facts:
        return factsText(release);
    case Summary:
        return summaryText(release);
    case Details:
        return detailsText(release);
    case Identification:
        return joined({ release.label, release.catalogNumber, release.barcode });
    }
    return {};
}

QHash<int, QByteArray> ReleaseListModel::roleNames() const
{
    return { { ReleaseID, "releaseID" }, { Title, "title" }, { Artist, "artist" }, { Medium, "medium" },
        { Facts, "facts" }, { Summary, "summary" }, { Details, "details" },
        { Identification, "identification" } };
}

void ReleaseListModel::setReleases(const std::vector<MusicBrainzRelease> &releases)
{
    std::vector<MusicBrainzRelease> listed;
    QSet<QString> ids;
    for (const MusicBrainzRelease &release : releases) {
        // The first of several with the same id stays, in its place: A, B, A becomes A, B. The
        // update below goes by id as well.
        if (!ids.contains(release.id)) {
            ids.insert(release.id);
            listed.push_back(release);
        }
    }
    // Taken before the update changes m_releases. Ten releases replaced by ten others change the
    // rows but don't emit countChanged().
    const int before = count();
    ListRows::update(*this, m_releases, listed, &MusicBrainzRelease::id);
    if (count() != before)
        emit countChanged();
}

const MusicBrainzRelease *ReleaseListModel::find(const QString &id) const
{
    const auto found = std::ranges::find(m_releases, id, &MusicBrainzRelease::id);
    return found == m_releases.end() ? nullptr : &*found;
}

} // namespace Orvane
