import QtQuick
import QtQuick.Layouts
import Orvane.Studio

ColumnLayout {
    id: page

    required property StudioStore store
    readonly property StudioDSPSettings settings: store.dspSettings

    spacing: 8

    StudioPageHeading {
        title: qsTr("FILTER  ·  NATIVE EQ STAGES")
    }
    StudioOptionRow {
        title: "HIGH PASS"
        options: page.settings.highPassTitles
        selected: page.settings.highPass
        onChosen: choice => page.store.changeDSP(StudioDSPSettings.HighPass, choice)
        Layout.maximumHeight: 24
    }
    StudioOptionRow {
        title: "LOW PASS"
        options: page.settings.lowPassTitles
        selected: page.settings.lowPass
        onChosen: choice => page.store.changeDSP(StudioDSPSettings.LowPass, choice)
        Layout.maximumHeight: 24
    }
    Item { Layout.fillHeight: true }
}
