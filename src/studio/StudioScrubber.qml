import QtQuick
import QtQuick.Templates as T
import Orvane.Studio
import Orvane.Ui

// The playing position. Pressing or dragging anywhere on it seeks.
T.Control {
    id: scrubber

    required property real position
    required property real duration
    // Whatever plays; a drag ends with it, so that it never reaches into the next track.
    required property string subject

    signal seekRequested(seconds: real)

    readonly property real fraction: duration > 0 ? Math.min(Math.max(position / duration, 0), 1) : 0

    implicitHeight: 15
    focusPolicy: Qt.StrongFocus
    Accessible.role: Accessible.Slider
    Accessible.name: qsTr("Wiedergabeposition")
    Accessible.description: Formats.duration(position)

    Rectangle {
        anchors.verticalCenter: parent.verticalCenter
        width: parent.width
        height: 4
        radius: 2
        color: RackColors.black(0.75)
        border { width: 1; color: RackColors.white(0.07) }
    }
    Rectangle {
        anchors.verticalCenter: parent.verticalCenter
        width: Math.max(scrubber.width * scrubber.fraction, 3)
        height: 4
        radius: 2
        color: Qt.alpha(RackColors.vfdGreen, 0.78)
    }
    Rectangle {
        anchors.verticalCenter: parent.verticalCenter
        x: Math.max(Math.min(scrubber.width * scrubber.fraction - 4, scrubber.width - 8), 0)
        width: 8
        height: 8
        radius: 4
        color: RackColors.white(0.86)

        Rectangle {
            visible: scrubber.visualFocus
            anchors { fill: parent; margins: -3 }
            radius: 7
            color: "transparent"
            border { width: 1.5; color: RackColors.vfdAmber }
        }
    }
    MouseArea {
        property string heldSubject
        property real sought

        function seek(x: real) {
            if (scrubber.duration <= 0 || width <= 0 || scrubber.subject !== heldSubject)
                return;
            const seconds = scrubber.duration * Math.min(Math.max(x / width, 0), 1);
            if (seconds !== sought) {
                sought = seconds;
                scrubber.seekRequested(seconds);
            }
        }

        anchors.fill: parent
        preventStealing: true
        onPressed: mouse => {
            scrubber.forceActiveFocus(Qt.MouseFocusReason);
            heldSubject = scrubber.subject;
            sought = -1;
            seek(mouse.x);
        }
        onPositionChanged: mouse => seek(mouse.x)
    }
}
