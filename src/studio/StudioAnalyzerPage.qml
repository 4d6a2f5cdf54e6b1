import QtQuick
import QtQuick.Layouts
import Orvane.Studio

ColumnLayout {
    id: page

    required property StudioStore store
    readonly property StudioAnalyzerSettings settings: store.analyzerSettings

    spacing: 3

    StudioOptionRow {
        title: "PEAK HOLD"
        options: page.settings.titles(StudioAnalyzerSettings.PeakHold)
        selected: page.settings.peakHold
        onChosen: choice => page.store.updateAnalyzerSetting(StudioAnalyzerSettings.PeakHold, choice)
    }
    StudioOptionRow {
        title: "MODE"
        options: page.settings.titles(StudioAnalyzerSettings.LevelMode)
        selected: page.settings.levelMode
        onChosen: choice => page.store.updateAnalyzerSetting(StudioAnalyzerSettings.LevelMode, choice)
    }
    StudioOptionRow {
        title: "ATTACK"
        options: page.settings.titles(StudioAnalyzerSettings.Attack)
        selected: page.settings.attack
        onChosen: choice => page.store.updateAnalyzerSetting(StudioAnalyzerSettings.Attack, choice)
    }
    StudioOptionRow {
        title: "RELEASE"
        options: page.settings.titles(StudioAnalyzerSettings.Release)
        selected: page.settings.release
        onChosen: choice => page.store.updateAnalyzerSetting(StudioAnalyzerSettings.Release, choice)
    }
    StudioOptionRow {
        title: "BANDS"
        options: page.settings.titles(StudioAnalyzerSettings.BandCount)
        selected: page.settings.bandCountChoice
        onChosen: choice => page.store.updateAnalyzerSetting(StudioAnalyzerSettings.BandCount, choice)
    }
    RackText {
        isDisplay: true
        text: qsTr("POST-DSP ANALYSIS  ·  20 Hz — 20 kHz")
        color: RackColors.white(0.36)
        horizontalAlignment: Text.AlignRight
        Layout.fillWidth: true
    }
}
