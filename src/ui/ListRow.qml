import QtQuick
import QtQuick.Controls

// A row of a ListView that takes and shows the selection: by click, and with the arrow keys.
// It holds a text and an icon, or a contentItem of its own.
//   delegate: ListRow {
//       required property string title
//       text: title
//       onActivated: …            double click or Return
//       onMenuRequested: menu.popup()    right click or menu key; the row is selected by then
//   }
ItemDelegate {
    id: root

    required property int index
    readonly property ListView view: ListView.view as ListView

    signal activated()
    signal menuRequested()

    function select() {
        view.currentIndex = index
        forceActiveFocus(Qt.MouseFocusReason)
    }

    width: view ? view.width - view.leftMargin - view.rightMargin : implicitWidth
    highlighted: ListView.isCurrentItem
    focus: ListView.isCurrentItem
    onPressed: select()
    onDoubleClicked: activated()
    Keys.onReturnPressed: activated()
    Keys.onEnterPressed: activated()
    Keys.onMenuPressed: menuRequested()

    TapHandler {
        acceptedButtons: Qt.RightButton
        onTapped: {
            root.select()
            root.menuRequested()
        }
    }
}
