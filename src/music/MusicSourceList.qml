pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Music
import Orvane.Ui

// The music folders below one another, for the sidebar. The user sets its height.
ColumnLayout {
    id: root

    required property MusicLibraryStore store
    required property MusicPreferences preferences

    signal chosen()

    spacing: 4

    MusicSourceMenu {
        id: menu
        store: root.store
    }
    Divider {}
    RowLayout {
        Layout.leftMargin: Theme.medium + 4
        Layout.rightMargin: Theme.medium
        Layout.topMargin: 4

        Label {
            text: qsTr("Musikquellen")
            color: Theme.secondaryText
            font { pixelSize: Theme.caption; weight: Font.DemiBold }
            elide: Text.ElideRight
            Layout.fillWidth: true
        }
        Label {
            text: root.store.sources.count
            color: Theme.secondaryText
            font.pixelSize: Theme.smallCaption
        }
    }
    Label {
        visible: root.store.sources.count === 0
        text: qsTr("Noch keine Quellen")
        color: Theme.secondaryText
        font.pixelSize: Theme.smallCaption
        Layout.leftMargin: Theme.medium + 4
    }
    ListView {
        clip: true
        activeFocusOnTab: true
        boundsBehavior: Flickable.StopAtBounds
        model: root.store.sources
        Accessible.role: Accessible.List
        Accessible.name: qsTr("Musikquellen")
        ScrollBar.vertical: ScrollBar {}
        Layout.fillWidth: true
        Layout.fillHeight: true
        Layout.leftMargin: Theme.small
        Layout.rightMargin: Theme.small

        delegate: MusicSourceButton {
            width: ListView.view.width
            height: 28
            focus: ListView.isCurrentItem
            font.pixelSize: Theme.callout
            onClicked: root.chosen()
            onMenuRequested: menu.popupFor(sourceID, isActive)
        }
    }
    Item {
        implicitHeight: 9
        Layout.fillWidth: true

        Rectangle {
            anchors.centerIn: parent
            width: 34
            height: 3
            radius: 1.5
            color: Theme.tertiaryText
        }
        HoverHandler {
            id: pointer
            cursorShape: Qt.SizeVerCursor
        }
        DragHandler {
            property real startHeight

            target: null
            xAxis.enabled: false
            onActiveChanged: {
                if (active)
                    startHeight = root.preferences.sidebarSourceHeight
            }
            // The handle moves with the height, so the movement is that on the whole screen.
            onCentroidChanged: {
                if (active)
                    root.preferences.sidebarSourceHeight = startHeight
                        + centroid.scenePosition.y - centroid.scenePressPosition.y
            }
        }
        ToolTip.text: qsTr("Höhe des Quellenbereichs anpassen")
        ToolTip.visible: pointer.hovered
        ToolTip.delay: 600
    }
}
