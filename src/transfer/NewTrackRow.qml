import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Transfer
import Orvane.Ui

// A track that is to be recorded: its title, what it is made from, and its place.
Rectangle {
    id: root

    required property TransferRow row
    readonly property TransferStore store: row.store

    implicitHeight: layout.implicitHeight + 2 * layout.anchors.margins
    radius: 8
    color: Theme.surface

    RowLayout {
        id: layout

        anchors { fill: parent; margins: 8; leftMargin: 10 }
        spacing: Theme.medium

        NumberLabel {
            text: root.row.numberText
            color: Theme.secondaryText
            font.pixelSize: Theme.callout
            Layout.minimumWidth: 26
        }
        ColumnLayout {
            spacing: 3

            TextField {
                placeholderText: qsTr("Tracktitel")
                text: root.row.title
                enabled: !root.store.isTransferring
                onTextEdited: root.store.updateTitle(root.row.trackID, text)
                // The Tab key also leads to rows that are out of sight.
                onActiveFocusChanged: if (activeFocus) root.row.view.positionViewAtIndex(root.row.index, ListView.Contain)
                Layout.fillWidth: true
            }
            RowLayout {
                Layout.leftMargin: 8

                Label {
                    text: root.row.details
                    font.pixelSize: Theme.caption
                    color: Theme.secondaryText
                    Layout.fillWidth: true
                }
                NumberLabel {
                    text: Formats.duration(root.row.durationSeconds)
                    font.pixelSize: Theme.caption
                    color: Theme.secondaryText
                }
            }
            Label {
                visible: text !== ""
                text: root.row.warning
                font.pixelSize: Theme.smallCaption
                color: Theme.warning
                Layout.leftMargin: 8
                Layout.fillWidth: true
            }
        }
        Symbol {
            readonly property string quality: root.row.warning === "" ? qsTr("Gut") : qsTr("Warnung")

            name: root.row.warning === "" ? "checkmark.circle.fill" : "exclamationmark.triangle.fill"
            color: root.row.warning === "" ? Theme.success : Theme.warning
            Accessible.role: Accessible.Graphic
            Accessible.name: quality
            ToolTip.text: quality
            ToolTip.visible: hover.hovered

            HoverHandler { id: hover }
        }
        ToolButton {
            text: qsTr("Track nach oben")
            icon.source: Symbols.url("arrow.up")
            display: AbstractButton.IconOnly
            enabled: !root.row.isFirst && !root.store.isTransferring
            onClicked: root.store.move(root.row.trackID, -1)
        }
        ToolButton {
            text: qsTr("Track nach unten")
            icon.source: Symbols.url("arrow.down")
            display: AbstractButton.IconOnly
            enabled: !root.row.isLast && !root.store.isTransferring
            onClicked: root.store.move(root.row.trackID, 1)
        }
        ToolButton {
            text: qsTr("Track entfernen")
            icon.source: Symbols.url("trash")
            display: AbstractButton.IconOnly
            palette.buttonText: Theme.error
            enabled: !root.store.isTransferring
            onClicked: root.store.remove(root.row.trackID)
        }
    }
}
