import QtQuick
import QtQuick.Dialogs
import Orvane.Updates

// Where to save an update when the folder for downloads can't be used.
FolderDialog {
    required property UpdateStore store
    property bool shown: false

    title: qsTr("Update-ZIP sichern")
    currentFolder: store.homeFolder
    onShownChanged: shown ? open() : close()
    onAccepted: store.chooseFolder(selectedFolder)
    onRejected: store.chooseFolder("")
}
