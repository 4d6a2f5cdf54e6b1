import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.NetMD
import Orvane.Transfer
import Orvane.Ui

// Whether the selection fits, how far the transfer is, and what comes after it.
Rectangle {
    id: root

    required property TransferStore store
    required property NetMDStore netMDStore
    required property TransferScreen screen

    implicitHeight: column.implicitHeight + 2 * Theme.medium
    color: Theme.sidebar

    ColumnLayout {
        id: column

        anchors {
            fill: parent
            leftMargin: Theme.page
            rightMargin: Theme.page
            topMargin: Theme.medium
            bottomMargin: Theme.medium
        }
        spacing: Theme.medium

        RowLayout {
            spacing: Theme.page

            TimeFigure { label: qsTr("Belegt"); time: root.screen.occupiedText }
            TimeFigure { label: qsTr("Frei"); time: root.screen.freeText }
            TimeFigure { label: qsTr("Benötigt"); time: root.screen.requiredText; isTooLong: root.screen.isTooLong }
            Label {
                // The button beside it says as much, and needs the room.
                text: root.screen.offersReading ? "" : root.screen.obstacle
                font.pixelSize: Theme.callout
                color: Theme.secondaryText
                horizontalAlignment: Text.AlignRight
                wrapMode: Text.Wrap
                Layout.fillWidth: true
            }
            Button {
                visible: root.screen.offersReading
                text: qsTr("MiniDisc einlesen")
                enabled: !root.netMDStore.isReadingDisc
                onClicked: root.netMDStore.readDisc()
            }
            StartButton {
                startText: qsTr("Auf MiniDisc übertragen")
                startIcon: Symbols.url("arrow.right.circle.fill")
                isRunning: root.store.isTransferring
                canStart: root.screen.canTransfer
                onStarted: root.screen.startTransfer()
                onCancelled: root.store.cancel()
                // What comes next after a success.
                onIsRunningChanged: {
                    if (!isRunning && focus && root.store.resultMessage !== "") {
                        collectionButton.focus = true
                        collectionButton.focusReason = Qt.TabFocusReason
                    }
                }
            }
        }

        TransferMeter {
            visible: root.store.progress.fraction >= 0
            store: root.store
            screen: root.screen
            Layout.fillWidth: true
        }

        RowLayout {
            visible: root.store.resultMessage !== ""
            spacing: Theme.small

            StatusLine {
                text: root.screen.resultText
                kind: "success"
                Layout.fillWidth: true
            }
            Button {
                visible: root.screen.offersLabelSet
                text: qsTr("Label-Set erstellen")
                icon.source: Symbols.url("rectangle.on.rectangle.angled")
                onClicked: root.store.requestLabelSet()
            }
            Button {
                id: collectionButton
                text: qsTr("MiniDisc in Sammlung übernehmen")
                onClicked: root.screen.importToCollection()
            }
        }
    }

    component TimeFigure: ColumnLayout {
        id: figure

        required property string label
        required property string time
        property bool isTooLong: false

        spacing: 2

        Label {
            text: figure.label
            font.pixelSize: Theme.caption
            color: Theme.secondaryText
        }
        NumberLabel {
            text: figure.time
            color: figure.isTooLong ? Theme.error : Theme.text
            font.pixelSize: Theme.headline
        }
    }
}
