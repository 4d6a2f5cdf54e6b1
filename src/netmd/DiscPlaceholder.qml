import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.NetMD
import Orvane.Ui

// Says why there is no disc to see, and what to do about it.
EmptyState {
    id: root

    required property NetMDStore store
    required property MiniDiscScreen screen

    symbol: store.isConnected ? "opticaldisc" : "externaldrive.connected.to.line.below"
    title: screen.placeholderTitle
    text: screen.placeholderText

    ColumnLayout {
        spacing: Theme.medium

        TextArea {
            visible: text !== ""
            text: root.screen.permissionCommand
            readOnly: true
            selectByMouse: true
            wrapMode: Text.Wrap
            Accessible.name: qsTr("Befehl")
            Layout.preferredWidth: 420
            Layout.preferredHeight: contentHeight + topPadding + bottomPadding
        }
        Button {
            visible: root.screen.permissionCommand !== ""
            text: qsTr("Befehl kopieren")
            onClicked: root.screen.copyPermissionCommand()
            Layout.alignment: Qt.AlignHCenter
        }
        ProgressBar {
            visible: root.store.isReadingDisc
            value: root.store.readProgress
            Accessible.name: root.screen.placeholderTitle
            Layout.preferredWidth: 280
        }
        Button {
            visible: root.store.isReadingDisc
            text: qsTr("Abbrechen")
            onClicked: root.store.cancelReading()
            Layout.alignment: Qt.AlignHCenter
        }
        Button {
            visible: root.store.canRead
            text: qsTr("MiniDisc einlesen")
            highlighted: true
            onClicked: root.store.readDisc()
            Layout.alignment: Qt.AlignHCenter
        }
    }
}
