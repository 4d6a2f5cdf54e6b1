import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

ScrollView {
    id: root
    contentWidth: availableWidth

    ColumnLayout {
        width: root.availableWidth

        PageHeader {
            title: "Galerie"
            subtitle: "Alle Bausteine der Oberfläche"
            Layout.fillWidth: true
            Button { text: "Aktion" }
        }
    }
}
