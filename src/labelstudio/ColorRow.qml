import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtQuick.Layouts
import Orvane.Ui

// A colour that can be seen through: ColorRow { label: …; value: …; onPicked: color => … }
RowLayout {
    id: root

    required property string label
    required property color value
    signal picked(value: color)

    spacing: 6
    Layout.fillWidth: true

    Label {
        text: root.label
        font.pixelSize: Theme.callout
        Layout.fillWidth: true
    }
    AbstractButton {
        id: well
        implicitWidth: 56
        implicitHeight: 28
        focusPolicy: Qt.StrongFocus
        onClicked: {
            // Not what was picked and cancelled before. With an opacity of 0, nothing picked would be seen.
            const value = root.value
            dialog.selectedColor = Qt.rgba(value.r, value.g, value.b, value.a || 1)
            dialog.open()
        }
        Accessible.name: root.label

        // Through a transparent colour one sees a chequered ground.
        contentItem: Item {
            Grid {
                anchors.centerIn: parent
                columns: 6
                Repeater {
                    model: 18
                    Rectangle {
                        required property int index
                        width: 8
                        height: 8
                        color: (index + Math.floor(index / 6)) % 2 === 0 ? "#ffffff" : "#b5b5b5"
                    }
                }
            }
            Rectangle {
                anchors.centerIn: parent
                width: 48
                height: 24
                color: root.value
            }
        }
        background: Rectangle {
            radius: 6
            color: Theme.field
            border.color: well.visualFocus ? Theme.accent : Theme.border
            border.width: well.visualFocus ? 2 : 1
        }
    }

    ColorDialog {
        id: dialog
        title: root.label
        options: ColorDialog.ShowAlphaChannel // qmllint disable
        onAccepted: root.picked(selectedColor)
    }
}
