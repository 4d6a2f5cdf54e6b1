import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui
import Orvane.Workflow

// Starts and cancels the run. Always in view, however long the page is.
Rectangle {
    id: root

    required property AudioCDWorkflowScreen screen

    implicitHeight: row.implicitHeight + 2 * Theme.medium
    color: Theme.sidebar

    RowLayout {
        id: row

        anchors {
            fill: parent
            leftMargin: Theme.page
            rightMargin: Theme.page
            topMargin: Theme.medium
            bottomMargin: Theme.medium
        }
        spacing: Theme.medium

        Label {
            text: root.screen.statusText
            color: Theme.secondaryText
            elide: Text.ElideRight
            Layout.fillWidth: true
        }
        Button {
            text: qsTr("CD auswerfen")
            icon.source: Symbols.url("eject")
            enabled: root.screen.canEject
            onClicked: root.screen.store.ejectCD()
        }
        StartButton {
            startText: root.screen.startText
            isRunning: root.screen.store.isRunning
            canStart: root.screen.canStart
            onStarted: root.screen.store.start()
            onCancelled: root.screen.store.cancel()
        }
    }
}
