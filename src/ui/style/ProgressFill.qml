import QtQuick
import Orvane.Theme

// The filled part of a progress bar; an endless one runs from end to end.
Item {
    id: root

    property real position: 0
    property bool isEndless: false

    clip: true

    Rectangle {
        visible: root.isEndless || root.position > 0
        width: root.isEndless ? parent.width * 0.3 : Math.max(height, root.position * parent.width)
        height: parent.height
        radius: height / 2
        color: Theme.accent

        NumberAnimation on x {
            running: root.isEndless && root.visible
            loops: Animation.Infinite
            duration: 1400
            from: -root.width * 0.3
            to: root.width
            onStopped: (target as Item).x = 0
        }
    }
}
