import QtQuick
import QtQuick.Layouts
import Orvane.Studio

ColumnLayout {
    id: page

    required property StudioStore store
    readonly property StudioDSPSettings settings: store.dspSettings

    component ToneStepper: StudioValueStepper {
        required property int setting
        required property real gain

        value: StudioTexts.gain(gain)
        onDecreased: page.store.changeDSP(setting, Math.max(gain - 0.5, -10))
        onIncreased: page.store.changeDSP(setting, Math.min(gain + 0.5, 10))
    }

    spacing: 8

    StudioPageHeading {
        title: qsTr("TONE CONTROL")

        StudioDisplayKey {
            text: isLit ? "TONE ACTIVE" : "TONE BYPASS"
            isLit: !page.settings.toneBypassed
            onClicked: page.store.changeDSP(StudioDSPSettings.ToneBypass, isLit ? 1 : 0)
        }
    }
    RowLayout {
        spacing: 10
        Layout.fillHeight: true

        ToneStepper {
            title: "BASS"
            setting: StudioDSPSettings.Bass
            gain: page.settings.bass
        }
        ToneStepper {
            title: "MID"
            setting: StudioDSPSettings.Mid
            gain: page.settings.mid
        }
        ToneStepper {
            title: "TREBLE"
            setting: StudioDSPSettings.Treble
            gain: page.settings.treble
        }
    }
}
