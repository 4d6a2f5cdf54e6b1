import QtQuick
import QtQuick.Controls
import Orvane.App
import Orvane.Ui

// Stands in for the main window until the database is open, and stays when it can't be opened.
ApplicationWindow {
    id: window

    required property StartupStore store
    required property ProgramStore program

    width: 680
    height: 440
    minimumWidth: 680
    minimumHeight: 440
    title: "Orvane"
    onClosing: Qt.quit()

    menuBar: MainMenuBar {
        program: window.program
        mainWindow: window
    }

    visible: patience.isOver || store.failure !== ""

    // Mostly the main window is there at once; a window that only flashes up would be a nuisance.
    Timer {
        id: patience

        property bool isOver: false

        running: true
        interval: 400
        onTriggered: isOver = true
    }

    Column {
        anchors.centerIn: parent
        visible: window.store.failure === ""
        spacing: Theme.medium

        BusyIndicator {
            anchors.horizontalCenter: parent.horizontalCenter
        }
        Label {
            text: qsTr("Orvane wird geöffnet …")
            color: Theme.secondaryText
        }
    }
    EmptyState {
        anchors.fill: parent
        visible: window.store.failure !== ""
        symbol: "exclamationmark.triangle"
        title: "Orvane"
        text: window.store.failure
    }
}
