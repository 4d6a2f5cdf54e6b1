import QtQuick

// Asks before typing is lost: DiscardQuestion { id: question; onDiscarded: … } and question.shown = true
Alert {
    id: root

    signal discarded()

    title: qsTr("Änderungen verwerfen?")
    text: qsTr("Sie sind noch nicht gesichert.")
    onDismissed: shown = false

    AlertButton {
        text: qsTr("Verwerfen")
        role: AlertButton.Destructive
        onTriggered: root.discarded()
    }
    AlertButton {
        text: qsTr("Weiter bearbeiten")
        role: AlertButton.Cancel
    }
}
