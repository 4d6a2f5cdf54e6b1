import QtQuick
import Orvane.Theme

// The ground and outline of everything that text is typed into.
Rectangle {
    property bool isFocused: false
    property bool isHovered: false
    property real hoveredFill: 0.98

    radius: 6
    color: Qt.alpha(Theme.field, !enabled ? 0.45 : isHovered ? hoveredFill : 0.86)
    border {
        width: isFocused ? 2 : 1
        color: isFocused ? Theme.accent : Qt.alpha(Theme.text, isHovered ? 0.5 : 0.28)
    }
}
