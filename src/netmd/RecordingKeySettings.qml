import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import Orvane.NetMD
import Orvane.Ui

// The section of the settings that recording needs.
FormSection {
    id: root

    required property NetMDStore store

    title: qsTr("Aufnahme auf MiniDisc")
    footer: qsTr("NetMD-Geräte nehmen nur auf, wenn man ihnen ihre Schlüssel vorweist. Orvane bringt keine mit. Zum Lesen und Bearbeiten einer MiniDisc braucht es sie nicht.")

    FormRow {
        label: root.store.recordingKeyFile === "" ? qsTr("Keine Schlüsseldatei") : root.store.recordingKeyFile

        Button {
            text: qsTr("Auswählen …")
            enabled: root.store.canChooseRecordingKeyFile
            onClicked: files.open()
        }
    }
    FormRow {
        visible: !root.store.canChooseRecordingKeyFile
        label: qsTr("Solange ein Workflow das NetMD-Gerät benutzt, lässt sich keine andere Schlüsseldatei wählen.")
    }
    FormRow {
        visible: root.store.recordingKeyProblem !== ""
        label: root.store.recordingKeyProblem

        Symbol { name: "exclamationmark.triangle.fill"; color: Theme.warning }
    }

    FileDialog {
        id: files
        title: qsTr("Schlüsseldatei wählen")
        nameFilters: ["JSON (*.json)", qsTr("Alle Dateien") + " (*)"]
        onAccepted: root.store.chooseRecordingKeyFile(selectedFile)
    }
}
