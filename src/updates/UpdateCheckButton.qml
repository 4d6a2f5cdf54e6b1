import QtQuick
import QtQuick.Controls
import Orvane.Ui
import Orvane.Updates

// Checks for updates and says, in its own window, what came of it.
Button {
    id: root

    required property UpdateStore store

    text: qsTr("Nach Updates suchen")
    enabled: store.canCheck
    onClicked: check.check()

    // Takes the text's place, so that nothing around the button moves.
    contentItem.opacity: store.isChecking ? 0 : 1
    BusyIndicator {
        anchors.centerIn: parent
        width: 18
        height: 18
        padding: 0
        running: root.store.isChecking
    }

    ManualUpdateCheck {
        id: check
        store: root.store
    }
    UpdateAlert {
        shown: check.text !== "" && check.offersDownload
        title: check.title
        text: check.text
        onDownloadChosen: check.download()
        onDismissed: check.dismiss()
    }
    Alert {
        shown: check.text !== "" && !check.offersDownload
        title: check.title
        text: check.text
        onDismissed: check.dismiss()
    }
    UpdateFolderDialog {
        store: root.store
        shown: root.store.folderAsker === check
    }
}
