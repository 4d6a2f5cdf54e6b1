import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.NetMD
import Orvane.Ui

// Whether a recorder is there, at the foot of the sidebar.
ColumnLayout {
    id: root

    required property NetMDStore store

    spacing: 4

    Rectangle {
        color: Theme.border
        implicitHeight: 1
        Layout.fillWidth: true
    }
    RowLayout {
        spacing: Theme.small
        Layout.topMargin: Theme.small
        Layout.leftMargin: Theme.medium
        Layout.rightMargin: Theme.medium

        Symbol {
            name: root.store.isConnected ? "checkmark.circle.fill" : "circle.dashed"
            size: 14
            color: label.color
        }
        Label {
            id: label
            text: root.store.isConnected ? root.store.deviceName : qsTr("Kein NetMD-Gerät")
            color: root.store.isConnected ? Theme.success : Theme.secondaryText
            font { pixelSize: Theme.caption; weight: Font.DemiBold }
            elide: Text.ElideRight
            Layout.fillWidth: true
        }
    }
    Label {
        text: root.store.isConnected ? qsTr("Verbunden") : qsTr("USB-Geräteerkennung aktiv")
        color: Theme.secondaryText
        font.pixelSize: Theme.smallCaption
        elide: Text.ElideRight
        Layout.fillWidth: true
        Layout.leftMargin: Theme.medium
        Layout.rightMargin: Theme.medium
        Layout.bottomMargin: Theme.medium
    }
}
