pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Orvane.Studio

ColumnLayout {
    id: page

    required property StudioStore store
    readonly property StudioDSPSettings settings: store.dspSettings

    spacing: 5

    StudioPageHeading {
        title: qsTr("10-BAND GRAPHIC EQ")

        StudioDisplayKey {
            text: "FLAT"
            onClicked: page.store.changeDSP(StudioDSPSettings.GraphicFlat)
        }
        StudioDisplayKey {
            text: isLit ? "EQ ACTIVE" : "EQ BYPASS"
            isLit: !page.settings.graphicBypassed
            onClicked: page.store.changeDSP(StudioDSPSettings.GraphicBypass, isLit ? 1 : 0)
        }
    }
    RowLayout {
        spacing: 3
        Layout.fillWidth: true
        Layout.fillHeight: true

        Repeater {
            model: page.settings.graphicFrequencies

            ColumnLayout {
                id: band

                required property int index
                required property real modelData
                readonly property string name: StudioTexts.frequency(modelData)
                readonly property real gain: page.settings.graphicGains[index]

                function change(gain: real) {
                    page.store.changeDSP(StudioDSPSettings.GraphicGain, gain, index);
                }

                spacing: 2
                Layout.fillWidth: true
                Layout.preferredWidth: 1

                StudioDisplayKey {
                    text: "+"
                    Accessible.name: band.name + " +"
                    onClicked: band.change(Math.min(band.gain + 0.5, 12))
                    Layout.fillWidth: true
                    Layout.fillHeight: true
                }
                RackText {
                    isDisplay: true
                    text: StudioTexts.gain(band.gain)
                    color: band.gain === 0 ? Qt.alpha(RackColors.vfdGreen, 0.6) : RackColors.vfdAmber
                    font.weight: Font.DemiBold
                    Layout.alignment: Qt.AlignHCenter
                }
                StudioDisplayKey {
                    text: "−"
                    Accessible.name: band.name + " −"
                    onClicked: band.change(Math.max(band.gain - 0.5, -12))
                    Layout.fillWidth: true
                    Layout.fillHeight: true
                }
                RackText {
                    isDisplay: true
                    text: band.name
                    font.weight: Font.DemiBold
                    Layout.alignment: Qt.AlignHCenter
                }
            }
        }
    }
}
