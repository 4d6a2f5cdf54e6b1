import QtQuick
import QtQuick.Layouts
import Orvane.Studio

// A value between two keys that change it by one step.
ColumnLayout {
    id: stepper

    required property string title
    required property string value

    signal decreased()
    signal increased()

    spacing: 5
    Layout.fillWidth: true
    Layout.preferredWidth: 1

    RackText {
        isDisplay: true
        text: stepper.title
        font { pixelSize: 10; weight: Font.DemiBold }
        horizontalAlignment: Text.AlignHCenter
        Layout.fillWidth: true
    }
    RowLayout {
        spacing: 6
        Layout.alignment: Qt.AlignHCenter

        StudioDisplayKey {
            text: "−"
            font.pixelSize: 13
            Accessible.name: stepper.title + " −"
            onClicked: stepper.decreased()
            Layout.preferredWidth: 28
            Layout.preferredHeight: 22
        }
        RackText {
            isDisplay: true
            text: stepper.value
            color: RackColors.vfdAmber
            horizontalAlignment: Text.AlignHCenter
            font { pixelSize: 13; weight: Font.DemiBold }
            Layout.minimumWidth: 58
        }
        StudioDisplayKey {
            text: "+"
            font.pixelSize: 13
            Accessible.name: stepper.title + " +"
            onClicked: stepper.increased()
            Layout.preferredWidth: 28
            Layout.preferredHeight: 22
        }
    }
}
