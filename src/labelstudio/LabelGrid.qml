pragma ComponentBehavior: Bound
import QtQuick
import Orvane.Ui

// Lines to align things with, above a label.
Item {
    id: root

    property real spacing: 0
    property bool showsGrid: true
    property bool showsGuides: true
    readonly property real hairline: 1 / Screen.devicePixelRatio

    // Lines closer than that would only cover the label.
    function linesAcross(length: real): int {
        return showsGrid && spacing >= 2 ? Math.floor(length / spacing + 0.001) : 0
    }

    function onPixel(position: real): real {
        return Math.round(position / hairline) * hairline
    }

    component GridLine: Rectangle {
        color: "#338e8e93"
    }
    component Guide: Item {
        id: guide
        required property real length

        Repeater {
            model: root.showsGuides ? Math.ceil(guide.length / 9) : 0
            Rectangle {
                required property int index
                x: index * 9
                width: Math.min(5, guide.length - x)
                height: 1
                color: Qt.alpha(Theme.accent, 0.45)
            }
        }
    }

    Repeater {
        model: root.linesAcross(root.width)
        GridLine {
            required property int index
            x: root.onPixel((index + 1) * root.spacing) - root.hairline
            width: root.hairline
            height: root.height
        }
    }
    Repeater {
        model: root.linesAcross(root.height)
        GridLine {
            required property int index
            y: root.onPixel((index + 1) * root.spacing) - root.hairline
            width: root.width
            height: root.hairline
        }
    }
    Guide {
        y: Math.round(root.height / 2)
        length: root.width
    }
    Guide {
        x: Math.round(root.width / 2)
        rotation: 90
        transformOrigin: Item.TopLeft
        length: root.height
    }
}
