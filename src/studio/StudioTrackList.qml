pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Studio
import Orvane.Ui

// The selected album's tracks. A click plays one.
ListView {
    id: list

    required property StudioStore store

    signal played()

    spacing: 2
    clip: true
    activeFocusOnTab: true
    boundsBehavior: Flickable.StopAtBounds
    model: store.library.tracks
    Accessible.role: Accessible.List
    Accessible.name: qsTr("Titel")
    ScrollBar.vertical: ScrollBar {}

    delegate: ItemDelegate {
        id: track

        required property int index
        required property string trackID
        required property string number
        required property string title
        required property string artist
        required property string duration
        readonly property bool isCurrent: trackID === list.store.currentTrackID

        function play() {
            list.store.library.play(trackID);
            list.played();
        }

        width: list.width - 12
        focus: ListView.isCurrentItem
        highlighted: isCurrent
        Accessible.name: number + " " + title + ", " + artist + ", " + duration
        ToolTip.text: qsTr("Titel wiedergeben")
        ToolTip.visible: hovered
        ToolTip.delay: 600
        onClicked: play()
        Keys.onReturnPressed: play()
        Keys.onEnterPressed: play()

        contentItem: RowLayout {
            spacing: 9

            NumberLabel {
                text: track.number
                color: Theme.secondaryText
                font.pixelSize: Theme.caption
                horizontalAlignment: Text.AlignRight
                Layout.preferredWidth: 24
            }
            Symbol {
                name: track.isCurrent && list.store.isPlaying ? "speaker.wave.2.fill" : "play.fill"
                size: 12
                color: track.isCurrent ? Theme.accent : Theme.secondaryText
                Layout.preferredWidth: 16
            }
            ColumnLayout {
                spacing: 1

                Label {
                    text: track.title
                    Layout.fillWidth: true
                }
                Label {
                    text: track.artist
                    color: Theme.secondaryText
                    font.pixelSize: Theme.caption
                    Layout.fillWidth: true
                }
            }
            NumberLabel {
                text: track.duration
                color: Theme.secondaryText
                font.pixelSize: Theme.caption
            }
        }
    }

    EmptyState {
        visible: list.count === 0 && list.store.library.selectedAlbumID !== "" && list.store.library.hasReadTracks
        anchors.centerIn: parent
        symbol: "music.note"
        title: qsTr("Keine Titel")
    }
}
