import QtQuick
import QtQuick.Layouts
import Orvane.LabelStudio
import Orvane.Ui

// For which medium, and which of its labels.
PanelSection {
    id: section

    required property LabelStudioScreen screen

    title: qsTr("MiniDisc-Medium")

    PanelPicker {
        label: qsTr("Hersteller")
        model: section.screen.manufacturers
        currentIndex: section.screen.manufacturerIndex
        onPicked: index => section.screen.chooseManufacturer(index)
    }
    PanelPicker {
        label: qsTr("Serie")
        model: section.screen.media
        currentIndex: section.screen.mediumIndex
        onPicked: index => section.screen.chooseMedium(index)
    }
    PanelPicker {
        label: qsTr("Labeltyp")
        model: section.screen.labelTypes
        currentIndex: section.screen.labelTypeIndex
        onPicked: index => section.screen.chooseLabelType(index)
    }
    NumberLabel {
        visible: text !== ""
        text: section.screen.sizeText
        font.pixelSize: Theme.caption
        color: Theme.secondaryText
        horizontalAlignment: Text.AlignRight
        Layout.fillWidth: true
    }
}
