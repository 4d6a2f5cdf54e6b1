pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Orvane.Studio

ColumnLayout {
    id: page

    required property StudioStore store
    readonly property var titles: store.dspSettings.presetTitles
    readonly property int factoryCount: titles.length - 3

    spacing: 8

    StudioPageHeading {
        title: qsTr("DSP PRESETS  ·  ANALYZER SETTINGS EXCLUDED")
    }
    RowLayout {
        spacing: 5

        Repeater {
            model: page.factoryCount

            StudioDisplayKey {
                required property int index

                text: page.titles[index]
                onClicked: page.store.changeDSP(StudioDSPSettings.LoadPreset, index)
                Layout.fillWidth: true
                Layout.preferredWidth: 1
                Layout.preferredHeight: 24
            }
        }
    }
    RowLayout {
        spacing: 5

        Repeater {
            model: page.titles.length - page.factoryCount

            RowLayout {
                id: slot

                required property int index
                readonly property int preset: page.factoryCount + index

                spacing: 2

                StudioDisplayKey {
                    text: "LOAD " + page.titles[slot.preset]
                    onClicked: page.store.changeDSP(StudioDSPSettings.LoadPreset, slot.preset)
                    Layout.fillWidth: true
                    Layout.preferredHeight: 24
                }
                StudioDisplayKey {
                    text: "SAVE"
                    Accessible.name: "SAVE " + page.titles[slot.preset]
                    onClicked: page.store.changeDSP(StudioDSPSettings.SaveUserPreset, slot.preset)
                    Layout.preferredHeight: 24
                }
            }
        }
    }
    Item { Layout.fillHeight: true }
}
