import QtQuick
import QtQuick.Templates as T

// An entry of a grid of covers:
//   delegate: Card { isSelected: …; onChosen: …; onActivated: …; onMenuRequested: …; contentItem: … }
T.AbstractButton {
    id: card

    property bool isSelected: false

    signal chosen()
    // Double click or Return.
    signal activated()
    signal menuRequested()

    implicitHeight: implicitContentHeight + 2 * padding
    padding: 10
    Accessible.role: Accessible.ListItem
    Accessible.selected: isSelected
    onPressed: chosen()
    onDoubleClicked: activated()
    Keys.onReturnPressed: activated()
    Keys.onEnterPressed: activated()
    Keys.onMenuPressed: menuRequested()

    TapHandler {
        acceptedButtons: Qt.RightButton
        onTapped: card.menuRequested()
    }

    background: Rectangle {
        radius: 12
        color: card.isSelected ? Qt.alpha(Theme.accent, 0.22)
             : card.hovered ? Theme.raisedSurface : Theme.surface
        border {
            width: 2
            color: card.isSelected ? Theme.accent : card.activeFocus ? Theme.tertiaryText : "transparent"
        }
    }
}
