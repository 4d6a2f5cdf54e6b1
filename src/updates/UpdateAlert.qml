import Orvane.Ui

// Offers a newer release.
Alert {
    id: root

    signal downloadChosen()

    AlertButton {
        text: qsTr("Update herunterladen")
        onTriggered: root.downloadChosen()
    }
    AlertButton {
        text: qsTr("Später")
        role: AlertButton.Cancel
    }
}
