import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs.quickimpl
import QtQuick.Layouts
import Orvane.Style
import Orvane.Theme

// Qt's own colour dialog, which appears where the desktop has none.
ColorDialogImpl {
    id: dialog

    readonly property color opaqueColor: Qt.rgba(color.r, color.g, color.b, 1)

    component ColorSlider: Slider {
        id: slider

        required property Gradient track

        padding: 0
        Layout.fillWidth: true

        background: Rectangle {
            y: (slider.height - height) / 2
            width: slider.width
            height: 14
            radius: 7
            gradient: slider.track
            border.color: slider.visualFocus ? Theme.accent : Theme.border
        }
        handle: Rectangle {
            x: slider.visualPosition * (slider.width - width)
            y: (slider.height - height) / 2
            width: 20
            height: 20
            radius: 10
            color: "transparent"
            border { width: 4; color: "white" }

            Rectangle {
                anchors { fill: parent; margins: -1 }
                radius: 11
                color: "transparent"
                border { width: slider.visualFocus ? 2 : 1; color: slider.visualFocus ? Theme.accent : "black" }
            }
        }
    }

    implicitWidth: 340
    implicitHeight: implicitHeaderHeight + contentHeight + topPadding + bottomPadding + implicitFooterHeight
    padding: 20
    topPadding: 14
    margins: 12
    modal: true
    closePolicy: Popup.CloseOnEscape
    isHsl: true
    standardButtons: Dialog.Ok | Dialog.Cancel
    onClosed: DialogOwner.giveBack(dialog)

    ColorDialogImpl.eyeDropperButton: eyeDropper
    ColorDialogImpl.buttonBox: buttons
    ColorDialogImpl.colorPicker: picker
    ColorDialogImpl.colorInputs: inputs
    ColorDialogImpl.alphaSlider: alphaSlider

    background: PopupFrame {
        radius: 12
        color: Theme.surface
    }
    Overlay.modal: ModalShade { }

    header: RowLayout {
        Label {
            text: dialog.title
            font { pixelSize: Theme.headline; weight: Font.DemiBold }
            Accessible.role: Accessible.Heading
            Layout.fillWidth: true
            Layout.leftMargin: 20
            Layout.topMargin: 14
        }
        ToolButton {
            id: eyeDropper
            text: qsTr("Farbe vom Bildschirm aufnehmen")
            icon.source: "qrc:/qt-project.org/imports/QtQuick/Dialogs/quickimpl/images/eye-dropper.png"
            display: AbstractButton.IconOnly
            Layout.rightMargin: 14
            Layout.topMargin: 14
        }
    }
    contentItem: ColumnLayout {
        spacing: 12

        SaturationLightnessPicker {
            id: picker
            color: dialog.color
            Layout.fillWidth: true
            Layout.preferredHeight: 200
        }
        ColorSlider {
            value: dialog.hue
            track: HueGradient { orientation: Gradient.Horizontal }
            onMoved: dialog.hue = value
            Accessible.name: qsTr("Farbton")
        }
        ColorSlider {
            id: alphaSlider
            value: dialog.alpha
            track: Gradient {
                orientation: Gradient.Horizontal
                GradientStop { position: 0; color: "gray" }
                GradientStop { position: 1; color: dialog.opaqueColor }
            }
            Accessible.name: qsTr("Deckkraft")
        }
        ColorInputs {
            id: inputs
            color: dialog.color
            Layout.fillWidth: true
        }
    }
    footer: DialogButtonBox {
        id: buttons
        standardButtons: dialog.standardButtons
    }
}
