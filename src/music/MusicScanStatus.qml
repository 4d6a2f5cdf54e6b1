import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Music
import Orvane.Ui

// How far the scan of the music folders is.
Pane {
    id: root

    required property MusicScreen screen

    horizontalPadding: Theme.page
    verticalPadding: Theme.small
    background: Rectangle {
        color: Qt.alpha(Theme.accent, 0.08)
    }

    RowLayout {
        anchors.fill: parent
        spacing: Theme.medium

        BusyIndicator {
            padding: 0
            Layout.preferredWidth: 16
            Layout.preferredHeight: 16
        }
        ColumnLayout {
            spacing: 2

            Label {
                text: root.screen.progressText
                elide: Text.ElideRight
                Layout.fillWidth: true
            }
            Label {
                text: root.screen.progressPath
                color: Theme.secondaryText
                font.pixelSize: Theme.caption
                elide: Text.ElideMiddle
                Layout.fillWidth: true
            }
        }
        Button {
            text: qsTr("Abbrechen")
            onClicked: root.screen.store.cancelScan()
        }
    }
}
