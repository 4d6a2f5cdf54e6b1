import QtQuick
import QtQuick.Layouts
import Orvane.Studio

StudioComponentChassis {
    id: amplifier

    required property StudioStore store

    title: qsTr("INTEGRATED AMPLIFIER")
    designation: qsTr("REFERENCE AUDIO")
    spacing: 28

    ColumnLayout {
        spacing: 9
        Layout.preferredWidth: 72
        Layout.maximumWidth: 72

        StudioPowerButton {
            isOn: !amplifier.store.isStopped
            Layout.preferredWidth: 64
            Layout.preferredHeight: 64
            Layout.alignment: Qt.AlignHCenter
        }
        RackText {
            text: qsTr("POWER")
            font { weight: Font.Medium; letterSpacing: 1.4 }
            Layout.alignment: Qt.AlignHCenter
        }
    }
    ColumnLayout {
        spacing: 10

        RowLayout {
            spacing: 14
            Layout.preferredHeight: 150
            Layout.maximumHeight: 150

            StudioVUView {
                channel: "LEFT"
                level: amplifier.store.leftMeter
                Layout.fillWidth: true
                Layout.fillHeight: true
            }
            StudioVUView {
                channel: "RIGHT"
                level: amplifier.store.rightMeter
                Layout.fillWidth: true
                Layout.fillHeight: true
            }
        }
        RowLayout {
            spacing: 8

            RackText {
                isDisplay: true
                text: qsTr("INPUT")
            }
            RackText {
                isDisplay: true
                text: qsTr("MUSIC LIBRARY")
                color: Qt.alpha(RackColors.vfdAmber, 0.82)
            }
            RackText {
                isDisplay: true
                text: amplifier.store.audioDescription
                elide: Text.ElideRight
                horizontalAlignment: Text.AlignRight
                Layout.fillWidth: true
            }
        }
    }
    ColumnLayout {
        spacing: 6
        Layout.preferredWidth: 192
        Layout.maximumWidth: 192

        StudioVolumeKnob {
            valueDB: amplifier.store.volumeDB
            onMoved: valueDB => amplifier.store.volumeDB = valueDB
            Layout.preferredWidth: 172
            Layout.preferredHeight: 172
            Layout.alignment: Qt.AlignHCenter
        }
        RackText {
            isDisplay: true
            text: qsTr("VOLUME  (%1) dB").arg(StudioTexts.decimal(amplifier.store.volumeDB))
            font { weight: Font.Medium; letterSpacing: 1 }
            Layout.alignment: Qt.AlignHCenter
        }
    }
}
