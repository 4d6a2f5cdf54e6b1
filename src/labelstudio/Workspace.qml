import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.LabelStudio
import Orvane.Ui

// The set's labels, and the one that is edited.
ColumnLayout {
    id: workspace

    required property LabelStudioScreen screen

    spacing: 0

    ComponentStrip {
        screen: workspace.screen
        Layout.fillWidth: true
    }
    Divider {
        Layout.fillWidth: true
    }
    WorkspaceToolbar {
        screen: workspace.screen
        Layout.fillWidth: true
    }
    Divider {
        Layout.fillWidth: true
    }
    Rectangle {
        color: Theme.field
        clip: true
        Layout.fillWidth: true
        Layout.fillHeight: true

        EmptyState {
            anchors.centerIn: parent
            width: parent.width
            visible: workspace.screen.labelProfileID === ""
            symbol: "rectangle.dashed"
            title: qsTr("Kein Labelprofil")
        }
        Flickable {
            id: view

            readonly property real margin: 70

            anchors.fill: parent
            visible: workspace.screen.labelProfileID !== ""
            contentWidth: Math.max(width, canvas.width + 2 * margin)
            contentHeight: Math.max(height, canvas.height + 2 * margin)
            boundsBehavior: Flickable.StopAtBounds
            ScrollBar.horizontal: ScrollBar {}
            ScrollBar.vertical: ScrollBar {}

            LabelEditorCanvas {
                id: canvas
                x: Math.round((view.contentWidth - width) / 2)
                y: Math.round((view.contentHeight - height) / 2)
                screen: workspace.screen
            }
        }
    }
}
