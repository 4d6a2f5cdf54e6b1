import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.LabelStudio
import Orvane.Labels
import Orvane.Ui

// What helps to design, and how large the label is shown. Wraps where the pane is narrow.
Flow {
    id: toolbar

    required property LabelStudioScreen screen
    readonly property LabelDesignerStore designer: screen.designer
    readonly property real switchesWidth: grid.width + snapping.width + guides.width
    // What one row leaves for the description.
    readonly property real rest: width - 2 * padding - switchesWidth - zoom.width - 4 * spacing

    component ToolbarSwitch: CheckBox {
        height: 26
        font.pixelSize: Theme.caption
    }

    padding: 10
    spacing: 14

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
    Label {
        readonly property bool isInRow: toolbar.rest >= Math.min(implicitWidth, 120)
        visible: isInRow || text !== ""
        width: isInRow ? toolbar.rest : toolbar.width - 2 * toolbar.padding
        height: 26
        text: toolbar.screen.labelDescription
        color: Theme.secondaryText
        font.pixelSize: Theme.caption
        verticalAlignment: Text.AlignVCenter
    }
    RowLayout {
        id: zoom
        height: 26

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
}
