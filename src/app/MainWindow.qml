import QtQuick
import QtQuick.Controls
import Orvane.App

ApplicationWindow {
    id: window

    required property RootStore root

    width: 980
    height: 640
    minimumWidth: 980
    minimumHeight: 640
    title: "Orvane"
    visible: true

    // Other windows may still be open.
    onClosing: Qt.quit()

    menuBar: MenuBar {
        Menu {
            title: qsTr("&Datei")

            Action {
                text: qsTr("Orvane &beenden")
                shortcut: "Ctrl+Q"
                onTriggered: window.close()
            }
        }
    }

    RootView {
        anchors.fill: parent
        root: window.root
    }
}
