import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtTest

// Qt's own dialog, which appears where the desktop has none.
TestCase {
    name: "FolderDialog"
    when: window.active
    visible: true

    function buttonBelow(item, text) {
        if (item instanceof Button && item.text === text)
            return item
        for (let index = 0; index < item.children.length; ++index) {
            const button = buttonBelow(item.children[index], text)
            if (button)
                return button
        }
        return null
    }

    function test_aTypedFolderIsTheOneThatOpens_data() {
        const tests = Qt.resolvedUrl("..").toString().replace(/\/$/, "")
        return [{ tag: "with folders below it", folder: tests }, { tag: "without", folder: tests + "/ui" }]
    }

    function test_aTypedFolderIsTheOneThatOpens(row) {
        folderDialog.currentFolder = "file:///"
        folderDialog.open()
        tryVerify(() => folderDialog.visible)
        keyClick(Qt.Key_L, Qt.ControlModifier)
        tryVerify(() => window.activeFocusItem instanceof TextField)
        window.activeFocusItem.text = row.folder.replace("file://", "")
        keyClick(Qt.Key_Return)
        tryCompare(folderDialog, "currentFolder", row.folder)
        tryCompare(folderDialog, "selectedFolder", row.folder)
        mouseClick(buttonBelow(window.contentItem.parent, "Open"))
        tryVerify(() => !folderDialog.visible)
        compare(folderDialog.selectedFolder, row.folder)
    }

    function test_keyboardReachesTheList() {
        folderDialog.currentFolder = Qt.resolvedUrl("../..")
        folderDialog.open()
        tryVerify(() => folderDialog.visible)
        const isInList = () => window.activeFocusItem.objectName.startsWith("folderDialog")
        tryVerify(isInList)
        keyClick(Qt.Key_Tab)
        verify(!isInList())
        for (let presses = 0; presses < 20 && !isInList(); ++presses)
            keyClick(Qt.Key_Tab)
        verify(isInList())
        folderDialog.close()
    }

    function test_onlyEscapeClosesItWithoutAButton() {
        folderDialog.open()
        tryVerify(() => folderDialog.visible)
        mouseClick(below)
        wait(50)
        verify(folderDialog.visible)
        verify(!below.checked)
        keyClick(Qt.Key_Escape)
        tryVerify(() => !folderDialog.visible)
    }

    ApplicationWindow {
        id: window

        width: 800
        height: 600
        visible: true

        Button { id: below; checkable: true }
        FolderDialog { id: folderDialog }
    }
}
