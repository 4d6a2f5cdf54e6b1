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

    // The run is what counts now; in a small window it would stand below the edge.
    readonly property string shownStatus: screen.showsProgress ? screen.statusText : ""
    onShownStatusChanged: if (shownStatus !== "") showProgress.start()
    Timer {
        id: showProgress
        // Until it has its place.
        interval: 50
        onTriggered: {
            const page = scroller.contentItem as Flickable
            page.contentY = Math.max(0, Math.min(progressBox.y, page.contentHeight - page.height))
        }
    }

    ScrollColumn {
        id: scroller
        onHeightChanged: if (view.store.isRunning) showProgress.start()
        maximumWidth: 760
        rowSpacing: Theme.large
        Layout.fillWidth: true
        Layout.fillHeight: true

        Label {
            text: qsTr("Kombiniert vorhandenes CD-Backup, FLAC-Ripping und den MiniDisc-Transfer in einem sequenziellen Ablauf.")
            font.pixelSize: Theme.callout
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
            id: progressBox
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
