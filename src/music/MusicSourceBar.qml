pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import Orvane.Music
import Orvane.Ui

// The music folders side by side, above the library.
Item {
    id: root

    required property MusicLibraryStore store

    signal addRequested()

    implicitHeight: 42

    MusicSourceMenu {
        id: menu
        store: root.store
    }
    Row {
        visible: root.store.sources.count === 0
        anchors { left: parent.left; leftMargin: Theme.page; verticalCenter: parent.verticalCenter }
        spacing: Theme.medium

        Label {
            text: qsTr("Noch keine Musikquelle")
            color: Theme.secondaryText
            font.pixelSize: Theme.caption
            anchors.verticalCenter: parent.verticalCenter
        }
        Button {
            text: qsTr("Ordner hinzufügen …")
            onClicked: root.addRequested()
        }
    }
    ListView {
        anchors { fill: parent; leftMargin: Theme.page; rightMargin: Theme.page; bottomMargin: 8 }
        orientation: ListView.Horizontal
        spacing: 7
        clip: true
        activeFocusOnTab: true
        boundsBehavior: Flickable.StopAtBounds
        model: root.store.sources
        Accessible.role: Accessible.List
        Accessible.name: qsTr("Musikquellen")

        delegate: MusicSourceButton {
            id: source

            focus: ListView.isCurrentItem
            height: ListView.view.height
            background: Rectangle {
                radius: 8
                color: Theme.raisedSurface
                border.color: source.visualFocus ? Theme.accent : "transparent"
            }
            onClicked: menu.popupFor(sourceID, isActive)
            onMenuRequested: menu.popupFor(sourceID, isActive)
        }
    }
}
