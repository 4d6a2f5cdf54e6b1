pragma ComponentBehavior: Bound
import Qt.labs.folderlistmodel
import QtQuick
import QtQuick.Controls
import QtQuick.Controls.impl
import QtQuick.Dialogs.quickimpl as Dialogs
import Orvane.Style
import Orvane.Theme

// The path above the files in Qt's own file dialog, which appears where the desktop has none.
// Qt's bar is white in every colour scheme; it finds this one by the style's name.
Dialogs.FolderBreadcrumbBar {
    id: control

    Component.onCompleted: {
        // Else a click beside it closes it and presses what lies below.
        dialog.modal = true
        dialog.closePolicy = Popup.CloseOnEscape
    }

    implicitHeight: 34
    padding: 1
    upButtonSpacing: 4

    background: Rectangle {
        radius: 6
        color: Theme.field
        border.color: Theme.border
    }
    contentItem: ListView {
        model: control.contentModel
        currentIndex: control.currentIndex
        orientation: ListView.Horizontal
        highlightMoveDuration: 0
        interactive: false
        clip: true
    }
    buttonDelegate: ToolButton {
        required property int index
        required property string folderName

        // Qt passes over the list.
        KeyNavigation.tab: control.count > 0 && control.itemAt(control.count - 1) === this
            ? control.folders ?? control.files : null
        text: folderName
        horizontalPadding: 8
    }
    separatorDelegate: IconImage {
        height: control.contentItem.height
        source: Symbols.url("chevron.right")
        sourceSize { width: 9; height: 9 }
        fillMode: Image.Pad
        color: Theme.tertiaryText
    }
    upButton: ToolButton {
        x: 2
        y: 1
        text: qsTr("Übergeordneter Ordner")
        display: AbstractButton.IconOnly
        icon.source: Symbols.url("arrow.up")
    }
    textField: TextField { }

    readonly property ListView folders: (dialog as Dialogs.FolderDialogImpl)?.Dialogs.FolderDialogImpl.folderDialogListView ?? null
    readonly property ListView files: (dialog as Dialogs.FileDialogImpl)?.Dialogs.FileDialogImpl.fileDialogListView ?? null

    Connections {
        target: control.dialog

        function onClosed() {
            DialogOwner.giveBack(control.dialog)
        }
    }

    // After a folder was entered, Qt selects the first one below it and may leave "Open" disabled.
    // Until a row is chosen that button takes the entered folder itself.
    Connections {
        target: control.folders?.model ?? null

        function onStatusChanged() {
            const dialog = control.dialog as Dialogs.FolderDialogImpl
            if (control.folders.model.status !== FolderListModel.Ready)
                return
            control.folders.currentIndex = -1
            dialog.selectedFolder = dialog.currentFolder
            const buttons = dialog.footer as DialogButtonBox
            buttons.standardButton(DialogButtonBox.Open).enabled = true
        }
    }
}
