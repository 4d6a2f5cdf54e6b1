import QtQuick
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
        color: Theme.surface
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
        CanvasView {
            anchors.fill: parent
            visible: workspace.screen.labelProfileID !== ""
            screen: workspace.screen
        }
    }
}
