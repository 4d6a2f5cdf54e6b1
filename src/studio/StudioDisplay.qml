import QtQuick
import QtQuick.Layouts
import Orvane.Studio

// A fluorescent display window. Its lines stand below one another in the middle.
Item {
    id: display

    property alias spacing: lines.spacing
    default property alias content: lines.data

    implicitHeight: lines.implicitHeight + 2 * 11

    StudioDisplayGlass {
        anchors { fill: parent; margins: -reach }
    }
    ColumnLayout {
        id: lines
        anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter; margins: 15 }
    }
}
