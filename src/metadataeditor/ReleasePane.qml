pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.MetadataEditor
import Orvane.Ui

// Finds the album's release at MusicBrainz.
ColumnLayout {
    id: root

    required property ReleaseLookup lookup
    readonly property var kind: lookup.kinds[lookup.kind]

    // Return searches here, and saves everywhere else.
    component Field: TextField {
        Layout.fillWidth: true
        Keys.onReturnPressed: root.lookup.search()
        Keys.onEnterPressed: root.lookup.search()
    }

    spacing: 10

    Label {
        text: "MusicBrainz"
        font { pixelSize: Theme.headline; weight: Font.DemiBold }
        Accessible.role: Accessible.Heading
    }
    ComboBox {
        Accessible.name: qsTr("Suchart")
        model: root.lookup.kinds
        textRole: "text"
        currentIndex: root.lookup.kind
        onActivated: index => root.lookup.kind = index
        Layout.fillWidth: true
    }
    SelectableLabel {
        visible: root.kind.showsDiscID
        text: root.lookup.discID || qsTr("Keine Disc-ID verfügbar")
        font.pixelSize: Theme.caption
        Layout.fillWidth: true
    }
    Field {
        visible: root.kind.showsArtist
        placeholderText: qsTr("Artist")
        text: root.lookup.artist
        onTextEdited: root.lookup.artist = text
    }
    Field {
        visible: root.kind.showsAlbum
        placeholderText: qsTr("Albumtitel")
        text: root.lookup.album
        onTextEdited: root.lookup.album = text
    }
    Field {
        visible: root.kind.showsBarcode
        placeholderText: qsTr("Barcode")
        text: root.lookup.barcode
        onTextEdited: root.lookup.barcode = text
    }
    Field {
        visible: root.kind.showsFreeText
        placeholderText: qsTr("Freie Suche")
        text: root.lookup.freeText
        onTextEdited: root.lookup.freeText = text
    }
    Button {
        text: qsTr("Suchen")
        icon.source: Symbols.url("magnifyingglass")
        enabled: !root.lookup.isSearching
        onClicked: root.lookup.search()
        Layout.fillWidth: true
    }
    Rectangle {
        color: Theme.border
        implicitHeight: 1
        Layout.fillWidth: true
    }
    RowLayout {
        Label {
            text: qsTr("Treffer (%1/%2)").arg(root.lookup.loadedCount).arg(root.lookup.totalCount)
            font.weight: Font.DemiBold
            Layout.fillWidth: true
        }
        BusyIndicator {
            opacity: root.lookup.isSearching ? 1 : 0
            Layout.preferredWidth: 18
            Layout.preferredHeight: 18
        }
    }
    ListView {
        clip: true
        spacing: 2
        model: root.lookup.results
        activeFocusOnTab: true
        currentIndex: -1 // Nothing is chosen by opening.
        boundsBehavior: Flickable.StopAtBounds
        ScrollBar.vertical: ScrollBar { }
        Accessible.role: Accessible.List
        Accessible.name: qsTr("Suchergebnisse")
        Layout.fillWidth: true
        Layout.fillHeight: true
        Layout.minimumHeight: 100

        delegate: ReleaseRow {
            required property string releaseID
            required property string artist
            required property string details
            required property string identification

            isChosen: root.lookup.selectedReleaseID === releaseID
            lines: [artist, details, identification]
            onChosen: root.lookup.selectRelease(releaseID)
        }
    }
    Button {
        visible: root.lookup.loadedCount < root.lookup.totalCount
        text: qsTr("Weitere Treffer laden")
        enabled: !root.lookup.isSearching
        onClicked: root.lookup.loadMore()
        Layout.fillWidth: true
    }
    StatusLine {
        visible: root.lookup.isLoadingDetails
        busy: true
        text: qsTr("Release-Details werden geladen …")
        Layout.fillWidth: true
    }
    ColumnLayout {
        visible: root.lookup.hasRelease
        spacing: 4

        Rectangle {
            color: Theme.border
            implicitHeight: 1
            Layout.fillWidth: true
            Layout.bottomMargin: 4
        }
        Label {
            text: root.lookup.extent
            font.pixelSize: Theme.caption
            Layout.fillWidth: true
        }
        Label {
            visible: text !== ""
            text: root.lookup.origin
            font.pixelSize: Theme.smallCaption
            color: Theme.secondaryText
            elide: Text.ElideRight
            Layout.fillWidth: true
        }
        ListView {
            id: tracks

            clip: true
            spacing: 4
            model: root.lookup.releaseTracks
            boundsBehavior: Flickable.StopAtBounds
            ScrollBar.vertical: ScrollBar { }
            Accessible.role: Accessible.List
            Accessible.name: qsTr("Tracks")
            Layout.fillWidth: true
            Layout.preferredHeight: Math.min(contentHeight, 150, Math.max(44, root.height - 440))

            delegate: RowLayout {
                id: row

                required property var modelData

                width: tracks.width - 10
                spacing: 6

                NumberLabel {
                    text: row.modelData.position
                    font.pixelSize: Theme.caption
                    horizontalAlignment: Text.AlignRight
                    Layout.preferredWidth: 34
                }
                Label {
                    text: row.modelData.title
                    font.pixelSize: Theme.caption
                    elide: Text.ElideRight
                    Layout.fillWidth: true
                    Layout.preferredWidth: 100
                }
                Label {
                    text: row.modelData.artist
                    font.pixelSize: Theme.caption
                    color: Theme.secondaryText
                    horizontalAlignment: Text.AlignRight
                    elide: Text.ElideRight
                    Layout.fillWidth: true
                    Layout.preferredWidth: 70
                }
                NumberLabel {
                    text: row.modelData.duration
                    font.pixelSize: Theme.caption
                    color: Theme.secondaryText
                }
            }
        }
    }
}
