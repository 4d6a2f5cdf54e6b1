import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

ColumnLayout {
    id: root

    property alias page: tabs.currentIndex

    spacing: 0

    PageHeader {
        title: "Galerie"
        subtitle: "Alle Bausteine der Oberfläche in ihren Zuständen"

        TabBar {
            id: tabs
            TabButton { text: "Steuerung" }
            TabButton { text: "Formular" }
            TabButton { text: "Listen" }
            TabButton { text: "Bilder" }
            TabButton { text: "Dialoge" }
            TabButton { text: "Labels" }
        }
    }
    StackLayout {
        currentIndex: tabs.currentIndex
        Layout.fillWidth: true
        Layout.fillHeight: true

        ControlsPage { }
        FormPage { }
        ListsPage { }
        PicturesPage { }
        DialogsPage { }
        LabelsPage { }
    }
}
