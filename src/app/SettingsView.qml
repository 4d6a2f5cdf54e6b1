import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.App
import Orvane.Ui

ScrollView {
    id: view

    required property SettingsStore store

    contentWidth: availableWidth

    ColumnLayout {
        x: Theme.page
        width: view.availableWidth - 2 * Theme.page
        spacing: Theme.large

        PageHeader {
            Layout.topMargin: Theme.page
            Layout.fillWidth: true
            title: qsTr("Einstellungen")
        }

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
