pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import Orvane.App
import Orvane.MetadataEditor
import Orvane.Ui
import Orvane.Updates

ApplicationWindow {
    id: window

    required property RootStore root
    required property ProgramStore program

    // With room for the title bar that most desktops add.
    width: Math.min(1240, Screen.desktopAvailableWidth)
    height: Math.min(780, Screen.desktopAvailableHeight - 40)
    minimumWidth: 980
    minimumHeight: 640
    title: "Orvane"
    visible: true

    // Other windows may still be open.
    onClosing: close => {
        (activeFocusItem as DecimalField)?.commit()
        close.accepted = program.quitQuestion.mayQuit()
        if (close.accepted)
            Qt.quit()
    }

    menuBar: MainMenuBar {
        program: window.program
        root: window.root
        mainWindow: window
    }

    RootView {
        anchors.fill: parent
        root: window.root
        program: window.program
    }

    readonly property SingleWindow albumEditor: SingleWindow {
        MetadataEditorWindow {
            store: window.root.albumEditor
            transientParent: window
        }
    }
    Connections {
        target: window.root.albumEditor
        function onOpened() {
            window.albumEditor.open()
        }
    }

    Alert {
        shown: window.program.quitQuestion.text !== ""
        goesFirst: true
        title: qsTr("Trotzdem beenden?")
        text: window.program.quitQuestion.text
        AlertButton {
            text: qsTr("Trotzdem beenden")
            role: AlertButton.Destructive
            onTriggered: window.program.quitQuestion.quitAnyway()
        }
        AlertButton { text: qsTr("Weitermachen"); role: AlertButton.Cancel }
        onDismissed: window.program.quitQuestion.dismiss()
    }
    NoticeAlert {
        program: window.program
    }
    UpdateAlerts {
        store: window.program.updates
    }
}
