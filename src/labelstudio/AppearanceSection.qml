import QtQuick
import Orvane.LabelStudio

// Colours, outline and line width, as far as the element has them.
PanelSection {
    id: section

    required property LabelElementProperties element
    readonly property int kind: element.kind
    readonly property bool isText: kind === LabelElementProperties.Text
    readonly property bool isShape: kind === LabelElementProperties.Frame || kind === LabelElementProperties.Rectangle

    title: qsTr("Darstellung")

    PanelPicker {
        visible: section.isShape
        label: qsTr("Form")
        model: section.element.shapeStyles
        currentIndex: section.element.shapeStyle
        onPicked: index => section.element.shapeStyle = index
    }
    ColorRow {
        visible: !section.isShape
        label: qsTr("Farbe")
        value: section.element.foreground
        onPicked: value => section.element.foreground = value
    }
    ColorRow {
        visible: section.isText || section.kind === LabelElementProperties.Rectangle
        label: qsTr("Hintergrund")
        value: section.element.background
        onPicked: value => section.element.background = value
    }
    ColorRow {
        visible: section.isText || section.isShape
        label: qsTr("Rahmen")
        value: section.element.border
        onPicked: value => section.element.border = value
    }
    NumberRow {
        visible: section.kind !== LabelElementProperties.Symbol
        label: qsTr("Linienstärke")
        value: section.element.lineWidth
        onEdited: number => section.element.lineWidth = number
    }
}
