pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// A few possibilities side by side: ChoiceRow { label: …; choices: […]; current: 0; onPicked: index => … }
ColumnLayout {
    id: root

    required property string label
    required property var choices
    required property int current
    signal picked(index: int)

    spacing: 4
    Layout.fillWidth: true

    Label {
        text: root.label
        font.pixelSize: Theme.callout
    }
    TabBar {
        id: bar
        // The buttons take their width from the bar, not the other way round.
        implicitWidth: 0
        currentIndex: root.current
        // The arrow keys choose as well. Without the keyboard it only follows.
        onCurrentIndexChanged: if (activeFocus && currentIndex !== root.current) root.picked(currentIndex)
        Layout.fillWidth: true
        Accessible.name: root.label

        Repeater {
            model: root.choices
            TabButton {
                required property int index
                required property string modelData
                text: modelData
                width: (bar.availableWidth - bar.spacing * (root.choices.length - 1)) / root.choices.length
                onClicked: {
                    forceActiveFocus(Qt.MouseFocusReason)
                    root.picked(index)
                }
            }
        }
    }
}
