import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ripper
import Orvane.Ui

// The track being ripped above the whole rip.
ColumnLayout {
    id: root

    required property CDRipperStore store
    readonly property cdRipProgress progress: store.progress

    spacing: Theme.small

    RowLayout {
        Label {
            text: root.progress.itemNumber > 0
                ? qsTr("Track %1: %2").arg(root.progress.itemNumber).arg(root.progress.item)
                : qsTr("Rip wird vorbereitet …")
            elide: Text.ElideRight
            Layout.fillWidth: true
        }
        NumberLabel {
            text: Math.floor(Math.max(0, root.progress.itemFraction) * 100) + " %"
        }
    }
    ProgressBar {
        value: root.progress.itemFraction
        Accessible.name: qsTr("Fortschritt des Tracks")
        Layout.fillWidth: true
    }
    RowLayout {
        Label {
            text: qsTr("Gesamt: %1 von %2").arg(root.progress.completedTracks).arg(root.progress.itemCount)
            font.pixelSize: Theme.caption
            color: Theme.secondaryText
            Layout.fillWidth: true
        }
        NumberLabel {
            property date now: new Date()

            text: qsTr("Vergangen: %1").arg(
                Formats.duration(Math.max(0, (now.getTime() - root.progress.startedAt.getTime()) / 1000)))
            font.pixelSize: Theme.caption
            color: Theme.secondaryText

            Timer {
                running: root.visible
                repeat: true
                triggeredOnStart: true
                interval: 1000
                onTriggered: parent.now = new Date()
            }
        }
    }
    ProgressBar {
        value: root.progress.fraction
        Accessible.name: qsTr("Fortschritt des Rips")
        Layout.fillWidth: true
    }
}
