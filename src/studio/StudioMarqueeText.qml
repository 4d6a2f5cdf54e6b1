import QtQuick
import Orvane.Studio

// One line of a display. A text that is too long wanders to its end, rests, and begins again.
Item {
    id: marquee

    property alias text: line.text
    property alias font: line.font
    property alias color: line.color
    readonly property real overflow: line.implicitWidth - width
    readonly property bool needsScrolling: width > 0 && overflow > 2
    property double startedAt: 0

    // Whether the text needs to wander: told first when that is known, then at every change.
    signal scrollStateChanged(isActive: bool)

    // Where the line stands after this many seconds.
    function horizontalOffset(seconds: real): real {
        if (!needsScrolling)
            return 0;
        const rest = 1.25;
        const travel = Math.max(overflow / 22, 3.2);
        const phase = seconds % (travel + 2 * rest);
        return -overflow * Math.min(Math.max((phase - rest) / travel, 0), 1);
    }

    function restart() {
        startedAt = Date.now();
        line.x = 0;
    }

    implicitHeight: line.implicitHeight
    clip: true
    onTextChanged: restart()
    onOverflowChanged: restart()
    onNeedsScrollingChanged: if (width > 0) report.start()

    RackText {
        id: line
        anchors.verticalCenter: parent.verticalCenter
        isDisplay: true
    }
    Timer {
        interval: 34
        repeat: true
        running: marquee.needsScrolling && marquee.visible
        // Whole pixels keep the letters sharp.
        onTriggered: line.x = Math.round(marquee.horizontalOffset((Date.now() - marquee.startedAt) / 1000))
    }
    // Once the layout has settled.
    Timer {
        id: report

        property var reported: null

        interval: 0
        running: true
        onTriggered: {
            if (reported !== marquee.needsScrolling) {
                reported = marquee.needsScrolling;
                marquee.scrollStateChanged(reported);
            }
        }
    }
}
