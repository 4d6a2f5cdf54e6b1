import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.App
import Orvane.Diagnostics
import Orvane.Labels
import Orvane.Music
import Orvane.NetMD
import Orvane.Ui
import Orvane.Updates

ColumnLayout {
    id: view

    required property SettingsStore store
    required property ProgramStore program
    required property NetMDStore recorder
    required property LabelStudioManufacturerSelection labelManufacturers
    required property MusicPreferences music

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

        FormSection {
            title: qsTr("Darstellung")

            FormRow {
                label: qsTr("Farbschema")
                Label { text: qsTr("Dunkel") }
            }
            FormRow {
                label: qsTr("Quellen anzeigen")

                ComboBox {
                    model: view.music.sourceDisplayTitles
                    currentIndex: view.music.sourceDisplay
                    onActivated: index => view.music.sourceDisplay = index
                }
            }
            FormRow {
                label: qsTr("Quellen nur im Modul Musik anzeigen")

                Switch {
                    checked: view.music.showsSourcesOnlyInMusic
                    onToggled: view.music.showsSourcesOnlyInMusic = checked
                }
            }
            FormRow {
                label: qsTr("Standardansicht Musik")
                note: qsTr("Gilt ab dem nächsten Start.")

                ComboBox {
                    model: view.music.browseModeTitles
                    currentIndex: view.music.defaultBrowseMode
                    onActivated: index => view.music.defaultBrowseMode = index
                }
            }
        }
        FormSection {
            title: qsTr("Datenbank")
            footer: qsTr("Deine Sammlung liegt in einer Datenbank auf diesem Computer und nirgends sonst.")

            FormRow {
                label: qsTr("Schema")
                Label { text: "Orvane-v2" }
            }
            FormRow {
                label: qsTr("Datei")

                SelectableLabel {
                    text: view.store.databaseFile
                    color: Theme.secondaryText
                    font { family: "monospace"; pixelSize: Theme.caption }
                    wrapMode: Text.WrapAnywhere
                    horizontalAlignment: Text.AlignRight
                    Layout.fillWidth: true
                }
            }
        }
        ManufacturerSettings {
            selection: view.labelManufacturers
        }
        RecordingKeySettings {
            store: view.recorder
        }
        UpdateSettings {
            store: view.program.updates
        }
        DiagnosticsSettings {
            store: view.program.diagnostics
        }
    }

    Alert {
        shown: view.store.asksForRestart
        title: qsTr("Sprache geändert")
        text: qsTr("Die neue Sprache wird nach einem Neustart von Orvane vollständig angewendet.")
        onDismissed: view.store.asksForRestart = false
    }
}
