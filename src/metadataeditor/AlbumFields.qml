import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.MetadataEditor
import Orvane.Ui

// What all tracks of the album have in common.
ColumnLayout {
    id: root

    required property MetadataEditorStore store
    readonly property var album: store.albumFields
    readonly property bool hasRelease: store.lookup.hasRelease
    readonly property var release: store.releaseFields

    spacing: 10
    Layout.minimumWidth: 0

    Label {
        text: qsTr("Albumfelder")
        font.weight: Font.DemiBold
        Accessible.role: Accessible.Heading
    }
    ComparisonRow {
        label: qsTr("Album")
        value: root.album.album
        found: root.hasRelease ? root.release.album : null
        onEdited: text => root.store.albumFields.album = text
        onApplied: root.store.applyFromMusicBrainz(MetadataEditorStore.Album)
    }
    ComparisonRow {
        label: qsTr("Albumartist")
        value: root.album.albumArtist
        found: root.hasRelease ? root.release.albumArtist : null
        onEdited: text => root.store.albumFields.albumArtist = text
        onApplied: root.store.applyFromMusicBrainz(MetadataEditorStore.AlbumArtist)
    }
    ComparisonRow {
        label: qsTr("Jahr")
        value: root.album.year
        found: root.hasRelease && root.release.year !== "" ? root.release.year : null
        onEdited: text => root.store.albumFields.year = text
        onApplied: root.store.applyFromMusicBrainz(MetadataEditorStore.Year)
    }
    ComparisonRow {
        label: qsTr("Genre")
        value: root.album.genre
        canApply: false
        onEdited: text => root.store.albumFields.genre = text
    }
    NumberOfTotal {
        label: qsTr("Disc")
        number: root.album.discNumber
        total: root.album.discTotal
        onNumberEdited: text => root.store.albumFields.discNumber = text
        onTotalEdited: text => root.store.albumFields.discTotal = text
        hasNotes: root.hasRelease
        notes: [
            Label {
                text: qsTr("MB: %1").arg(root.release.discTotal)
                font.pixelSize: Theme.caption
                color: Theme.secondaryText
            },
            ApplyButton {
                Accessible.name: text + ": " + qsTr("Disc")
                onClicked: root.store.applyFromMusicBrainz(MetadataEditorStore.DiscTotal)
            }
        ]
    }
    FieldRow {
        label: qsTr("Compilation")
        hasNotes: root.hasRelease
        notes: [
            Label {
                text: qsTr("MusicBrainz: %1").arg(root.release.compilation ? qsTr("Ja") : qsTr("Nein"))
                font.pixelSize: Theme.caption
                color: Theme.secondaryText
            },
            ApplyButton {
                Accessible.name: text + ": " + qsTr("Compilation")
                onClicked: root.store.applyFromMusicBrainz(MetadataEditorStore.Compilation)
            }
        ]

        CheckBox {
            Accessible.name: qsTr("Compilation")
            checked: root.album.compilation
            onToggled: {
                root.store.albumFields.compilation = checked
                checked = Qt.binding(() => root.album.compilation)
            }
        }
        Item {
            Layout.fillWidth: true
        }
    }
    CommentField {
        label: qsTr("Kommentar")
        value: root.album.comment
        onEdited: text => root.store.albumFields.comment = text
    }
}
