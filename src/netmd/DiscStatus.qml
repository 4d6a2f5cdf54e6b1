import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.NetMD
import Orvane.Ui

// How full the disc is, and what happens to it.
ColumnLayout {
    id: root

    required property NetMDStore store
    required property MiniDiscScreen screen

    spacing: Theme.small

    RowLayout {
        visible: root.screen.capacityText !== ""
        spacing: Theme.medium

        ProgressBar {
            value: root.screen.usedCapacity
            Layout.fillWidth: true
            Accessible.name: qsTr("Belegt")
        }
        NumberLabel {
            text: root.screen.capacityText
            color: Theme.secondaryText
            font.pixelSize: Theme.callout
        }
    }
    RowLayout {
        spacing: Theme.medium

        // Keeps its height, so that the list below stands still.
        StatusLine {
            text: root.screen.statusText
            kind: root.screen.statusKind
            busy: root.store.isReadingDisc || root.store.isWritingDisc
            opacity: text === "" ? 0 : 1
            Layout.fillWidth: true
        }
        Button {
            visible: root.store.isReadingDisc
            text: qsTr("Abbrechen")
            onClicked: root.store.cancelReading()
            // Reaches into the space around the row.
            Layout.topMargin: -6
            Layout.bottomMargin: -6
        }
    }
}
