pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.MetadataEditor
import Orvane.Ui

// What is edited: the album and its tracks.
ColumnLayout {
    id: root

    required property MetadataEditorStore store

    spacing: Theme.medium

    RowLayout {
        spacing: Theme.medium
        Layout.leftMargin: 14
        Layout.rightMargin: 14

        ArtworkView {
            bytes: root.store.cover
            size: root.width < 240 ? 56 : 96
            Layout.alignment: Qt.AlignTop
        }
        ColumnLayout {
            spacing: 3
            Layout.alignment: Qt.AlignTop

            Label {
                text: root.store.title
                font { pixelSize: Theme.headline; weight: Font.DemiBold }
                wrapMode: Text.Wrap
                maximumLineCount: 2
                elide: Text.ElideRight
                Layout.fillWidth: true
            }
            Label {
                text: root.store.albumFields.albumArtist || qsTr("Unbekannter Interpret")
                font.pixelSize: Theme.caption
                color: Theme.secondaryText
                wrapMode: Text.Wrap
                maximumLineCount: 2
                elide: Text.ElideRight
                Layout.fillWidth: true
            }
            Label {
                text: root.store.sourceKind
                font.pixelSize: Theme.smallCaption
                color: Theme.tertiaryText
                Layout.fillWidth: true
            }
        }
    }
    SelectableLabel {
        visible: text !== ""
        text: root.store.sourceDescription
        font.pixelSize: Theme.caption
        color: Theme.secondaryText
        Layout.fillWidth: true
        Layout.leftMargin: 14
        Layout.rightMargin: 14
    }
    Rectangle {
        color: Theme.border
        implicitHeight: 1
        Layout.fillWidth: true
    }
    Label {
        text: qsTr("Tracks")
        font.weight: Font.DemiBold
        Layout.leftMargin: 14
        Accessible.role: Accessible.Heading
    }
    ListView {
        id: list

        clip: true
        leftMargin: 8
        rightMargin: 8
        model: root.store.tracks
        activeFocusOnTab: true
        boundsBehavior: Flickable.StopAtBounds
        highlightMoveDuration: 0
        ScrollBar.vertical: ScrollBar { }
        Accessible.role: Accessible.List
        Accessible.name: qsTr("Tracks")
        Layout.fillWidth: true
        Layout.fillHeight: true
        onCurrentIndexChanged: root.store.selectedIndex = currentIndex
        Component.onCompleted: currentIndex = root.store.selectedIndex

        Connections {
            target: root.store
            function onChanged() {
                list.currentIndex = root.store.selectedIndex
            }
        }

        delegate: ListRow {
            id: row

            required property var track
            readonly property string title: track.title || qsTr("Unbenannter Track")
            readonly property string details: (track.artist + " · " + Formats.duration(track.durationSeconds)).trim()

            padding: 7
            Accessible.name: [track.trackNumber, title, details].join(", ")
            ToolTip.text: qsTr("Nur lesbar")
            ToolTip.visible: hovered && !track.isWritable
            // Return saves, here as well.
            Keys.onReturnPressed: event => event.accepted = false
            Keys.onEnterPressed: event => event.accepted = false

            contentItem: RowLayout {
                spacing: 8

                NumberLabel {
                    text: row.track.trackNumber || "–"
                    color: Theme.secondaryText
                    horizontalAlignment: Text.AlignRight
                    Layout.preferredWidth: 24
                }
                ColumnLayout {
                    spacing: 2

                    Label {
                        text: row.title
                        elide: Text.ElideRight
                        Layout.fillWidth: true
                    }
                    Label {
                        text: row.details
                        font.pixelSize: Theme.caption
                        color: Theme.secondaryText
                        elide: Text.ElideMiddle
                        Layout.fillWidth: true
                    }
                }
                Symbol {
                    visible: !row.track.isWritable
                    name: "lock.fill"
                    size: 14
                    color: Theme.secondaryText
                }
            }
        }
    }
    SelectableLabel {
        visible: text !== ""
        text: root.store.selectedTrack.sourcePath
        font.pixelSize: Theme.smallCaption
        color: Theme.tertiaryText
        wrapMode: TextEdit.WrapAnywhere
        Layout.fillWidth: true
        Layout.leftMargin: 14
        Layout.rightMargin: 14
    }
}
