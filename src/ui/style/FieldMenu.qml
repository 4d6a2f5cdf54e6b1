pragma ComponentBehavior: Bound
import QtQuick

// The menu of a text field, made when it is first wanted.
Item {
    id: root

    required property var field
    property Menu menu: null
    readonly property bool isOpen: menu?.visible ?? false

    function openAt(x, y) {
        menu = menu ?? maker.createObject(root)
        menu.x = x
        menu.y = y
        menu.open()
    }

    Component {
        id: maker

        Menu {
            MenuItem {
                text: qsTr("Ausschneiden")
                enabled: root.field.selectedText !== "" && !root.field.readOnly
                onTriggered: root.field.cut()
            }
            MenuItem {
                text: qsTr("Kopieren")
                enabled: root.field.selectedText !== ""
                onTriggered: root.field.copy()
            }
            MenuItem {
                text: qsTr("Einfügen")
                enabled: root.field.canPaste
                onTriggered: root.field.paste()
            }
            MenuSeparator { }
            MenuItem {
                text: qsTr("Alles auswählen")
                enabled: root.field.length > 0
                onTriggered: root.field.selectAll()
            }
        }
    }
}
