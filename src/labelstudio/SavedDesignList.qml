pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.LabelStudio
import Orvane.Ui

// Saved designs, to be opened or deleted.
ListView {
    id: list

    required property string openID
    required property string deletionHelp
    signal chosen(string designID)
    signal deleted(string designID)

    implicitHeight: Math.min(contentHeight, 180)
    clip: true
    boundsBehavior: Flickable.StopAtBounds
    ScrollBar.vertical: ScrollBar { }
    Layout.fillWidth: true

    delegate: RowLayout {
        id: row

        required property string designID
        required property string name

        width: list.width
        spacing: 4

        ItemDelegate {
            text: row.name
            font.pixelSize: Theme.callout
            leftPadding: 6
            onClicked: list.chosen(row.designID)
            Layout.fillWidth: true
        }
        Symbol {
            visible: row.designID === list.openID
            name: "checkmark.circle.fill"
            size: 14
            color: Theme.accent
        }
        ToolButton {
            text: list.deletionHelp
            icon.source: Symbols.url("trash")
            display: AbstractButton.IconOnly
            palette.buttonText: Theme.error
            onClicked: list.deleted(row.designID)
        }
    }
}
