import QtQuick
import QtQuick.Controls

// A small coloured label such as "LP2" or "NEU".
Label {
    id: root

    property color tint: Theme.accent

    color: tint
    font.pixelSize: Theme.smallCaption
    font.weight: Font.DemiBold
    leftPadding: 7
    rightPadding: 7
    topPadding: 2
    bottomPadding: 2
    background: Rectangle {
        radius: height / 2
        color: Qt.alpha(root.tint, 0.16)
    }
}
