import QtQuick
import QtQuick.Controls
import Orvane.Ui
import Orvane.Updates

// The section "Updates" of the settings.
FormSection {
    id: root

    required property UpdateStore store

    title: qsTr("Updates")

    FormRow {
        label: qsTr("Installierte Version")
        Label { text: root.store.installedVersion }
    }
    FormRow {
        label: qsTr("Serverstand dieser Sitzung")
        Label { text: root.store.remoteVersion }
    }
    FormRow {
        UpdateCheckButton { store: root.store }
    }
}
