import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtQuick.Layouts
import Orvane.MetadataEditor
import Orvane.Ui

// The album's cover beside those of the chosen release.
ColumnLayout {
    id: root

    required property MetadataEditorStore store
    readonly property ReleaseLookup lookup: store.lookup
    readonly property bool isNarrow: width < 500
    readonly property real size: width < 2 * 160 + 260 ? 135 : 160

    spacing: 10
    Layout.minimumWidth: 0

    Label {
        text: qsTr("Cover")
        font.weight: Font.DemiBold
        Accessible.role: Accessible.Heading
    }
    GridLayout {
        columns: root.isNarrow ? 3 : 4
        columnSpacing: root.isNarrow ? 6 : Theme.large
        rowSpacing: Theme.medium
        Layout.minimumWidth: 0

        ColumnLayout {
            spacing: 8
            Layout.fillWidth: false
            Layout.alignment: Qt.AlignTop

            CoverPreview {
                cover: root.store.cover
                isLoading: false
                status: root.store.hasCover ? qsTr("Lokal") : qsTr("Kein Cover")
                size: root.size
            }
            Button {
                visible: root.store.isLibraryAlbum
                text: root.store.hasCover ? qsTr("Cover ersetzen …") : qsTr("Cover hinzufügen …")
                font.pixelSize: Theme.caption
                Layout.fillWidth: true
                onClicked: pictures.open()
            }
            DestructiveButton {
                visible: root.store.isLibraryAlbum && root.store.hasCover
                text: qsTr("Cover entfernen")
                font.pixelSize: Theme.caption
                Layout.fillWidth: true
                onClicked: root.store.removeCover()
            }
        }
        Symbol {
            name: "arrow.left"
            color: Theme.secondaryText
            Layout.alignment: Qt.AlignTop
            Layout.topMargin: root.size * 0.42
        }
        CoverPreview {
            cover: root.lookup.cover
            isLoading: root.lookup.isLoadingCover
            status: qsTr("MusicBrainz")
            size: root.size
            Layout.fillWidth: false
            Layout.alignment: Qt.AlignTop
        }
        ColumnLayout {
            spacing: 8
            Layout.alignment: Qt.AlignTop
            Layout.columnSpan: root.isNarrow ? 3 : 1

            ComboBox {
                visible: root.lookup.coverChoices.length > 0
                Accessible.name: qsTr("Cover")
                model: root.lookup.coverChoices
                textRole: "title"
                currentIndex: Math.max(0, root.lookup.coverChoice)
                onActivated: index => root.lookup.selectCoverChoice(root.lookup.coverChoices[index].id)
                Layout.fillWidth: true
                Layout.preferredWidth: 150
                Layout.maximumWidth: 250
            }
            Button {
                text: qsTr("Cover übernehmen")
                enabled: root.lookup.canApplyCover
                onClicked: root.store.applyCoverFromMusicBrainz()
            }
        }
    }

    FileDialog {
        id: pictures
        title: qsTr("Cover wählen")
        nameFilters: [qsTr("Bilder") + " (*.jpg *.jpeg *.png *.JPG *.JPEG *.PNG)", qsTr("Alle Dateien") + " (*)"]
        onAccepted: root.store.selectLocalCover(selectedFile)
    }
}
