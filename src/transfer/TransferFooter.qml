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
    required property bool offersLabels
    signal createLabelSet(draft: var)

    function giveFocus(button: Button) {
        button.focus = true
        button.focusReason = Qt.TabFocusReason
    }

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
            TimeFigure { label: qsTr("Benötigt"); time: root.screen.requiredText }
            Item { Layout.fillWidth: true }
            Button {
                visible: root.screen.offersReading
                text: qsTr("MiniDisc einlesen")
                enabled: !root.netMDStore.isReadingDisc
                onClicked: root.netMDStore.readDisc()
            }
            Button {
                id: cancelButton
                visible: root.store.isTransferring
                text: qsTr("Abbrechen")
                onClicked: root.store.cancel()
                // The two take one another's place, for the keyboard as well.
                onVisibleChanged: if (visible && startButton.focus) root.giveFocus(cancelButton)
            }
            Button {
                id: startButton
                visible: !root.store.isTransferring
                text: qsTr("Auf MiniDisc übertragen")
                icon.source: Symbols.url("arrow.right.circle.fill")
                highlighted: true
                enabled: root.screen.canTransfer
                onClicked: root.screen.startTransfer()
                onVisibleChanged: {
                    if (visible && cancelButton.focus)
                        root.giveFocus(root.store.resultMessage !== "" ? collectionButton : startButton)
                }
            }
        }

        TransferProgress {
            visible: root.store.showsTransferProgress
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
                visible: root.offersLabels && root.screen.labelDraft !== undefined
                text: qsTr("Label-Set erstellen")
                icon.source: Symbols.url("rectangle.on.rectangle.angled")
                onClicked: root.createLabelSet(root.screen.labelDraft)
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

        spacing: 2

        Label {
            text: figure.label
            font.pixelSize: Theme.caption
            color: Theme.secondaryText
        }
        NumberLabel {
            text: figure.time
            font.pixelSize: Theme.headline
        }
    }
}
