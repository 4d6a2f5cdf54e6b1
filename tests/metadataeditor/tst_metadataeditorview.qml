import QtQuick
import QtQuick.Controls
import QtTest
import Orvane.MetadataEditor

TestCase {
    id: test

    // From tst_editorscreens.cpp.
    readonly property var editor: fixture // qmllint disable unqualified
    readonly property MetadataEditorStore store: editor.store

    name: "MetadataEditorView"
    when: window.active
    visible: true

    function init() {
        editor.open()
        tryVerify(() => row("Drei"))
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
    function row(title) { return find(item => item.track !== undefined && item.title === title) }
    function field(text) { return find(item => item.selectAll !== undefined && item.text === text) }
    function button(text) { return find(item => item.clicked !== undefined && item.text === text && item.highlighted !== undefined) }

    function test_onlyTypingIsAnEdit() {
        const given = store.albumFields.comment
        for (const title of ["Zwei", "Drei", "Eins"])
            mouseClick(row(title))
        compare(store.isChanged, false)

        const comment = field("10 km\nzu Fuß\n")
        verify(comment)
        comment.forceActiveFocus()
        keyClick("x")
        verify(store.isChanged)
        compare(store.albumFields.comment, "x10 km\nzu Fuß\n")
        keyClick(Qt.Key_Backspace)
        compare(store.isChanged, false)
        compare(store.albumFields.comment, given)
    }

    function test_listAndFieldsSpeakOfOneTrack() {
        mouseClick(row("Drei"))
        field("Drei").forceActiveFocus()
        keyClick("x")
        verify(store.isChanged)
        mouseClick(button("Verwerfen"))
        tryVerify(() => row("Drei"))
        compare(store.isChanged, false)
        const marked = find(item => item.track !== undefined && item.highlighted)
        compare(marked.title, store.selectedTrack.title)
        verify(field(marked.title))
    }

    function test_aReleaseThatFailedCanBeChosenAgain() {
        store.lookup.artist = "Band"
        store.lookup.search()
        const release = () => find(item => item.releaseID !== undefined)
        tryVerify(release)
        editor.setServerFailure("503 Service Unavailable")
        mouseClick(release())
        tryVerify(() => store.errorMessage !== "")
        editor.setServerFailure("")
        store.errorMessage = ""
        tryVerify(() => !button("OK"))
        mouseClick(release())
        tryVerify(() => store.lookup.hasRelease)
    }

    ApplicationWindow {
        id: window

        width: 1400
        height: 1000
        visible: true

        MetadataEditorView {
            anchors.fill: parent
            store: test.store
        }
    }
}
