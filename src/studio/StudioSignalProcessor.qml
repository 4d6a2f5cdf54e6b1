import QtQuick
import QtQuick.Layouts
import Orvane.Studio

StudioComponentChassis {
    id: processor

    required property StudioStore store

    title: qsTr("DIGITAL SIGNAL PROCESSOR")
    designation: qsTr("SPECTRUM ANALYZER")
    spacing: 26

    ColumnLayout {
        spacing: 12

        RackText {
            isDisplay: true
            text: qsTr("REAL-TIME ANALYSIS")
            font { weight: Font.DemiBold; letterSpacing: 1.2 }
        }
        StudioDisplay {
            spacing: 6
            Layout.preferredWidth: 230

            RackText {
                isDisplay: true
                text: qsTr("ANALYZER")
                color: RackColors.vfdGreen
                font { pixelSize: 13; weight: Font.DemiBold }
            }
            RackText {
                isDisplay: true
                text: processor.store.isPlaying
                    ? qsTr("FFT 4096  ·  %1 BAND").arg(processor.store.analyzerSettings.bandCount)
                    : qsTr("READY  ·  SIGNAL WAIT")
                color: Qt.alpha(RackColors.vfdGreen, 0.7)
            }
            RowLayout {
                RackText {
                    isDisplay: true
                    text: qsTr("20 Hz")
                    color: Qt.alpha(RackColors.vfdGreen, 0.5)
                    Layout.fillWidth: true
                }
                RackText {
                    isDisplay: true
                    text: qsTr("20 kHz")
                    color: Qt.alpha(RackColors.vfdGreen, 0.5)
                }
            }
        }
    }
    StudioDSPDisplay {
        store: processor.store
        Layout.fillWidth: true
        Layout.fillHeight: true
    }
}
