pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls

// A text whose digits are all equally wide, so that a running time stands still and columns of times line up.
Control {
    id: root

    property string text
    property color color: Theme.text
    property int horizontalAlignment: Text.AlignLeft

    leftPadding: horizontalAlignment === Text.AlignRight
        ? Math.max(0, width - contentItem.implicitWidth - rightPadding) : horizontalPadding
    Accessible.role: Accessible.StaticText
    Accessible.name: text

    contentItem: Row {
        Repeater {
            model: root.text.length
            Label {
                required property int index

                text: root.text[index] ?? ""
                width: text >= "0" && text <= "9" ? metrics.advanceWidth("0") : implicitWidth
                horizontalAlignment: Text.AlignHCenter
                color: root.color
                Accessible.ignored: true
            }
        }
    }

    FontMetrics {
        id: metrics
        font: root.font
    }
}
