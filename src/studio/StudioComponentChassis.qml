import QtQuick
import QtQuick.Layouts
import Orvane.Studio

// One component of the rack: its name on a brushed front, and its controls beside one another.
Item {
    id: chassis

    required property string title
    required property string designation
    property alias spacing: row.spacing
    default property alias content: row.data

    Accessible.role: Accessible.Grouping
    Accessible.name: title

    StudioCabinet {
        id: cabinet
        anchors { fill: parent; margins: -reach }
    }
    Item {
        id: front
        anchors {
            fill: parent
            leftMargin: cabinet.cheekWidth
            rightMargin: cabinet.cheekWidth
            bottomMargin: cabinet.footHeight
        }

        RackText {
            id: name
            anchors { left: parent.left; top: parent.top; leftMargin: 22; topMargin: 12 }
            text: chassis.title
            color: RackColors.white(0.72)
            font { pixelSize: 10; weight: Font.DemiBold; letterSpacing: 2.4 }
        }
        RackText {
            anchors { right: parent.right; baseline: name.baseline; rightMargin: 22 }
            isDisplay: true
            text: chassis.designation
            color: RackColors.white(0.4)
            font { weight: Font.Medium; letterSpacing: 0.8 }
        }
        RowLayout {
            id: row
            anchors {
                fill: parent
                leftMargin: 24
                rightMargin: 24
                topMargin: 12 + name.height + 9
                bottomMargin: 16
            }
        }
    }
}
