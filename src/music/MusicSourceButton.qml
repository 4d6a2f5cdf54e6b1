import QtQuick
import QtQuick.Controls
import Orvane.Ui

// A music folder in a list of them; a right click or the menu key asks for its menu.
ItemDelegate {
    id: root

    required property string sourceID
    required property string name
    required property string path
    required property bool isActive

    signal menuRequested()

    text: name
    icon {
        source: Symbols.url(isActive ? "folder.fill" : "folder")
        color: isActive ? Theme.accent : Theme.secondaryText
    }
    ToolTip.text: path
    ToolTip.visible: hovered
    ToolTip.delay: 600
    Keys.onMenuPressed: menuRequested()

    TapHandler {
        acceptedButtons: Qt.RightButton
        onTapped: root.menuRequested()
    }
}
