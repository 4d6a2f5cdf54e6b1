// The footer reaches "strip", which a list can't allow a bound one.
// qmllint disable unqualified
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Studio
import Orvane.Ui

// The library's albums beside one another.
ListView {
    id: strip

    required property StudioLibrary library
    property real coverSize: 160

    orientation: ListView.Horizontal
    spacing: 12
    clip: true
    activeFocusOnTab: true
    boundsBehavior: Flickable.StopAtBounds
    model: library.albums
    Accessible.role: Accessible.List
    Accessible.name: qsTr("Alben")

    WheelHandler {
        onWheel: event => {
            const end = strip.originX + Math.max(0, strip.contentWidth - strip.width);
            strip.contentX = Math.max(strip.originX, Math.min(end, strip.contentX - event.angleDelta.y));
        }
    }

    delegate: Card {
        id: album

        required property int index
        required property string albumID
        required property string title
        required property string artist
        required property string artwork

        width: strip.coverSize + 18
        height: strip.height
        padding: 9
        focus: ListView.isCurrentItem
        isSelected: albumID === strip.library.selectedAlbumID
        Accessible.name: title + ", " + artist
        ToolTip.text: title
        ToolTip.visible: hovered
        ToolTip.delay: 600
        onClicked: {
            strip.currentIndex = index;
            forceActiveFocus(Qt.MouseFocusReason);
            strip.library.selectAlbum(albumID);
        }
        onActivated: strip.library.selectAlbum(albumID)

        contentItem: ColumnLayout {
            spacing: 4

            ArtworkView {
                source: album.artwork
                size: strip.coverSize
                Layout.bottomMargin: 2
            }
            Label {
                text: album.title
                font { pixelSize: Theme.callout; weight: Font.DemiBold }
                wrapMode: Text.Wrap
                maximumLineCount: 2
                Layout.fillWidth: true
            }
            Label {
                text: album.artist
                color: Theme.secondaryText
                font.pixelSize: Theme.caption
                Layout.fillWidth: true
            }
            Item { Layout.fillHeight: true }
        }
    }
    footer: Item {
        width: more.visible ? more.width + 2 * strip.spacing : 0
        height: strip.height

        Button {
            id: more
            visible: strip.library.canLoadMoreAlbums
            anchors.centerIn: parent
            text: qsTr("Weitere Alben")
            onClicked: strip.library.loadMoreAlbums()
        }
    }
}
