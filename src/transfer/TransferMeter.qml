import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Transfer
import Orvane.Ui

// The whole transfer, the track that is being recorded, and what happens right now.
ColumnLayout {
    id: root

    required property TransferStore store
    required property TransferScreen screen
    readonly property transferProgress progress: store.progress

    spacing: Theme.small

    ProgressRow {
        title: qsTr("Gesamtfortschritt")
        details: root.screen.trackCounter
        percentage: root.screen.progressText
        value: root.progress.fraction
    }
    ProgressRow {
        visible: root.progress.itemFraction >= 0
        title: qsTr("Aktueller Track")
        details: root.progress.item
        percentage: root.screen.trackProgressText
        value: root.progress.itemFraction
    }
    Label {
        text: root.progress.text
        font.pixelSize: Theme.caption
        color: Theme.secondaryText
        Layout.fillWidth: true
    }

    component ProgressRow: ColumnLayout {
        id: row

        required property string title
        required property string details
        required property string percentage
        required property real value

        spacing: 4

        RowLayout {
            Label {
                text: row.title
                font { pixelSize: Theme.caption; weight: Font.Medium }
            }
            Label {
                text: row.details
                font.pixelSize: Theme.caption
                color: Theme.secondaryText
                Layout.fillWidth: true
            }
            NumberLabel {
                text: row.percentage
                font.pixelSize: Theme.caption
            }
        }
        ProgressBar {
            value: row.value
            Accessible.name: row.title
            Layout.fillWidth: true
        }
    }
}
