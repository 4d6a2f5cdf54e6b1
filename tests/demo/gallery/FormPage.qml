import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

ScrollColumn {
    FormSection {
        title: "Allgemein"
        footer: "Eine geänderte Sprache gilt ab dem nächsten Start."

        FormRow {
            label: "Sprache"
            ComboBox { model: ["System", "Deutsch", "English"] }
        }
        FormRow {
            label: "Quellen nur im Modul Musik anzeigen"
            Switch { checked: true }
        }
        FormRow {
            label: "Datenbank"
            Label { text: "Schema 7"; color: Theme.secondaryText }
        }
    }
    FormSection {
        title: "Zielordner"

        FormRow {
            label: "Ordner"
            TextField { text: "/home/anna/Musik"; Layout.preferredWidth: 260 }
            Button { text: "Wählen …" }
        }
        FormRow {
            StatusLine { text: "Der Ordner ist nicht beschreibbar."; kind: "warning" }
        }
    }
    FormSection {
        title: "MiniDisc-Hersteller"

        FormRow { CheckBox { text: "Sony"; checked: true } }
        FormRow { CheckBox { text: "TDK"; checked: true } }
        FormRow { CheckBox { text: "Maxell" } }
    }
}
