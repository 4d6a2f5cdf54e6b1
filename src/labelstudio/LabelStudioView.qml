import QtQuick
import QtQuick.Controls
import Orvane.LabelStudio
import Orvane.Ui

// Tools at the left, the label in the middle, the selected element at the right.
Item {
    id: view

    required property LabelStudioScreen screen

    EmptyState {
        anchors.centerIn: parent
        visible: view.screen.manufacturers.length === 0
        symbol: "square.grid.2x2"
        title: qsTr("Keine Hersteller aktiviert")
        text: qsTr("Aktiviere in den Einstellungen mindestens einen MiniDisc-Hersteller.")
    }
}
