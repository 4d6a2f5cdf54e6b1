import QtQuick
import QtQuick.Controls
import QtQuick.Templates as T
import Orvane.Studio

// Dragging up or to the right makes it louder.
T.Control {
    id: knob

    required property real valueDB

    signal moved(valueDB: real)

    function move(valueDB: real) {
        moved(Math.min(Math.max(valueDB, -60), 0));
    }

    focusPolicy: Qt.StrongFocus
    Accessible.role: Accessible.Dial
    Accessible.name: qsTr("Lautstärke")
    Accessible.description: valueDB.toFixed(1) + " dB"
    Accessible.onIncreaseAction: move(valueDB + 1)
    Accessible.onDecreaseAction: move(valueDB - 1)
    Keys.onRightPressed: move(valueDB + 1)
    Keys.onLeftPressed: move(valueDB - 1)

    StudioKnobFace {
        id: face
        anchors.fill: parent
    }
    Item {
        anchors.centerIn: parent
        // −60 dB stands at the lower left, 0 dB at the lower right.
        rotation: 120 + (knob.valueDB >= -60 ? 5 * (Math.min(knob.valueDB, 0) + 60) : 0)

        Rectangle {
            readonly property real radius0: 0.38 * Math.min(knob.width, knob.height)

            x: 0.54 * radius0
            y: -height / 2
            width: 0.32 * radius0
            height: 2.5
            color: RackColors.vfdAmber
            antialiasing: true
        }
    }
    RackText {
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: -11 }
        isDisplay: true
        text: qsTr("−30 dB")
        color: RackColors.white(0.42)
    }
    RackText {
        anchors { left: parent.left; bottom: parent.bottom; leftMargin: 5; bottomMargin: 1 }
        isDisplay: true
        text: qsTr("−60")
        color: RackColors.white(0.42)
    }
    RackText {
        anchors { right: parent.right; bottom: parent.bottom; rightMargin: 5; bottomMargin: 1 }
        isDisplay: true
        text: qsTr("0 dB")
        color: RackColors.white(0.42)
    }
    Rectangle {
        visible: knob.visualFocus
        anchors.centerIn: parent
        width: 0.76 * Math.min(parent.width, parent.height) + 6
        height: width
        radius: width / 2
        color: "transparent"
        border { width: 1.5; color: RackColors.vfdAmber }
    }
    MouseArea {
        id: mouse

        property point start
        property real startValue

        anchors.fill: parent
        preventStealing: true
        hoverEnabled: true
        containmentMask: QtObject {
            function contains(point: point): bool {
                const radius = Math.min(mouse.width, mouse.height) / 2;
                return Math.hypot(point.x - mouse.width / 2, point.y - mouse.height / 2) <= radius;
            }
        }
        onPressed: event => {
            knob.forceActiveFocus(Qt.MouseFocusReason);
            start = Qt.point(event.x, event.y);
            startValue = knob.valueDB;
        }
        onPositionChanged: event => {
            if (pressed)
                knob.move(startValue + (0.5 * (event.x - start.x) - (event.y - start.y)) / 3);
        }
    }
    // Below the reading that stands under the knob.
    ToolTip {
        y: knob.height + 26
        text: qsTr("Lautstärke durch Ziehen einstellen")
        visible: mouse.containsMouse && !mouse.pressed
        delay: 600
    }
}
