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
    highlightMoveDuration: 0
    ScrollBar.vertical: ScrollBar { }
    Layout.fillWidth: true

    // Tab stops at the current row and at its button, the arrow keys lead to the others.
    delegate: ItemDelegate {
        id: row

        required property int index
        required property string designID
        required property string name
        readonly property bool isCurrent: ListView.isCurrentItem

        width: list.width
        text: name
        font.pixelSize: Theme.callout
        leftPadding: 6
        rightPadding: 6 + marks.width
        activeFocusOnTab: isCurrent || activeFocus
        focus: isCurrent
        onPressed: {
            list.currentIndex = index
            forceActiveFocus(Qt.MouseFocusReason)
        }
        onClicked: list.chosen(designID)
        Keys.onReturnPressed: clicked()
        Keys.onEnterPressed: clicked()

        Row {
            id: marks
            anchors { right: parent.right; verticalCenter: parent.verticalCenter }

            Symbol {
                anchors.verticalCenter: parent.verticalCenter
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
                focusPolicy: row.isCurrent ? Qt.StrongFocus : Qt.ClickFocus
                onClicked: list.deleted(row.designID)
            }
        }
    }
}
