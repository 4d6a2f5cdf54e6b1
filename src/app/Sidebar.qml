pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import Orvane.App
import Orvane.Music
import Orvane.Ui

// The destinations in their groups.
Rectangle {
    id: sidebar

    required property RootStore root
    required property Destinations destinations

    color: Theme.sidebar

    ListView {
        id: list

        anchors {
            top: parent.top
            bottom: sources.top
            left: parent.left
            right: parent.right
            margins: Theme.small
        }
        clip: true
        focus: true
        activeFocusOnTab: true
        model: sidebar.destinations.entries
        currentIndex: sidebar.destinations.current
        keyNavigationEnabled: false
        boundsBehavior: Flickable.StopAtBounds
        Accessible.role: Accessible.List
        Accessible.name: qsTr("Bereiche")

        Keys.onUpPressed: go(currentIndex - 1)
        Keys.onDownPressed: go(currentIndex + 1)

        function go(index: int) {
            if (index >= 0 && index < count)
                sidebar.root.destination = sidebar.destinations.entries[index].destination;
        }

        delegate: Column {
            id: entry

            required property int index
            required property Destination modelData
            // The group's name above its first line.
            readonly property string heading: index > 0
                && sidebar.destinations.entries[index - 1].group === modelData.group ? "" : modelData.group

            width: list.width

            Label {
                visible: entry.heading !== ""
                topPadding: entry.index > 0 ? Theme.large : Theme.small
                bottomPadding: 4
                leftPadding: 10
                text: entry.heading
                font.pixelSize: Theme.caption
                font.weight: Font.DemiBold
                color: Theme.secondaryText
                Accessible.role: Accessible.Heading
            }

            ItemDelegate {
                width: parent.width
                text: entry.modelData.title
                icon.source: Symbols.url(entry.modelData.symbol)
                highlighted: entry.ListView.isCurrentItem
                // Shows where the keyboard is.
                focus: highlighted
                focusPolicy: Qt.NoFocus
                onClicked: {
                    // First: what is being typed counts once its field has lost the focus.
                    list.forceActiveFocus()
                    sidebar.root.destination = entry.modelData.destination
                }
            }
        }
    }

    MusicSourceList {
        id: sources

        anchors { bottom: recorder.top; left: parent.left; right: parent.right }
        // The destinations keep most of the room.
        height: visible ? Math.min(preferences.sidebarSourceHeight, parent.height / 3) : 0
        visible: preferences.showsSourcesInSidebar
            && (!preferences.showsSourcesOnlyInMusic || sidebar.root.destination === RootStore.Music)
        store: sidebar.root.musicScreen.store
        preferences: sidebar.root.musicPreferences
        onChosen: sidebar.root.destination = RootStore.Music
    }
    RecorderStatus {
        id: recorder
        anchors { bottom: parent.bottom; left: parent.left; right: parent.right }
        store: sidebar.root.netMD
    }
}
