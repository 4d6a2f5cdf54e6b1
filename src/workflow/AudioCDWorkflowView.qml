import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui
import Orvane.Workflow

// One run from the CD in the drive to the finished MiniDisc.
ColumnLayout {
    id: view

    required property AudioCDWorkflowScreen screen
    readonly property AudioCDWorkflowStore store: screen.store

    spacing: 0
    Component.onCompleted: screen.startMonitoring()
    Component.onDestruction: screen?.stopMonitoring()

    component Box: GroupBox {
        Layout.fillWidth: true
    }

    PageHeader {
        title: qsTr("Audio-CD Workflow")
    }

    ScrollColumn {
        maximumWidth: 760
        margin: Theme.medium
        rowSpacing: Theme.large
        Layout.fillWidth: true
        Layout.fillHeight: true

        Label {
            text: qsTr("Kombiniert vorhandenes CD-Backup, FLAC-Ripping und den MiniDisc-Transfer in einem sequenziellen Ablauf.")
            color: Theme.secondaryText
            wrapMode: Text.Wrap
            Layout.fillWidth: true
        }
        Box {
            title: qsTr("Workflow-Schritte")
            WorkflowSelection {
                anchors.fill: parent
                screen: view.screen
            }
        }
        Box {
            title: qsTr("Voraussetzungen")
            WorkflowRequirements {
                anchors.fill: parent
                screen: view.screen
            }
        }
        Box {
            visible: view.screen.showsProgress
            title: qsTr("Fortschritt")
            WorkflowProgress {
                anchors.fill: parent
                screen: view.screen
            }
        }
    }
    WorkflowActions {
        screen: view.screen
        Layout.fillWidth: true
    }
}
