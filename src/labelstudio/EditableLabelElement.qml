import QtQuick
import Orvane.LabelStudio
import Orvane.Ui

// Lies over the drawing of an element and lets it be selected, moved and resized.
CanvasDragArea {
    id: root

    required property string elementID
    required property string name
    required property rect box
    required property real angle

    required property LabelCanvas elements
    required property real pointsPerMM
    // Above all elements, so that the handle can be caught there.
    required property Item handles
    readonly property bool isSelected: elementID === elements.selectedElementID
    property rect boxAtStart

    signal menuRequested()

    function take() {
        forceActiveFocus(Qt.MouseFocusReason)
        elements.select(elementID)
    }

    x: box.x * pointsPerMM
    y: box.y * pointsPerMM
    width: box.width * pointsPerMM
    height: box.height * pointsPerMM
    rotation: angle
    acceptedButtons: Qt.LeftButton | Qt.RightButton
    Accessible.role: Accessible.Graphic
    Accessible.name: name
    Accessible.focusable: true
    onPressed: mouse => {
        if (mouse.button === Qt.LeftButton)
            take()
    }
    onClicked: mouse => {
        // Not in the middle of a drag.
        if (mouse.button === Qt.RightButton && !(pressedButtons & Qt.LeftButton))
            menuRequested()
    }
    onDragStarted: boxAtStart = box
    onDragged: way => elements.move(elementID, boxAtStart, way, pointsPerMM)
    onActiveFocusChanged: {
        if (activeFocus)
            elements.select(elementID)
    }
    Keys.onMenuPressed: menuRequested()

    // Tells the element that the keyboard reaches from one that is only selected.
    Rectangle {
        visible: root.activeFocus
        anchors { fill: parent; margins: -3 }
        color: "transparent"
        border { width: 3; color: Qt.alpha(Theme.accent, 0.35) }
    }
    Rectangle {
        visible: root.isSelected
        anchors.fill: parent
        color: "transparent"
        border { width: 2; color: Theme.accent }
    }

    Item {
        parent: root.handles
        visible: root.isSelected
        x: root.x
        y: root.y
        width: root.width
        height: root.height
        rotation: root.angle

        CanvasDragArea {
            canvas: root.canvas
            anchors { horizontalCenter: parent.right; verticalCenter: parent.bottom }
            width: 19
            height: 19
            cursorShape: Math.round(root.angle / 90) % 2 === 0 ? Qt.SizeFDiagCursor : Qt.SizeBDiagCursor
            onPressed: root.take()
            onDragStarted: root.boxAtStart = root.box
            onDragged: way => root.elements.resize(root.elementID, root.boxAtStart, way, root.pointsPerMM)

            Rectangle {
                anchors.centerIn: parent
                width: 11
                height: 11
                radius: 5.5
                color: Theme.accent
            }
        }
    }
}
