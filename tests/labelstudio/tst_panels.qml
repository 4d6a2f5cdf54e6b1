import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import QtTest
import Orvane.LabelStudio

TestCase {
    id: test

    property var log: []

    name: "Panels"
    when: window.active
    visible: true

    function init() {
        log = []
        choices.current = 0
        before.forceActiveFocus()
    }

    // Two stops for Tab, however many designs there are; the arrow keys lead from one to the next.
    function test_savedDesignsByKeyboard() {
        keyClick(Qt.Key_Tab)
        keyClick(Qt.Key_Return)
        for (let press = 0; press < 39; ++press)
            keyClick(Qt.Key_Down)
        keyClick(Qt.Key_Space)
        verify(designs.contentY > 0)
        keyClick(Qt.Key_Tab)
        keyClick(Qt.Key_Space)
        keyClick(Qt.Key_Tab)
        verify(choices.current === 0 && !designs.activeFocus)
        compare(log, ["open 0", "open 39", "delete 39"])
    }

    function test_choicesByKeyboard() {
        keyClick(Qt.Key_Backtab)
        verify(window.activeFocusItem instanceof TabButton)
        keyClick(Qt.Key_Right)
        compare(choices.current, 1)
        keyClick(Qt.Key_Right)
        keyClick(Qt.Key_Left)
        compare(log, ["choice 1", "choice 2", "choice 1"])
    }

    // What changes by itself, such as with an undone edit, is no choice of the user's.
    function test_choicesFollow() {
        choices.current = 2
        compare(log, [])
        mouseClick(choices, choices.width / 2, choices.height - 10)
        compare(log, ["choice 1"])
    }

    ApplicationWindow {
        id: window

        width: 300
        height: 400
        visible: true

        ColumnLayout {
            anchors.fill: parent

            ChoiceRow {
                id: choices
                label: "Ausrichtung"
                choices: ["Links", "Mittig", "Rechts"]
                current: 0
                onPicked: index => {
                    if (index !== current)
                        test.log.push("choice " + index)
                    current = index
                }
            }
            TextField { id: before }
            SavedDesignList {
                id: designs
                openID: ""
                deletionHelp: "Löschen"
                model: ListModel { id: rows }
                onChosen: designID => test.log.push("open " + designID)
                onDeleted: designID => test.log.push("delete " + designID)
                Component.onCompleted: {
                    for (let number = 0; number < 40; ++number)
                        rows.append({ designID: String(number), name: "Set " + number })
                }
            }
        }
    }
}
