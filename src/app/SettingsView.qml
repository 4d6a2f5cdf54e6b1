import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.App
import Orvane.Ui

ColumnLayout {
    id: view

    required property SettingsStore store

    spacing: 0

    PageHeader {
        title: qsTr("Einstellungen")
    }

    ScrollColumn {
        Layout.fillWidth: true
        Layout.fillHeight: true

        FormSection {
            title: qsTr("Allgemein")

            FormRow {
                label: qsTr("Sprache")

                ComboBox {
                    model: view.store.languageTitles
                    currentIndex: view.store.language
                    onActivated: index => view.store.language = index
                }
            }
        }
    }

    Alert {
        shown: view.store.asksForRestart
        title: qsTr("Sprache geändert")
        text: qsTr("Die neue Sprache wird nach einem Neustart von Orvane vollständig angewendet.")
        onDismissed: view.store.asksForRestart = false
    }
}
