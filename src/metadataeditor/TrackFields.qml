import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.MetadataEditor
import Orvane.Ui

// The values of the selected track.
ColumnLayout {
    id: root

    required property MetadataEditorStore store
    readonly property var track: store.selectedTrack
    readonly property bool hasFound: store.hasReleaseTrack
    readonly property var found: store.releaseTrack

    spacing: 10
    Layout.minimumWidth: 0

    RowLayout {
        spacing: 8

        Label {
            text: qsTr("Trackfelder")
            font.weight: Font.DemiBold
            Accessible.role: Accessible.Heading
        }
        Label {
            text: (root.track.isWritable ? qsTr("Schreibbar · %1") : qsTr("Nur lesen · %1")).arg(root.track.format)
            color: root.track.isWritable ? Theme.secondaryText : Theme.warning
            font.pixelSize: Theme.caption
            horizontalAlignment: Text.AlignRight
            Layout.fillWidth: true
        }
        Button {
            text: qsTr("Track übernehmen")
            font.pixelSize: Theme.caption
            enabled: root.hasFound && root.track.isWritable
            onClicked: root.store.applySelectedTrackFromMusicBrainz()
        }
    }
    ColumnLayout {
        enabled: root.track.isWritable
        spacing: root.spacing
        Layout.minimumWidth: 0

        ComparisonRow {
            label: qsTr("Titel")
            value: root.track.title
            found: root.hasFound ? root.found.title : null
            onEdited: text => root.store.selectedTrack.title = text
            onApplied: root.store.applyFromMusicBrainz(MetadataEditorStore.Title)
        }
        ComparisonRow {
            label: qsTr("Artist")
            value: root.track.artist
            found: root.hasFound ? root.found.artist : null
            onEdited: text => root.store.selectedTrack.artist = text
            onApplied: root.store.applyFromMusicBrainz(MetadataEditorStore.Artist)
        }
        NumberOfTotal {
            label: qsTr("Track")
            number: root.track.trackNumber
            total: root.track.trackTotal
            onNumberEdited: text => root.store.selectedTrack.trackNumber = text
            onTotalEdited: text => root.store.selectedTrack.trackTotal = text
            hasNotes: root.hasFound
            notes: Label {
                text: qsTr("MB: %1").arg(root.found.trackNumber)
                font.pixelSize: Theme.caption
                color: Theme.secondaryText
            }
        }
        NumberOfTotal {
            label: qsTr("Disc")
            number: root.track.discNumber
            total: root.track.discTotal
            onNumberEdited: text => root.store.selectedTrack.discNumber = text
            onTotalEdited: text => root.store.selectedTrack.discTotal = text
            hasNotes: root.hasFound
            notes: Label {
                text: qsTr("MB: %1").arg(root.found.discNumber)
                font.pixelSize: Theme.caption
                color: Theme.secondaryText
            }
        }
        CommentField {
            label: qsTr("Track-Kommentar")
            value: root.track.comment
            maximumHeight: 76
            onEdited: text => root.store.selectedTrack.comment = text
        }
    }
}
