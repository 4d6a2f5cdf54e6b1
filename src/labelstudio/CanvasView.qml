import QtQuick
import QtQuick.Controls
import Orvane.LabelStudio

// The label in the middle of the pane; a larger one scrolls.
Flickable {
    id: view

    required property LabelStudioScreen screen
    readonly property real margin: 70
    // What of the content is in the middle of the pane stays there at another zoom or size of the window.
    property point middle: Qt.point(0.5, 0.5)
    property bool isFitting: false

    function showAt(x: real, y: real) {
        isFitting = true
        contentX = Math.max(0, Math.min(contentWidth - width, x))
        contentY = Math.max(0, Math.min(contentHeight - height, y))
        isFitting = false
    }

    function fit() {
        showAt(middle.x * contentWidth - width / 2, middle.y * contentHeight - height / 2)
    }

    function noteMiddle() {
        if (!isFitting)
            middle = Qt.point((contentX + width / 2) / contentWidth, (contentY + height / 2) / contentHeight)
    }

    function reveal(item: Item) {
        const air = 12
        const box = item.mapToItem(contentItem, Qt.rect(-air, -air, item.width + 2 * air, item.height + 2 * air))
        showAt(Math.min(box.x, Math.max(contentX, box.right - width)),
               Math.min(box.y, Math.max(contentY, box.bottom - height)))
        noteMiddle()
    }

    contentWidth: Math.max(width, canvas.width + 2 * margin)
    contentHeight: Math.max(height, canvas.height + 2 * margin)
    boundsBehavior: Flickable.StopAtBounds
    pixelAligned: true
    onWidthChanged: fit()
    onHeightChanged: fit()
    onContentWidthChanged: fit()
    onContentHeightChanged: fit()
    onContentXChanged: noteMiddle()
    onContentYChanged: noteMiddle()
    ScrollBar.horizontal: ScrollBar {}
    ScrollBar.vertical: ScrollBar {}

    LabelEditorCanvas {
        id: canvas
        x: Math.round((view.contentWidth - width) / 2)
        y: Math.round((view.contentHeight - height) / 2)
        screen: view.screen
        onElementReached: element => view.reveal(element)
    }
}
