import QtQuick
import Orvane.Theme

// The filled part of a progress bar; an endless one runs from end to end.
Item {
    id: root

    property real position: 0
    property bool isEndless: false
    property real run

    clip: true

    NumberAnimation on run {
        running: root.isEndless && root.visible
        loops: Animation.Infinite
        duration: 1400
        from: -0.3
        to: 1
    }
    Rectangle {
        visible: root.isEndless || root.position > 0
        x: root.isEndless ? root.run * root.width : 0
        width: root.isEndless ? root.width * 0.3 : Math.max(height, root.position * root.width)
        height: root.height
        radius: height / 2
        color: Theme.accent
    }
}
