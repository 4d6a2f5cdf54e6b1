pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Music
import Orvane.Ui

// All that is known of the selected album, and whether it fits on a MiniDisc.
Item {
    id: pane

    required property MusicScreen screen

    EmptyState {
        anchors.fill: parent
        visible: !pane.screen.hasAlbum
        symbol: "square.stack"
        title: qsTr("Album auswählen")
    }
    ScrollColumn {
        anchors.fill: parent
        visible: pane.screen.hasAlbum
        margin: 22
        rowSpacing: 18

        MediaDetailHeader {
            artwork: pane.screen.albumArtwork
            title: pane.screen.albumTitle
            artist: pane.screen.albumArtist
        }
        Divider {}
        FactList {
            facts: pane.screen.albumFacts
        }
        Divider {}
        Label {
            text: qsTr("MiniDisc-Kompatibilität")
            font { pixelSize: Theme.headline; weight: Font.DemiBold }
            Accessible.role: Accessible.Heading
        }
        ColumnLayout {
            spacing: 7
            Layout.fillWidth: true

            Repeater {
                model: pane.screen.albumFit.length
                RowLayout {
                    id: fit

                    required property int index
                    readonly property var line: pane.screen.albumFit[index]

                    Label {
                        text: fit.line.mode
                        font.weight: Font.DemiBold
                        Layout.preferredWidth: 36
                        Layout.alignment: Qt.AlignTop
                    }
                    StatusLine {
                        text: fit.line.text
                        kind: fit.line.isGood ? "success" : "warning"
                        Layout.fillWidth: true
                    }
                }
            }
        }
        Label {
            text: qsTr("Vorschau für eine 80-Minuten-MiniDisc")
            color: Theme.secondaryText
            font.pixelSize: Theme.caption
            wrapMode: Text.Wrap
            Layout.fillWidth: true
        }
        Divider {}
        MediaFilePath {
            title: qsTr("Speicherort")
            path: pane.screen.albumFolder
        }
        ColumnLayout {
            spacing: 8
            Layout.fillWidth: true

            Button {
                text: qsTr("Im Dateimanager zeigen")
                icon.source: Symbols.url("folder")
                onClicked: pane.screen.store.revealAlbum()
                Layout.fillWidth: true
            }
            Button {
                text: qsTr("Auf MiniDisc übertragen")
                icon.source: Symbols.url("arrow.right.circle")
                highlighted: true
                onClicked: pane.screen.store.transferAlbum(pane.screen.albumKey)
                Layout.fillWidth: true
            }
            Button {
                text: qsTr("Metadaten bearbeiten")
                icon.source: Symbols.url("tag")
                onClicked: pane.screen.store.editAlbumMetadata(pane.screen.albumKey)
                Layout.fillWidth: true
            }
        }
    }
}
