pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Controls.impl
import QtQuick.Dialogs.quickimpl as Dialogs
import Orvane.Theme

// The path above the files in Qt's own file dialog, which appears where the desktop has none.
// Qt's bar is white in every colour scheme; it finds this one by the style's name.
Dialogs.FolderBreadcrumbBar {
    id: control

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
}
