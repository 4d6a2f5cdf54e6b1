import QtQuick
import QtQuick.Layouts
import Orvane.Studio

ColumnLayout {
    id: page

    required property StudioStore store
    readonly property StudioDSPSettings settings: store.dspSettings

    component ToneStepper: StudioValueStepper {
        required property real gain

        signal changed(gain: real)

        value: StudioTexts.gain(gain)
        onDecreased: changed(Math.max(gain - 0.5, -10))
        onIncreased: changed(Math.min(gain + 0.5, 10))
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
            gain: page.settings.bass
            onChanged: gain => page.store.changeDSP(StudioDSPSettings.Bass, gain)
        }
        ToneStepper {
            title: "MID"
            gain: page.settings.mid
            onChanged: gain => page.store.changeDSP(StudioDSPSettings.Mid, gain)
        }
        ToneStepper {
            title: "TREBLE"
            gain: page.settings.treble
            onChanged: gain => page.store.changeDSP(StudioDSPSettings.Treble, gain)
        }
    }
}
