import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

// Also the choice between a few views of the same thing.
T.TabBar {
    id: control

    implicitWidth: contentWidth + leftPadding + rightPadding
    implicitHeight: contentHeight + topPadding + bottomPadding
    padding: 3
    spacing: 2

    // One stop for the tab key, as a group of choices is.
    Keys.onLeftPressed: {
        decrementCurrentIndex()
        currentItem.forceActiveFocus(Qt.TabFocusReason)
    }
    Keys.onRightPressed: {
        incrementCurrentIndex()
        currentItem.forceActiveFocus(Qt.TabFocusReason)
    }

    contentItem: ListView {
        model: control.contentModel
        currentIndex: control.currentIndex
        spacing: control.spacing
        orientation: ListView.Horizontal
        boundsBehavior: Flickable.StopAtBounds
        highlightMoveDuration: 0
    }
    background: Rectangle {
        radius: 8
        color: Theme.field
        border.color: Theme.border
    }
}
