import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.LabelStudio
import Orvane.Ui

// What a text says and how it is set.
PanelSection {
    id: section

    required property LabelElementProperties element
    readonly property real labelWidth: 88

    title: qsTr("Text")

    SharedDataField {
        label: qsTr("Inhalt")
        text: section.element.text
        onEdited: text => section.element.text = text
    }
    PanelPicker {
        label: qsTr("Größe")
        labelWidth: section.labelWidth
        model: Array.from({ length: 20 }, (unused, index) => qsTr("%1 pt").arg(index + 1))
        currentIndex: section.element.fontSize - 1
        onPicked: index => section.element.fontSize = index + 1
    }
    ChoiceRow {
        label: qsTr("Orientierung")
        choices: section.element.orientations
        current: section.element.orientation
        onPicked: index => section.element.orientation = index
    }
    CheckBox {
        text: qsTr("Rahmen anzeigen")
        checked: section.element.showsBorder
        onToggled: section.element.showsBorder = checked
    }
    PanelPicker {
        label: qsTr("Datenbindung")
        labelWidth: section.labelWidth
        model: section.element.dataBindings
        currentIndex: section.element.dataBinding
        onPicked: index => section.element.dataBinding = index
    }
    PanelPicker {
        readonly property var families: Qt.fontFamilies()

        label: qsTr("Schrift")
        labelWidth: section.labelWidth
        model: families
        currentIndex: families.indexOf(section.element.fontName)
        onPicked: index => section.element.fontName = families[index]
    }
    RowLayout {
        spacing: Theme.medium

        CheckBox {
            text: qsTr("Fett")
            checked: section.element.isBold
            onToggled: section.element.isBold = checked
        }
        CheckBox {
            text: qsTr("Kursiv")
            checked: section.element.isItalic
            onToggled: section.element.isItalic = checked
        }
    }
    ChoiceRow {
        label: qsTr("Ausrichtung")
        choices: section.element.alignments
        current: section.element.alignment
        onPicked: index => section.element.alignment = index
    }
}
