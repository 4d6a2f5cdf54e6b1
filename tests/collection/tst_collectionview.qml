import QtQuick
import QtQuick.Controls
import QtTest
import Orvane.Collection

TestCase {
    id: test

    // From tst_collectionscreens.cpp.
    readonly property var collection: fixture // qmllint disable unqualified
    readonly property var store: collection.store

    name: "CollectionView"
    when: window.active
    visible: true

    function init() {
        collection.refill()
        view.layout = 0
        // Until the rows of the test before are gone and the new ones stand in their places.
        waitForItemPolished(find(item => item.columnWidths !== undefined))
        verify(row("Drei"))
    }

    // What shows a text, in the window or in a sheet above it.
    function find(accept, item = window.contentItem.parent) {
        if (!item.visible)
            return null
        if (accept(item))
            return item
        for (let i = 0; i < item.children.length; ++i) {
            const found = find(accept, item.children[i])
            if (found)
                return found
        }
        return null
    }
    function row(title) { return find(item => item.discID !== undefined && item.title === title) }
    function field(text) { return find(item => item.selectAll !== undefined && item.text === text) }
    function button(text) { return find(item => item.clicked !== undefined && item.text === text && item.highlighted !== undefined) }

    // The sheet scrolls to what gets the focus.
    function mouseClickVisibly(item) {
        item.forceActiveFocus()
        wait(20)
        mouseClick(item)
    }

    function openEditor(title) {
        mouseDoubleClickSequence(row(title))
        verify(store.isEditing)
        tryVerify(() => field(title) && field(title).activeFocus)
    }

    function test_menuActsOnTheClickedRow_data() {
        return [{ tag: "table", layout: 0 }, { tag: "covers", layout: 1 }]
    }

    function test_menuActsOnTheClickedRow(data) {
        view.layout = data.layout
        tryVerify(() => row("Eins"))
        mouseClick(row("Eins"))
        compare(collection.selectedTitle(), "Eins")
        mouseClick(row("Zwei"), 20, 12, Qt.RightButton)
        compare(collection.selectedTitle(), "Zwei")
        tryVerify(() => button("Aus Sammlung entfernen"))
        mouseClick(find(item => item.menu !== undefined && item.text === "Aus Sammlung entfernen"))
        verify(store.removalQuestion.startsWith("MD-0002 – Zwei "), store.removalQuestion)
        keyClick(Qt.Key_Escape)
    }

    function test_keyboardSelectsEditsAndRemoves() {
        mouseClick(row("Eins"))
        keyClick(Qt.Key_Down)
        compare(collection.selectedTitle(), "Zwei")
        keyClick(Qt.Key_Return)
        verify(store.isEditing)
        keyClick(Qt.Key_Escape)
        tryVerify(() => !store.isEditing)

        keyClick(Qt.Key_Delete)
        tryVerify(() => button("Abbrechen"))
        keyClick(Qt.Key_Escape)
        tryCompare(store, "removalQuestion", "")
        compare(store.discs.count, 3)

        keyClick(Qt.Key_Delete)
        tryVerify(() => button("Abbrechen"))
        keyClick(Qt.Key_Tab)
        keyClick(Qt.Key_Space)
        tryCompare(store.discs, "count", 2)
        compare(store.hasSelectedDisc, false)
        wait(50)
        compare(store.hasSelectedDisc, false)
    }

    function test_returnSavesTheFieldBeingEdited() {
        openEditor("Eins")
        const seconds = field("0")
        seconds.forceActiveFocus()
        keyClick("6")
        keyClick("0")
        keyClick(Qt.Key_Return)
        tryVerify(() => !store.isEditing)
        compare(collection.selectedTracks(), "1 Eins1 60, 2 Eins2 0, 3 Eins3 0")
    }

    function test_aLengthBeingTypedIsNotLostUnasked() {
        openEditor("Eins")
        const seconds = field("0")
        seconds.forceActiveFocus()
        for (const key of "3:20")
            keyClick(key)
        compare(seconds.text, "3:20")
        verify(store.hasUnsavedChanges)
        keyClick(Qt.Key_Escape)
        tryVerify(() => button("Weiter bearbeiten"))
        mouseClick(button("Weiter bearbeiten"))
        tryVerify(() => !button("Weiter bearbeiten"))

        seconds.forceActiveFocus()
        seconds.selectAll()
        for (const key of "4:x")
            keyClick(key)
        field("Eins1").forceActiveFocus()
        compare(seconds.text, "200")
        mouseClick(button("Sichern"))
        tryVerify(() => !store.isEditing)
        compare(collection.selectedTracks(), "1 Eins1 200, 2 Eins2 0, 3 Eins3 0")
    }

    function test_returnInNotesBeginsALine() {
        openEditor("Eins")
        const notes = find(item => item.textDocument !== undefined && !item.readOnly)
        notes.forceActiveFocus()
        keyClick("a")
        keyClick(Qt.Key_Return)
        keyClick("b")
        verify(store.isEditing)
        mouseClick(button("Sichern"))
        tryVerify(() => !store.isEditing)
        compare(collection.selectedNotes(), "a\nb")
    }

    function test_tracksAreDraggedIntoOrder() {
        openEditor("Eins")
        const last = field("Eins3")
        last.forceActiveFocus()
        wait(50)
        const from = last.parent.mapToItem(null, 8, last.y + last.height / 2)
        const root = window.contentItem
        mousePress(root, from.x, from.y)
        for (let y = from.y; y > from.y - 85; y -= 5)
            mouseMove(root, from.x, y)
        mouseRelease(root, from.x, from.y - 85)
        mouseClick(button("Sichern"))
        tryVerify(() => !store.isEditing)
        compare(collection.selectedTracks(), "1 Eins3 0, 2 Eins1 0, 3 Eins2 0")
    }

    function test_tabFollowsMovedTracks() {
        openEditor("Eins")
        field("Eins3").forceActiveFocus()
        keyClick(Qt.Key_Up, Qt.AltModifier)
        field("Eins1").forceActiveFocus()
        for (const title of ["Eins3", "Eins2"]) {
            for (let i = 0; i < 5; ++i)
                keyClick(Qt.Key_Tab)
            verify(field(title).activeFocus, title)
        }
        // What was moved is not lost by one key.
        keyClick(Qt.Key_Escape)
        tryVerify(() => button("Verwerfen"))
        verify(store.isEditing)
        mouseClick(button("Verwerfen"))
        tryVerify(() => !store.isEditing)
    }

    function test_newTrackIsTypedAtOnce() {
        openEditor("Eins")
        mouseClickVisibly(button("Track"))
        keyClick("x")
        verify(field("x"))
        mouseClickVisibly(button("Track löschen"))
        tryVerify(() => !field("x"))
        compare(button("Track löschen").enabled, false)
        mouseClickVisibly(button("Track"))
        keyClick("y")
        keyClick(Qt.Key_Return)
        tryVerify(() => !store.isEditing)
        compare(collection.selectedTracks(), "1 Eins1 0, 2 Eins2 0, 3 Eins3 0, 4 y 0")
    }

    function test_anotherDiscIsReadFromItsTop() {
        window.height = 420
        mouseClick(row("Eins"))
        tryVerify(() => find(item => item.text === "Eins" && item.font.bold))
        const page = find(item => item.rowSpacing !== undefined && item.contentHeight !== undefined)
        tryVerify(() => page.contentHeight > page.height)
        mouseClick(row("Eins"))
        keyClick(Qt.Key_Tab)
        verify(page.visualFocus)
        keyClick(Qt.Key_Down)
        verify(page.contentItem.contentY > 0)
        mouseClick(row("Zwei"))
        compare(page.contentItem.contentY, 0)
        window.height = 900
    }

    function test_searchThatHidesTheSelectionClearsIt() {
        mouseClick(row("Eins"))
        find(item => item.placeholderText === "Sammlung durchsuchen").forceActiveFocus()
        keyClick("z")
        compare(store.discs.count, 1)
        compare(store.hasSelectedDisc, false)
        verify(find(item => item.text === "MiniDisc auswählen"))
        keyClick("z")
        tryVerify(() => find(item => item.text === "Für diese Suche wurde nichts gefunden."))
        keyClick(Qt.Key_Escape)
        compare(store.discs.count, 3)
        compare(store.hasSelectedDisc, false)
    }

    ApplicationWindow {
        id: window

        width: 1100
        height: 900
        visible: true

        CollectionView {
            id: view
            anchors.fill: parent
            store: test.store
        }
    }
}
