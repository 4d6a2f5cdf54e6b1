import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtQuick.Layouts
import Orvane.Ui

// A folder that files go to, and the choice of another.
RowLayout {
    id: root

    required property string title
    // Empty when none is chosen.
    required property string path
    signal chosen(folder: url)

    spacing: Theme.medium

    Label {
        text: root.title
    }
    Label {
        text: root.path === "" ? qsTr("Nicht ausgewählt") : root.path
        color: root.path === "" ? Theme.warning : Theme.secondaryText
        horizontalAlignment: Text.AlignRight
        elide: Text.ElideMiddle
        Layout.fillWidth: true
    }
    Button {
        text: qsTr("Auswählen …")
        Accessible.name: root.title + ": " + text
        onClicked: folderDialog.open()
    }

    FolderDialog {
        id: folderDialog
        title: root.title
        onAccepted: root.chosen(selectedFolder)
    }
}
