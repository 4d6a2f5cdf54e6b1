import QtQuick
import QtQuick.Controls
import Orvane.Ui

// All that a second start can show while the first program hangs.
ApplicationWindow {
    id: window

    required property string reason

    width: 480
    height: 300
    minimumWidth: 360
    minimumHeight: 260
    title: "Orvane"
    visible: true
    onClosing: Qt.quit()

    EmptyState {
        anchors.fill: parent
        symbol: "exclamationmark.triangle"
        title: "Orvane"
        text: window.reason

        Button {
            text: qsTr("Schließen")
            onClicked: window.close()
        }
    }
    Shortcut {
        sequence: "Escape"
        onActivated: window.close()
    }
}
