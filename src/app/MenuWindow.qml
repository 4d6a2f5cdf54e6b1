import QtQuick
import QtQuick.Controls

// A window that a menu opens. Escape closes it.
ApplicationWindow {
    id: window

    Shortcut {
        sequence: "Escape"
        onActivated: window.close()
    }
}
