import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

Item {
    id: root

    property bool asksForDeletion: false
    property string errorMessage

    Flow {
        anchors { fill: parent; margins: Theme.page }
        spacing: Theme.medium

        Button { text: "Blatt öffnen …"; onClicked: sheet.open() }
        Button { text: "Frage stellen"; onClicked: root.asksForDeletion = true }
        Button { text: "Fehler melden"; onClicked: root.errorMessage = "Der Rekorder antwortet nicht." }
        Button {
            text: "Zwei zugleich"
            onClicked: {
                root.asksForDeletion = true
                root.errorMessage = "Diese Meldung wartet, bis die Frage beantwortet ist."
            }
        }
        Button {
            text: "Menü"
            onClicked: menu.popup(this, 0, height + 4)

            Menu {
                id: menu
                MenuItem { text: "Label erstellen"; icon.source: Symbols.url("printer") }
                MenuItem { text: "Nicht möglich"; enabled: false }
                MenuItem { text: "Cover anzeigen"; checkable: true; checked: true }
                Menu {
                    title: "Sortieren nach"
                    MenuItem { text: "Titel" }
                    MenuItem { text: "Interpret" }
                }
                MenuSeparator { }
                MenuItem { text: "Löschen"; icon.source: Symbols.url("trash") }
            }
        }
    }

    Sheet {
        id: sheet
        title: "MiniDisc bearbeiten"
        buttons: [
            Button { text: "Abbrechen"; onClicked: sheet.reject() },
            Button { text: "Sichern"; highlighted: true; onClicked: sheet.accept() }
        ]

        RowLayout {
            spacing: Theme.large
            ArtworkView { size: 112 }
            GridLayout {
                columns: 2
                columnSpacing: Theme.medium
                rowSpacing: Theme.small
                Label { text: "MD-Nummer" }
                TextField { text: "MD-0001"; Layout.fillWidth: true }
                Label { text: "Disc-Titel" }
                TextField { placeholderText: "Titel"; Layout.fillWidth: true }
                Label { text: "Interpret" }
                TextField { placeholderText: "Interpret"; Layout.fillWidth: true }
            }
        }
        TextArea {
            placeholderText: "Notizen"
            Layout.fillWidth: true
            Layout.preferredHeight: 400
        }
    }
    Alert {
        shown: root.asksForDeletion
        title: "MiniDisc löschen?"
        text: "„Kind of Blue“ wird aus der Sammlung entfernt. Die Disc selbst bleibt, wie sie ist."
        onDismissed: root.asksForDeletion = false

        AlertButton { text: "Löschen"; role: AlertButton.Destructive }
        AlertButton { text: "Abbrechen"; role: AlertButton.Cancel }
    }
    Alert {
        shown: root.errorMessage !== ""
        title: "Transfer"
        text: root.errorMessage
        onDismissed: root.errorMessage = ""
    }
}
