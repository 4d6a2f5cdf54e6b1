pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import Orvane.Labels
import Orvane.Ui

// The section of the settings that chooses the makers.
FormSection {
    id: root

    required property LabelStudioManufacturerSelection selection

    title: qsTr("MiniDisc-Hersteller")
    footer: qsTr("Im Label Studio werden nur aktivierte Hersteller und deren Serien angeboten.")

    Repeater {
        model: root.selection.manufacturers

        FormRow {
            id: row

            required property var modelData

            label: modelData.name

            Switch {
                checked: root.selection.enabledIDs.includes(row.modelData.manufacturerID)
                onToggled: root.selection.setEnabled(row.modelData.manufacturerID, checked)
            }
        }
    }
}
