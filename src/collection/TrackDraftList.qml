pragma ComponentBehavior: Bound
import QtQuick
import Orvane.Collection
import Orvane.Ui

// The tracks of a disc that is being edited, to be dragged into order.
TableList {
    id: list

    required property TrackDraftModel tracks
    required property var modeNames

    function add() {
        currentIndex = tracks.add()
        ;(currentItem as TrackDraftRow).editTitle()
    }

    function removeSelected() {
        const row = currentIndex
        currentIndex = -1
        tracks.remove(row)
    }

    columns: [{ title: "", width: 16 }, { title: qsTr("Nr."), width: 32 }, { title: qsTr("Titel") },
              { title: qsTr("Interpret") }, { title: qsTr("Sek."), width: 64 }, { title: qsTr("Modus"), width: 112 },
              { title: qsTr("Gruppe"), width: 110 }]
    model: tracks
    implicitHeight: Math.min(460, Math.max(220, contentHeight + topMargin + bottomMargin))
    currentIndex: -1
    keyNavigationEnabled: false
    activeFocusOnTab: false
    Accessible.role: Accessible.Table
    Accessible.name: qsTr("Tracks")
    moveDisplaced: Transition {
        NumberAnimation { property: "y"; duration: 120; easing.type: Easing.OutCubic }
    }

    delegate: TrackDraftRow {
        table: list
        modeNames: list.modeNames
    }
}
