import QtQuick
import Orvane.Ui
import Orvane.Updates

// What the main window tells of updates that nobody asked for.
Item {
    id: root

    required property UpdateStore store

    UpdateAlert {
        shown: root.store.automaticQuestion !== ""
        waitsForUser: true
        title: qsTr("Neue Version verfügbar")
        text: root.store.automaticQuestion
        onDownloadChosen: root.store.downloadAutomaticUpdate()
        onDismissed: root.store.dismissAutomaticUpdate()
    }
    Alert {
        shown: root.store.notice !== ""
        waitsForUser: true
        title: qsTr("Updates")
        text: root.store.notice
        onDismissed: root.store.clearNotice()
    }
    UpdateFolderDialog {
        store: root.store
        shown: root.store.folderAsker === root.store
    }
}
