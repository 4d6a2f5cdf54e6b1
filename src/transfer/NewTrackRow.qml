import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Transfer
import Orvane.Ui

// A track that is to be recorded: its title, what it is made from, and its place.
Rectangle {
    id: root

    required property TransferStore store
    required property string trackID
    required property string numberText
    required property string title
    required property string details
    required property real durationSeconds
    required property string warning
    required property bool isRecorded
    required property bool isRecording
    required property bool isFixed
    required property bool canMoveUp
    required property bool canMoveDown
    // The user writes here now.
    signal editingStarted()

    implicitHeight: layout.implicitHeight + 2 * layout.anchors.margins
    radius: 8
    color: Theme.surface
    border { width: isRecording ? 1 : 0; color: Theme.accent }

    RowLayout {
        id: layout

        anchors { fill: parent; margins: 8; leftMargin: 10 }
        spacing: Theme.medium

        NumberLabel {
            text: root.numberText
            color: Theme.secondaryText
            font.pixelSize: Theme.callout
            Layout.minimumWidth: 26
        }
        ColumnLayout {
            spacing: 3

            TextField {
                placeholderText: qsTr("Tracktitel")
                text: root.title
                enabled: !root.isFixed && !root.store.isTransferring
                onTextEdited: root.store.updateTitle(root.trackID, text)
                onActiveFocusChanged: if (activeFocus) root.editingStarted()
                Layout.fillWidth: true
            }
            RowLayout {
                Layout.leftMargin: 8

                Label {
                    text: root.details
                    font.pixelSize: Theme.caption
                    color: Theme.secondaryText
                    Layout.fillWidth: true
                }
                NumberLabel {
                    text: Formats.duration(root.durationSeconds)
                    font.pixelSize: Theme.caption
                    color: Theme.secondaryText
                }
            }
            Label {
                visible: text !== ""
                text: root.warning
                font.pixelSize: Theme.smallCaption
                color: Theme.warning
                Layout.leftMargin: 8
                Layout.fillWidth: true
            }
        }
        Capsule {
            visible: root.isRecording || root.isRecorded
            text: root.isRecording ? qsTr("Wird aufgenommen") : qsTr("Aufgenommen")
            tint: root.isRecording ? Theme.accent : Theme.success
        }
        Symbol {
            readonly property string quality: root.warning === "" ? qsTr("Gut") : qsTr("Warnung")

            name: root.warning === "" ? "checkmark.circle.fill" : "exclamationmark.triangle.fill"
            color: root.warning === "" ? Theme.success : Theme.warning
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
            enabled: root.canMoveUp && !root.store.isTransferring
            onClicked: root.store.move(root.trackID, -1)
        }
        ToolButton {
            text: qsTr("Track nach unten")
            icon.source: Symbols.url("arrow.down")
            display: AbstractButton.IconOnly
            enabled: root.canMoveDown && !root.store.isTransferring
            onClicked: root.store.move(root.trackID, 1)
        }
        ToolButton {
            text: qsTr("Track entfernen")
            icon.source: Symbols.url("trash")
            display: AbstractButton.IconOnly
            palette.buttonText: Theme.error
            enabled: !root.isFixed && !root.store.isTransferring
            onClicked: root.store.remove(root.trackID)
        }
    }
}
