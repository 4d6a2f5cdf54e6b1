pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Orvane.Studio

ColumnLayout {
    id: page

    required property StudioStore store
    // The place of the band that is shown.
    required property int band
    readonly property StudioDSPSettings settings: store.dspSettings
    readonly property real frequency: settings.parametricFrequencies[band]
    readonly property real gain: settings.parametricGains[band]
    readonly property real q: settings.parametricQs[band]
    readonly property real step: Math.fround(1.122)

    signal bandChosen(band: int)

    function change(setting: int, value: real) {
        store.changeDSP(setting, value, band);
    }

    spacing: 7

    StudioPageHeading {
        title: qsTr("PARAMETRIC EQ")

        Repeater {
            model: page.settings.parametricEnabled.length

            StudioDisplayKey {
                required property int index

                text: "BAND " + (index + 1)
                isLit: index === page.band
                onClicked: page.bandChosen(index)
            }
        }
        StudioDisplayKey {
            text: isLit ? "ON" : "OFF"
            isLit: page.settings.parametricEnabled[page.band]
            onClicked: page.change(StudioDSPSettings.ParametricEnabled, isLit ? 0 : 1)
            Layout.preferredWidth: 32
        }
    }
    RowLayout {
        spacing: 8
        Layout.fillHeight: true

        StudioValueStepper {
            title: "FREQUENCY"
            value: StudioTexts.frequency(page.frequency)
            onDecreased: page.change(StudioDSPSettings.ParametricFrequency, Math.max(page.frequency / page.step, 20))
            onIncreased: page.change(StudioDSPSettings.ParametricFrequency, Math.min(page.frequency * page.step, 20000))
        }
        StudioValueStepper {
            title: "GAIN"
            value: StudioTexts.gain(page.gain)
            onDecreased: page.change(StudioDSPSettings.ParametricGain, Math.max(page.gain - 0.5, -12))
            onIncreased: page.change(StudioDSPSettings.ParametricGain, Math.min(page.gain + 0.5, 12))
        }
        StudioValueStepper {
            title: "Q"
            value: StudioTexts.decimal(page.q)
            onDecreased: page.change(StudioDSPSettings.ParametricQ, Math.max(page.q - 0.1, 0.3))
            onIncreased: page.change(StudioDSPSettings.ParametricQ, Math.min(page.q + 0.1, 10))
        }
    }
}
