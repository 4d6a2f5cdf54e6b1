import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import QtTest
import Orvane.Ui

TestCase {
    id: test

    property var events: []

    name: "Controls"
    when: window.active
    visible: true

    function init() {
        events = []
    }

    function test_everyControlShowsTheKeyboardFocus() {
        const first = window.contentItem.nextItemInFocusChain()
        const seen = []
        first.forceActiveFocus(Qt.TabFocusReason)
        while (!seen.includes(window.activeFocusItem)) {
            const item = window.activeFocusItem
            seen.push(item)
            wait(20)
            const focused = grabImage(content)
            nowhere.forceActiveFocus()
            wait(20)
            verify(!focused.equals(grabImage(content)), "no sign of focus on " + item)
            verify(item.Accessible.name !== "" || item.text, "no name for " + item)
            item.forceActiveFocus(Qt.TabFocusReason)
            keyClick(Qt.Key_Tab)
        }
        verify(seen.length >= row.children.length, seen.length)
    }

    function test_returnPressesTheFocusedButton() {
        button.forceActiveFocus(Qt.TabFocusReason)
        keyClick(Qt.Key_Return)
        toolButton.forceActiveFocus(Qt.TabFocusReason)
        keyClick(Qt.Key_Return)
        compare(events, ["clicked", "ejected"])
    }

    function test_doubleClickStartsAJobOnce() {
        const start = createTemporaryObject(startOf, window.contentItem)
        mouseDoubleClickSequence(start)
        compare(events, ["started"])
        verify(start.isRunning)
        wait(Application.styleHints.mouseDoubleClickInterval + 50)
        start.forceActiveFocus(Qt.TabFocusReason)
        keyClick(Qt.Key_Return)
        compare(events, ["started", "cancelled"])
        verify(start.activeFocus)
    }

    function test_startButtonThatTakesKeysShowsIt() {
        const start = createTemporaryObject(startOf, window.contentItem)
        start.forceActiveFocus(Qt.TabFocusReason)
        // As while a job ends.
        start.canStart = false
        verify(!start.activeFocus)
        start.canStart = true
        verify(start.visualFocus)

        const other = createTemporaryObject(otherWindow, test)
        other.requestActivate()
        tryVerify(() => !start.activeFocus)
        other.close()
        window.requestActivate()
        tryVerify(() => start.activeFocus)
        verify(start.visualFocus)
    }

    Component {
        id: otherWindow
        Window { visible: true }
    }

    Component {
        id: startOf

        StartButton {
            startText: "Record"
            isRunning: false
            onStarted: { test.events.push("started"); isRunning = true }
            onCancelled: { test.events.push("cancelled"); isRunning = false }
        }
    }

    function test_longTextShowsItsBeginning() {
        const field = createTemporaryObject(fieldOf, window.contentItem)
        verify(field.positionToRectangle(0).x >= 0)
        field.forceActiveFocus()
        keyClick(Qt.Key_End)
        tryVerify(() => field.positionToRectangle(0).x < 0)
        nowhere.forceActiveFocus()
        tryVerify(() => field.positionToRectangle(0).x >= 0)
    }

    function test_decimalFieldHandsOverOnlyWhatWasTyped() {
        const typed = (keys, end) => {
            events = []
            decimal.forceActiveFocus(Qt.TabFocusReason)
            for (const key of keys)
                keyClick(key)
            end()
            return events
        }
        const leave = () => nowhere.forceActiveFocus()
        compare(decimal.text, Formats.decimal(12.5, 2))
        compare(typed("", leave), [])
        compare(typed("7.25", leave), [7.25])
        compare(decimal.text, Formats.decimal(7.25, 2))
        compare(typed("8", () => keyClick(Qt.Key_Return)), [8])
        // The owner allows no more than 100.
        compare(typed("300", leave), [300])
        compare(typed("400", leave), [400])
        compare(decimal.text, "100")
        for (const wrong of ["", "nan", "inf", "4 mm"]) {
            compare(typed(wrong === "" ? [Qt.Key_Delete] : wrong, leave), [], wrong)
            compare(decimal.text, "100", wrong)
        }
        compare(typed("5", () => keyClick(Qt.Key_Escape)), [])
        compare(decimal.text, "100")
    }

    Component {
        id: fieldOf

        TextField { width: 100; text: "A title that is much longer than its field" }
    }

    function test_disabledEntryCannotBeChosen() {
        mode.currentIndex = 0
        mode.forceActiveFocus(Qt.TabFocusReason)
        keyClick(Qt.Key_Down)
        tryVerify(() => mode.popup.opened)
        compare(mode.currentIndex, 0)

        keyClick(Qt.Key_Down)
        keyClick(Qt.Key_Return)
        compare(mode.currentIndex, 0)
        verify(mode.popup.opened)

        keyClick(Qt.Key_Down)
        keyClick(Qt.Key_Return)
        compare(mode.currentValue, "lp4")
        tryVerify(() => !mode.popup.visible)
    }

    function test_escapeClearsTheSearch() {
        search.forceActiveFocus()
        keyClick("x")
        compare(search.text, "x")
        keyClick(Qt.Key_Escape)
        compare(search.text, "")
    }

    function test_tableByKeyboardAndMouse() {
        table.forceActiveFocus()
        table.currentIndex = 0
        keyClick(Qt.Key_Down)
        compare(table.currentIndex, 1)
        keyClick(Qt.Key_Return)
        compare(events, ["activated 1"])

        events = []
        mouseClick(table.itemAtIndex(2), 10, 10, Qt.RightButton)
        compare(table.currentIndex, 2)
        compare(events, ["menu 2"])

        events = []
        mouseDoubleClickSequence(table.itemAtIndex(0), 10, 10)
        compare(events, ["activated 0"])
    }

    function test_columnsLineUp() {
        tryVerify(() => table.itemAtIndex(0))
        const row = table.itemAtIndex(0)
        compare(table.columnWidths[0], 40)
        compare(table.columnWidths[1], table.columnWidths[2])
        compare(row.cells[2].x + row.cells[2].width, row.availableWidth)
    }

    ApplicationWindow {
        id: window

        width: 980
        height: 640
        visible: true

        Item { id: nowhere }
        ColumnLayout {
            id: content
            anchors.fill: parent

            Flow {
                id: row
                Layout.fillWidth: true
                spacing: 12

                Button { id: button; text: "Taste"; onClicked: test.events.push("clicked") }
                Button { text: "Übertragen"; highlighted: true }
                DestructiveButton { text: "Löschen" }
                ToolButton {
                    id: toolButton
                    text: "Auswerfen"
                    display: AbstractButton.IconOnly
                    icon.source: Symbols.url("eject")
                    onClicked: test.events.push("ejected")
                }
                CheckBox { text: "Cover" }
                RadioButton { text: "SP" }
                Switch { text: "Normalisieren" }
                Slider { Accessible.name: "Lautstärke" }
                SpinBox { Accessible.name: "Jahr" }
                TextField { placeholderText: "Titel" }
                TextArea { placeholderText: "Notizen" }
                TabBar { TabButton { text: "Liste" } TabButton { text: "Raster" } }
                SearchField { id: search }
                DecimalField {
                    id: decimal
                    value: 12.5
                    Accessible.name: "Breite"
                    onEdited: number => {
                        test.events.push(number)
                        value = Math.min(number, 100)
                    }
                }
                ComboBox {
                    id: mode
                    Accessible.name: "Modus"
                    textRole: "text"
                    valueRole: "value"
                    model: [{ text: "SP", value: "sp" }, { text: "LP2", value: "lp2", enabled: false },
                            { text: "LP4", value: "lp4" }]
                }
            }
            TableList {
                id: table
                Layout.fillWidth: true
                Layout.fillHeight: true
                columns: [{ title: "Nr.", width: 40 }, { title: "Titel" }, { title: "Interpret" }]
                model: 3
                delegate: TableRow {
                    onActivated: test.events.push("activated " + index)
                    onMenuRequested: test.events.push("menu " + index)

                    NumberLabel { text: "11" }
                    Label { text: "Titel" }
                    Label { text: "Interpret" }
                }
            }
        }
    }
}
