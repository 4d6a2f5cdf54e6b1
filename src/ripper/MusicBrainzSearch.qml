pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.MetadataEditor
import Orvane.Ripper
import Orvane.Ui

// Finds the disc's release by name.
Sheet {
    id: root

    required property ManualMetadataSearch search
    readonly property var kind: search.kinds[search.kind]

    shown: search.isPresented
    canClose: !search.isSearching && !search.isLoadingMedia
    title: qsTr("MusicBrainz-Suche")
    maximumWidth: 920
    onRejected: search.dismiss()
    onOpened: {
        const field = artist.visible ? artist : album
        field.forceActiveFocus(Qt.TabFocusReason)
        field.selectAll()
    }
    buttons: [
        Button { text: qsTr("Abbrechen"); onClicked: root.reject() },
        Button {
            text: qsTr("Release übernehmen")
            enabled: root.search.canApply
            onClicked: root.search.apply()
        }
    ]

    RowLayout {
        spacing: 10
        Layout.fillWidth: true

        ComboBox {
            Accessible.name: qsTr("Suchart")
            model: root.search.kinds
            textRole: "text"
            currentIndex: root.search.kind
            onActivated: index => root.search.kind = index
            Layout.minimumWidth: 160
        }
        TextField {
            id: artist
            visible: root.kind.showsArtist
            placeholderText: qsTr("Artist")
            text: root.search.artist
            onTextEdited: root.search.artist = text
            Layout.fillWidth: true
        }
        TextField {
            id: album
            visible: root.kind.showsAlbum
            placeholderText: qsTr("Albumtitel")
            text: root.search.album
            onTextEdited: root.search.album = text
            Layout.fillWidth: true
        }
        Button {
            text: qsTr("Suchen")
            enabled: !root.search.isSearching
            onClicked: root.search.search()
        }
        BusyIndicator {
            opacity: root.search.isSearching ? 1 : 0
            Layout.preferredWidth: 20
            Layout.preferredHeight: 20
        }
    }
    RowLayout {
        spacing: Theme.large
        Layout.fillWidth: true
        Layout.preferredHeight: 320

        ColumnLayout {
            spacing: 8
            Layout.preferredWidth: 400
            Layout.fillHeight: true

            Label {
                text: qsTr("Suchergebnisse")
                font.weight: Font.DemiBold
            }
            ListView {
                clip: true
                spacing: 2
                model: root.search.results
                activeFocusOnTab: true
                currentIndex: -1 // Nothing is chosen by opening.
                boundsBehavior: Flickable.StopAtBounds
                ScrollBar.vertical: ScrollBar { }
                Accessible.role: Accessible.List
                Accessible.name: qsTr("Suchergebnisse")
                Layout.fillWidth: true
                Layout.fillHeight: true

                delegate: ReleaseRow {
                    required property string releaseID
                    required property string artist
                    required property string summary

                    isChosen: root.search.selectedReleaseID === releaseID
                    lines: [artist, summary]
                    onChosen: root.search.selectRelease(releaseID)
                }
            }
            Button {
                visible: root.search.hasMoreResults
                text: qsTr("Weitere Treffer laden")
                enabled: !root.search.isSearching
                onClicked: root.search.loadMore()
                Layout.fillWidth: true
            }
        }
        ColumnLayout {
            spacing: 10
            Layout.preferredWidth: 420
            Layout.fillWidth: true
            Layout.fillHeight: true

            Label {
                text: qsTr("Medium auswählen")
                font.weight: Font.DemiBold
            }
            StatusLine {
                visible: root.search.isLoadingMedia
                busy: true
                text: qsTr("Release-Details werden geladen …")
                Layout.fillWidth: true
            }
            RowLayout {
                visible: !root.search.isLoadingMedia && root.search.media.length > 0
                spacing: 14
                Layout.fillWidth: true
                Layout.fillHeight: true

                CoverPreview {
                    cover: root.search.cover
                    isLoading: root.search.isLoadingCover
                    Layout.alignment: Qt.AlignTop
                }
                ListView {
                    clip: true
                    spacing: Theme.small
                    model: root.search.media
                    activeFocusOnTab: true
                    currentIndex: -1 // Nothing is chosen by opening.
                    boundsBehavior: Flickable.StopAtBounds
                    ScrollBar.vertical: ScrollBar { }
                    Accessible.role: Accessible.List
                    Accessible.name: qsTr("Medium auswählen")
                    Layout.fillWidth: true
                    Layout.fillHeight: true

                    delegate: ReleaseRow {
                        required property var modelData

                        isChosen: root.search.selectedMediumID === modelData.id
                        title: modelData.title
                        lines: [modelData.details]
                        onChosen: root.search.selectMedium(modelData.id)
                    }
                }
            }
            EmptyState {
                visible: !root.search.isLoadingMedia && root.search.media.length === 0
                symbol: "opticaldisc"
                title: qsTr("Release auswählen")
                Layout.fillWidth: true
                Layout.fillHeight: true
            }
            StatusLine {
                visible: root.search.mismatch !== ""
                kind: "warning"
                text: qsTr("Trackanzahl stimmt nicht überein") + "\n" + root.search.mismatch
                Layout.fillWidth: true
            }
            StatusLine {
                visible: text !== "" && root.search.mismatch === ""
                kind: root.search.errorMessage !== "" ? "error" : "info"
                text: root.search.errorMessage || root.search.statusMessage
                Layout.fillWidth: true
            }
        }
    }
}
