import QtQuick
import QtQuick.Controls
import Orvane.LabelStudio
import Orvane.Ui

// Tools at the left, the label in the middle, the selected element at the right.
Item {
    id: view

    required property LabelStudioScreen screen
    readonly property bool isNarrow: width < 900

    EmptyState {
        anchors.centerIn: parent
        visible: view.screen.manufacturers.length === 0
        symbol: "square.grid.2x2"
        title: qsTr("Keine Hersteller aktiviert")
        text: qsTr("Aktiviere in den Einstellungen mindestens einen MiniDisc-Hersteller.")
    }

    SplitView {
        anchors.fill: parent
        visible: view.screen.manufacturers.length > 0

        ToolsPanel {
            screen: view.screen
            SplitView.minimumWidth: 242
            SplitView.preferredWidth: view.isNarrow ? 242 : 275
            SplitView.maximumWidth: 320
        }
        Workspace {
            screen: view.screen
            SplitView.fillWidth: true
            // Its content scrolls, so it gives way in a small window.
            SplitView.minimumWidth: 200
        }
        PropertiesPanel {
            screen: view.screen
            SplitView.minimumWidth: 276
            SplitView.preferredWidth: view.isNarrow ? 276 : 320
            SplitView.maximumWidth: 370
        }
    }

    Alert {
        shown: view.screen.replacementQuestion !== ""
        title: qsTr("Angefangenes Label-Set verwerfen?")
        text: view.screen.replacementQuestion
        AlertButton {
            text: qsTr("Verwerfen")
            role: AlertButton.Destructive
            onTriggered: view.screen.replaceDesign()
        }
        AlertButton {
            text: qsTr("Abbrechen")
            role: AlertButton.Cancel
        }
        onDismissed: view.screen.keepDesign()
    }
}
