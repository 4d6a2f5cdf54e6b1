/*
 * Copies the store's selected disc and its tracks into values that the detail pane can show. A
 * change of store or of selection leads to read(), which replaces the whole copy and then emits
 * the one signal that all properties share. The getters work on that copy and put substitutes in
 * place of empty texts.
 */
#include "discdetails.h"

#include "base/formats.h"

namespace Orvane {

using namespace Qt::StringLiterals;

// The old store is disconnected first, or its selection would go on replacing what is shown. A
// null store is allowed and empties the pane.
void DiscDetails::setStore(DiscLibraryStore *store)
{
    if (m_store == store)
        return;
    if (m_store)
        m_store->disconnect(this);
    m_store = store;
    if (m_store)
        connect(m_store, &DiscLibraryStore::selectedDiscChanged, this, &DiscDetails::read);
    read();
}

void DiscDetails::read()
{
    const std::optional<MiniDisc> disc = m_store ? m_store->selectedDisc() : std::nullopt;
    m_hasDisc = disc.has_value();
    // Without a selection a default disc stands here, so the getters need no check; hasDisc()
    // tells it from a disc without a title.
    m_disc = disc.value_or(MiniDisc());
    m_tracks.clear();
    if (disc) {
        for (const MDTrack &track : m_store->tracks(disc->id)) {
            m_tracks << QVariantMap { { u"number"_s, QString::number(track.trackNumber) },
                { u"title"_s, track.title.isEmpty() ? tr("Ohne Titel") : track.title },
                { u"artist"_s, track.artist },
                { u"duration"_s, DurationFormatter::string(track.durationSeconds) } };
        }
    }
    emit changed();
}

QString DiscDetails::title() const
{
    return m_disc.discTitle.isEmpty() ? tr("Ohne Titel") : m_disc.discTitle;
}

QString DiscDetails::artist() const
{
    return m_disc.artist.isEmpty() ? tr("Unbekannter Interpret") : m_disc.artist;
}

QVariantList DiscDetails::facts() const
{
    QVariantList facts;
    const auto add = [&](const QString &label, const QString &value) {
        facts << QVariantMap { { u"label"_s, label }, { u"value"_s, value.isEmpty() ? u"—"_s : value } };
    };
    add(tr("Album"), m_disc.album);
    add(tr("Jahr"), m_disc.year ? QString::number(*m_disc.year) : QString());
    add(tr("Genre"), m_disc.genre);
    add(tr("Modus"), displayName(m_disc.recordingMode));
    add(tr("Typ"), displayName(m_disc.discType));
    add(tr("Hersteller"), m_disc.manufacturer);
    add(tr("Farbe"), displayName(m_disc.discColor));
    add(tr("Laufzeit"), DurationFormatter::string(m_disc.totalDurationSeconds));
    add(tr("Gruppen"), m_disc.groups.join(u", "_s));
    return facts;
}

} // namespace Orvane
