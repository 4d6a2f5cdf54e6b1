/*
 * Reads and writes the user's choices for the music library's screen. Nothing is cached here:
 * getters ask the settings each time, and setters go through set, which stores the value and then
 * emits changed. Choices between modes are stored as words, while screens handle them as positions
 * in allMusicBrowseModes and allMusicSourceDisplays.
 */
#include "musicpreferences.h"

#include "base/settings.h"

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Stored choices are found under these keys, so a renamed key would lose what users have set.
const QString sourceDisplayKey = u"music.sourceDisplay"_s;
const QString onlyInMusicKey = u"music.sourcesOnlyInMusic"_s;
const QString sourceHeightKey = u"music.sidebarSourceHeight"_s;
const QString browseModeKey = u"music.defaultBrowseMode"_s;

// The first of them for a text that is none of theirs.
template <class Values>
auto fromRawValue(const Values &values, const QString &text)
{
    // rawValue is overloaded and can't be passed by name; the lambda picks the overload for the
    // type of the values.
    const auto found = std::ranges::find(values, text, [](auto value) { return rawValue(value); });
    return found == values.end() ? values.front() : *found;
}

} // namespace

// These words are what the settings hold, so they stay outside tr(): translated, they would no
// longer match after a change of language.
QString rawValue(MusicBrowseMode mode)
{
    switch (mode) {
    case MusicBrowseMode::Tracks:
        return u"Liste"_s;
    case MusicBrowseMode::Albums:
        return u"Alben"_s;
    case MusicBrowseMode::Artists:
        return u"Künstler"_s;
    }
    Q_UNREACHABLE();
}

QString rawValue(MusicSourceDisplay display)
{
    switch (display) {
    case MusicSourceDisplay::Sidebar:
        return u"sidebar"_s;
    case MusicSourceDisplay::Top:
        return u"top"_s;
    case MusicSourceDisplay::Both:
        return u"both"_s;
    case MusicSourceDisplay::Hidden:
        return u"hidden"_s;
    }
    // The switch has no default, so a compiler can warn when a new value lacks its word.
    Q_UNREACHABLE();
}

MusicPreferences::MusicPreferences(Settings &settings)
    : m_settings(settings)
{
}

// The order must be that of allMusicSourceDisplays, because a title's position is the index that
// comes back.
QStringList MusicPreferences::sourceDisplayTitles()
{
    return { tr("Sidebar"), tr("Oben"), tr("Beides"), tr("Ausgeblendet") };
}

QStringList MusicPreferences::browseModeTitles() { return { tr("Liste"), tr("Alben"), tr("Künstler") }; }

MusicSourceDisplay MusicPreferences::sourceDisplay() const
{
    return fromRawValue(allMusicSourceDisplays, m_settings.text(sourceDisplayKey));
}

// at() throws for an index outside the list; a negative one turns into a huge size_t and throws
// too.
void MusicPreferences::setSourceDisplayIndex(int index)
{
    set(sourceDisplayKey, rawValue(allMusicSourceDisplays.at(size_t(index))));
}

bool MusicPreferences::showsSourcesInSidebar() const
{
    return sourceDisplay() == MusicSourceDisplay::Sidebar || sourceDisplay() == MusicSourceDisplay::Both;
}

bool MusicPreferences::showsSourcesAtTop() const
{
    return sourceDisplay() == MusicSourceDisplay::Top || sourceDisplay() == MusicSourceDisplay::Both;
}

bool MusicPreferences::showsSourcesOnlyInMusic() const { return m_settings.flag(onlyInMusicKey, true); }

void MusicPreferences::setShowsSourcesOnlyInMusic(bool only) { set(onlyInMusicKey, only); }

double MusicPreferences::sidebarSourceHeight() const
{
    // Clamped here as well as on writing, so a stored 300 from elsewhere still gives 260, and 50
    // gives 76.
    return std::clamp(m_settings.number(sourceHeightKey, 132), 76.0, 260.0);
}

void MusicPreferences::setSidebarSourceHeight(double height)
{
    set(sourceHeightKey, std::clamp(height, 76.0, 260.0));
}

MusicBrowseMode MusicPreferences::defaultBrowseMode() const
{
    return fromRawValue(allMusicBrowseModes, m_settings.text(browseModeKey));
}

// Index 1 is stored as "Alben", which defaultBrowseMode turns back into Albums.
void MusicPreferences::setDefaultBrowseModeIndex(int index)
{
    set(browseModeKey, rawValue(allMusicBrowseModes.at(size_t(index))));
}

void MusicPreferences::set(const QString &key, const QVariant &value)
{
    // Stored before the signal, because whoever hears it reads the new value back from the
    // settings.
    m_settings.set(key, value);
    // One signal serves all properties that can change, and it is sent even when the value is the
    // same as before.
    emit changed();
}

} // namespace Orvane
