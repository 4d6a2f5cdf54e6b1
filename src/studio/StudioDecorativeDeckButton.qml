import QtQuick
import Orvane.Studio
import Orvane.Ui

// A key that belongs to the look of a front and does nothing.
Column {
    id: key

    required property string symbol
    required property string label
    property color accent: "white"

    spacing: 3
    Accessible.role: Accessible.StaticText
    Accessible.name: label
    Accessible.description: qsTr("Dekoratives Bedienelement")

    Item {
        width: 36
        height: 22

        StudioKeyCap {
            anchors { fill: parent; margins: -reach }
        }
        Symbol {
            anchors.centerIn: parent
            name: key.symbol
            size: 12
            color: Qt.alpha(key.accent, 0.72)
        }
    }
    RackText {
        anchors.horizontalCenter: parent.horizontalCenter
        text: key.label
        color: RackColors.white(0.42)
        font.weight: Font.Medium
        Accessible.ignored: true
    }
}
