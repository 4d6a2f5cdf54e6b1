import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui
import Orvane.Workflow

// How far one step of the run is.
Rectangle {
    id: root

    required property audioCDWorkflowCard card
    readonly property color tint: Theme.tint(card.state.kind)

    visible: card.title !== ""
    implicitHeight: column.implicitHeight + 20
    radius: 9
    color: card.isRunning ? Qt.alpha(Theme.accent, 0.08) : Qt.alpha(Theme.secondaryText, 0.05)

    ColumnLayout {
        id: column
        anchors { fill: parent; margins: 10 }
        spacing: 7

        RowLayout {
            spacing: 9

            Symbol {
                name: root.card.state.symbol
                size: 16
                color: root.tint
            }
            Label {
                text: root.card.title
                font.weight: root.card.isRunning ? Font.DemiBold : Font.Normal
                elide: Text.ElideRight
                Layout.fillWidth: true
            }
            NumberLabel {
                text: qsTr("%1 %").arg(Math.floor(root.card.fraction * 100))
                font.pixelSize: Theme.caption
                color: Theme.secondaryText
            }
        }
        Label {
            text: root.card.state.text
            font.pixelSize: Theme.caption
            color: Theme.secondaryText
            elide: Text.ElideRight
            Layout.fillWidth: true
        }
        ProgressBar {
            value: root.card.fraction
            Accessible.name: root.card.title
            Layout.fillWidth: true
        }
        RowLayout {
            visible: root.card.track !== ""
            spacing: 9

            Label {
                text: root.card.track
                font.pixelSize: Theme.caption
                color: Theme.secondaryText
                elide: Text.ElideRight
                Layout.fillWidth: true
            }
            NumberLabel {
                text: qsTr("%1 %").arg(Math.floor(root.card.trackFraction * 100))
                font.pixelSize: Theme.caption
                color: Theme.secondaryText
            }
        }
        ProgressBar {
            visible: root.card.track !== ""
            value: root.card.trackFraction
            Accessible.name: root.card.track
            Layout.fillWidth: true
        }
    }
}
