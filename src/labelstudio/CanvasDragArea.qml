import QtQuick

// Tells how far the pointer has been dragged across the canvas, which may scroll meanwhile.
MouseArea {
    id: root

    required property Item canvas
    property point start
    property bool isDragging: false

    signal dragStarted()
    signal dragged(way: point)

    // Else the pane would scroll.
    preventStealing: true
    onPressed: mouse => {
        if (mouse.button !== Qt.LeftButton)
            return
        start = mapToItem(canvas, mouse.x, mouse.y)
        isDragging = false
    }
    onPositionChanged: mouse => {
        if (!(pressedButtons & Qt.LeftButton))
            return
        const now = mapToItem(canvas, mouse.x, mouse.y)
        const way = Qt.point(now.x - start.x, now.y - start.y)
        // So that a click with an unsteady hand moves nothing.
        if (!isDragging && Math.hypot(way.x, way.y) >= 10) {
            isDragging = true
            dragStarted()
        }
        if (isDragging)
            dragged(way)
    }
}
