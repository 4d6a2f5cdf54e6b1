import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.LabelStudio
import Orvane.Labels
import Orvane.Ui

// What helps to design, and how large the label is shown. Where the pane is narrow, it wraps, and the label's
// description goes below.
Flow {
    id: toolbar

    required property LabelStudioScreen screen
    readonly property LabelDesignerStore designer: screen.designer
    readonly property real switchesWidth: grid.width + snapping.width + guides.width
    readonly property real innerWidth: width - 2 * padding
    // What switches and zoom leave of the first row.
    readonly property real rest: innerWidth - switchesWidth - zoom.width - 4 * spacing
    readonly property bool isInRow: rest >= 200

    component ToolbarSwitch: CheckBox {
        height: 22
        font.pixelSize: Theme.caption
    }
    component Description: Label {
        color: Theme.secondaryText
        font.pixelSize: Theme.caption
        verticalAlignment: Text.AlignVCenter
    }

    padding: 10
    spacing: width < 300 ? 6 : 14

    ToolbarSwitch {
        id: grid
        text: qsTr("Raster")
        checked: toolbar.designer.showGrid
        onToggled: toolbar.designer.showGrid = checked
    }
    ToolbarSwitch {
        id: snapping
        text: qsTr("Einrasten")
        checked: toolbar.designer.snapToGrid
        onToggled: toolbar.designer.snapToGrid = checked
    }
    ToolbarSwitch {
        id: guides
        text: qsTr("Hilfslinien")
        checked: toolbar.designer.showGuides
        onToggled: toolbar.designer.showGuides = checked
    }
    Item {
        visible: toolbar.rest >= 0
        width: toolbar.rest
        height: 22

        Description {
            visible: toolbar.isInRow
            text: toolbar.screen.labelDescription
            width: parent.width
            height: parent.height
        }
    }
    RowLayout {
        id: zoom
        height: 22

        Symbol {
            name: "minus.magnifyingglass"
            color: Theme.secondaryText
        }
        Slider {
            from: 0.5
            to: 2.5
            stepSize: 0.1
            snapMode: Slider.SnapAlways
            value: toolbar.designer.zoom
            // The steps don't add up to round numbers by themselves.
            onMoved: toolbar.designer.zoom = Math.round(value * 10) / 10
            Accessible.name: qsTr("Zoom")
            Layout.preferredWidth: 120
        }
        Symbol {
            name: "plus.magnifyingglass"
            color: Theme.secondaryText
        }
        NumberLabel {
            text: Math.round(toolbar.designer.zoom * 100) + " %"
            font.pixelSize: Theme.caption
            horizontalAlignment: Text.AlignRight
            Layout.preferredWidth: 48
        }
    }
    Description {
        visible: !toolbar.isInRow && text !== ""
        text: toolbar.screen.labelDescription
        width: toolbar.innerWidth
        wrapMode: Text.Wrap
    }
}
