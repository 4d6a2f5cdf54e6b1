import QtQuick
import QtQuick.Controls
import QtTest
import Orvane.Labels

TestCase {
    id: test

    // From tst_labelscreens.cpp.
    readonly property var templates: fixture // qmllint disable unqualified

    name: "TemplateWindow"
    when: window.active
    visible: true

    function find(accept, item = window.contentItem) {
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
    function row(name) { return find(item => item.templateID !== undefined && item.name === name) }
    function click(text) { mouseClick(find(item => item.clicked !== undefined && item.text === text)) }
    function field(name) { return find(item => item.selectAll !== undefined && item.Accessible.name === name) }
    function type(name, text) {
        const target = field(name)
        target.forceActiveFocus()
        target.selectAll()
        for (const letter of text)
            keyClick(letter)
    }

    function test_typingGoesWhereItWasMeant() {
        type("Name", "Eins")
        type("Breite", "40")
        // The number was not confirmed by Return.
        click("Speichern")
        compare(templates.saved(), "Eins 40")
        click("Neu")
        type("Name", "Zwei")
        click("Speichern")
        compare(templates.saved(), "Eins 40, Zwei 37")

        // Choosing another one drops what was typed, and must not write it there.
        type("Breite", "50")
        mouseClick(row("Eins"))
        compare(field("Name").text, "Eins")
        compare(field("Breite").text, "40")
        click("Speichern")
        compare(templates.saved(), "Eins 40, Zwei 37")

        // Passing by with the keyboard chooses nothing.
        click("Neu")
        type("Name", "Drei")
        for (let i = 0; i < 20; ++i)
            keyClick(Qt.Key_Tab)
        compare(field("Name").text, "Drei")

        mouseClick(row("Eins"))
        keyClick(Qt.Key_Down)
        compare(field("Name").text, "Zwei")
        click("Löschen")
        compare(templates.saved(), "Eins 40")
        compare(field("Name").text, "Neue MiniDisc-Vorlage")
    }

    // Before the next frame, a layout would still read the labels that are gone.
    function test_windowChangesItsSizeWithTheMedium() {
        for (let i = 0; i < 5; ++i) {
            view.editor.newTemplate()
            templates.deleteRemovedItems()
            view.anchors.rightMargin = 20 * i
            waitForItemPolished(view)
        }
        view.anchors.rightMargin = 0
    }

    ApplicationWindow {
        id: window
        width: view.implicitWidth
        height: view.implicitHeight
        visible: true

        MiniDiscTemplateManagerView {
            id: view
            anchors.fill: parent
            store: test.templates.store
        }
    }
}
