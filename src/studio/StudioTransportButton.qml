import QtQuick
import Orvane.Studio
import Orvane.Ui

// A key with a symbol; an emphasized one is lit.
RackKey {
    id: key

    required property string symbol
    property bool emphasized: false

    implicitWidth: 42
    implicitHeight: 25

    background: Item {
        StudioKeyCap {
            anchors { fill: parent; margins: -reach }
            down: key.down
        }
    }
    contentItem: Item {
        Symbol {
            anchors { centerIn: parent; verticalCenterOffset: key.down ? 1 : 0 }
            name: key.symbol
            size: 15
            color: key.emphasized ? RackColors.vfdGreen : RackColors.white(key.hovered ? 0.95 : 0.7)
        }
    }
}
