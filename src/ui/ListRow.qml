import QtQuick
import QtQuick.Controls

// A row of a ListView that shows and takes the selection. Either text and icon, or a contentItem of one's own.
ItemDelegate {
    id: root

    required property int index

    width: ListView.view ? ListView.view.width - ListView.view.leftMargin - ListView.view.rightMargin : implicitWidth
    highlighted: ListView.isCurrentItem
    focusPolicy: Qt.NoFocus
    onPressed: {
        ListView.view.currentIndex = index
        ListView.view.forceActiveFocus()
    }
}
