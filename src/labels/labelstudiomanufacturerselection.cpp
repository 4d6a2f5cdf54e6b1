/*
 * Keeps the set of enabled makers as one text in the settings, with the ids joined by vertical
 * bars. Nothing is cached here: each question reads and splits the text again, and setEnabled()
 * writes it back whole. The notification comes from the settings' own signal, so it also covers
 * changes made elsewhere.
 */
#include "labelstudiomanufacturerselection.h"

#include "minidiscmediacatalog.h"

#include "base/settings.h"

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

const QString key = u"labelStudio.enabledManufacturers"_s;
const QString everyMaker = u"sony|tdk|maxell|basf-emtec|fuji|okano|verbatim"_s;

} // namespace

LabelStudioManufacturerSelection::LabelStudioManufacturerSelection(Settings &settings)
    : m_settings(settings)
{
    connect(&m_settings, &Settings::changed, this, [this](const QString &changedKey) {
        if (changedKey == key)
            emit enabledIDsChanged();
    });
}

QSet<QString> LabelStudioManufacturerSelection::decode(const QString &text)
{
    // Skipping empty parts makes an empty text an empty set, not one with an empty id.
    const QStringList ids = text.split(u'|', Qt::SkipEmptyParts);
    return { ids.begin(), ids.end() };
}

QVariantList LabelStudioManufacturerSelection::manufacturers() const
{
    QVariantList list;
    for (const MiniDiscManufacturer &manufacturer : MiniDiscMediaCatalog::bundled().manufacturers) {
        list << QVariantMap { { u"manufacturerID"_s, manufacturer.id }, { u"name"_s, manufacturer.name } };
    }
    return list;
}

QStringList LabelStudioManufacturerSelection::enabledIDs() const
{
    // With nothing stored yet, all the makers named above are enabled.
    return decode(m_settings.text(key, everyMaker)).values();
}

bool LabelStudioManufacturerSelection::isOffered(const QString &manufacturerID) const
{
    return manufacturerID.startsWith(userManufacturerPrefix) || enabledIDs().contains(manufacturerID);
}

void LabelStudioManufacturerSelection::setEnabled(const QString &manufacturerID, bool isEnabled)
{
    QStringList ids = enabledIDs();
    // Removed first in either case, so enabling an id twice doesn't list it twice. Enabling "fuji"
    // on "sony|tdk" stores "fuji|sony|tdk".
    ids.removeAll(manufacturerID);
    if (isEnabled)
        ids << manufacturerID;
    // By code points: other programs may compare the stored text.
    std::ranges::sort(ids, {}, &QString::toUcs4);
    m_settings.set(key, ids.join(u'|'));
}

} // namespace Orvane
