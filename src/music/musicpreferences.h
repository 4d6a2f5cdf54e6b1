#pragma once

#include <QObject>
#include <QStringList>
#include <QtQml/qqmlregistration.h>

#include <array>
#include <optional>

namespace Orvane {

class Settings;

// What the music browser lists.
enum class MusicBrowseMode { Tracks, Albums, Artists };

inline constexpr std::array allMusicBrowseModes { MusicBrowseMode::Tracks, MusicBrowseMode::Albums,
    MusicBrowseMode::Artists };

// "Liste", "Alben", "Künstler"
QString rawValue(MusicBrowseMode mode);

// Where the music folders are listed.
enum class MusicSourceDisplay { Sidebar, Top, Both, Hidden };

inline constexpr std::array allMusicSourceDisplays { MusicSourceDisplay::Sidebar, MusicSourceDisplay::Top,
    MusicSourceDisplay::Both, MusicSourceDisplay::Hidden };

// "sidebar", "top", "both", "hidden"
QString rawValue(MusicSourceDisplay display);

// How the user wants to see the music library. Each choice is written the moment that it changes.
class MusicPreferences : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(QStringList sourceDisplayTitles READ sourceDisplayTitles CONSTANT)
    Q_PROPERTY(int sourceDisplay READ sourceDisplayIndex WRITE setSourceDisplayIndex NOTIFY changed)
    Q_PROPERTY(bool showsSourcesInSidebar READ showsSourcesInSidebar NOTIFY changed)
    Q_PROPERTY(bool showsSourcesAtTop READ showsSourcesAtTop NOTIFY changed)
    // The sidebar shows them only beside the music library's screen.
    Q_PROPERTY(
        bool showsSourcesOnlyInMusic READ showsSourcesOnlyInMusic WRITE setShowsSourcesOnlyInMusic NOTIFY changed)
    Q_PROPERTY(double sidebarSourceHeight READ sidebarSourceHeight WRITE setSidebarSourceHeight NOTIFY changed)
    Q_PROPERTY(QStringList browseModeTitles READ browseModeTitles CONSTANT)
    // Counts from the next start on.
    Q_PROPERTY(int defaultBrowseMode READ defaultBrowseModeIndex WRITE setDefaultBrowseModeIndex NOTIFY changed)

public:
    explicit MusicPreferences(Settings &settings);

    static QStringList sourceDisplayTitles();
    MusicSourceDisplay sourceDisplay() const;
    int sourceDisplayIndex() const { return int(sourceDisplay()); }
    void setSourceDisplayIndex(int index);
    bool showsSourcesInSidebar() const;
    bool showsSourcesAtTop() const;
    bool showsSourcesOnlyInMusic() const;
    void setShowsSourcesOnlyInMusic(bool only);
    double sidebarSourceHeight() const;
    void setSidebarSourceHeight(double height);

    static QStringList browseModeTitles();
    MusicBrowseMode defaultBrowseMode() const;
    int defaultBrowseModeIndex() const { return int(defaultBrowseMode()); }
    void setDefaultBrowseModeIndex(int index);

signals:
    void changed();

private:
    void set(const QString &key, const QVariant &value);

    Settings &m_settings;
};

} // namespace Orvane
