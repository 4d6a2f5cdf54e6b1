import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui
import Orvane.Workflow

// How the run goes, and what it has come to.
ColumnLayout {
    id: root

    required property AudioCDWorkflowScreen screen

    spacing: Theme.medium

    Label {
        text: root.screen.statusText
        font.pixelSize: Theme.headline
        wrapMode: Text.Wrap
        Layout.fillWidth: true
    }
    RowLayout {
        spacing: 10

        ProgressBar {
            value: root.screen.fraction
            Accessible.name: qsTr("Fortschritt des Workflows")
            Layout.fillWidth: true
        }
        NumberLabel {
            text: qsTr("%1 %").arg(Math.floor(root.screen.fraction * 100))
            font.pixelSize: Theme.caption
            color: Theme.secondaryText
            horizontalAlignment: Text.AlignRight
            Layout.preferredWidth: 42
        }
    }
    StepCard { card: root.screen.backupCard; Layout.fillWidth: true }
    StepCard { card: root.screen.ripCard; Layout.fillWidth: true }
    StepCard { card: root.screen.transferCard; Layout.fillWidth: true }

    StatusLine {
        visible: text !== ""
        text: root.screen.errorMessage
        kind: "error"
        Layout.fillWidth: true
    }
    MessageList {
        messages: root.screen.warnings
        kind: "warning"
        Layout.fillWidth: true
    }
    StatusLine {
        visible: text !== ""
        text: root.screen.ejectErrorMessage
        kind: "error"
        Layout.fillWidth: true
    }
    Divider {
        visible: root.screen.summary.length > 0
    }
    MessageList {
        messages: root.screen.summary
        kind: "success"
        Layout.fillWidth: true
    }
}
