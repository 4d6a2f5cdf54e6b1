import Orvane.Ui
import Orvane.Workflow

// Asked over whichever screen is shown: who has moved on would else find, an hour later, that nothing was done.
Alert {
    id: root

    required property AudioCDWorkflowScreen screen

    shown: screen.eraseQuestion !== ""
    waitsForUser: true
    title: qsTr("MiniDisc ist nicht leer")
    text: screen.eraseQuestion
    AlertButton {
        text: qsTr("MiniDisc löschen und fortfahren")
        role: AlertButton.Destructive
        onTriggered: root.screen.store.confirmMiniDiscErase()
    }
    AlertButton {
        text: qsTr("Abbrechen")
        role: AlertButton.Cancel
        onTriggered: root.screen.store.cancel()
    }
}
