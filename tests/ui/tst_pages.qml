import QtQuick
import QtQuick.Controls
import QtTest
import Orvane.Ui

TestCase {
    name: "Pages"
    when: window.active
    visible: true

    function test_onlyTheKeyboardScrolls() {
        first.forceActiveFocus()
        page.contentItem.contentY = 300
        menu.open()
        tryVerify(() => menu.activeFocus)
        keyClick(Qt.Key_Escape)
        tryVerify(() => first.activeFocus)
        compare(page.contentItem.contentY, 300)

        keyClick(Qt.Key_Tab)
        verify(last.activeFocus)
        verify(last.mapToItem(page, 0, last.height).y <= page.height)
    }

    ApplicationWindow {
        id: window

        width: 500
        height: 400
        visible: true

        ScrollColumn {
            id: page
            anchors.fill: parent

            TextField { id: first; placeholderText: "Titel" }
            Item { implicitHeight: 1500 }
            TextField { id: last; placeholderText: "Interpret" }
        }
        Menu {
            id: menu
            MenuItem { text: "Bearbeiten" }
        }
    }
}
