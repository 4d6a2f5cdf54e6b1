import QtQuick
import Orvane.LabelStudio

// Where the element stands on the label.
PanelSection {
    id: section

    required property LabelElementProperties element

    title: qsTr("Position & Größe")

    NumberRow {
        label: qsTr("X")
        value: section.element.x
        onEdited: number => section.element.x = number
    }
    NumberRow {
        label: qsTr("Y")
        value: section.element.y
        onEdited: number => section.element.y = number
    }
    NumberRow {
        label: qsTr("Breite")
        value: section.element.width
        onEdited: number => section.element.width = number
    }
    NumberRow {
        label: qsTr("Höhe")
        value: section.element.height
        onEdited: number => section.element.height = number
    }
    NumberRow {
        label: qsTr("Drehung")
        unit: "°"
        value: section.element.rotation
        onEdited: number => section.element.rotation = number
    }
}
