import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import QtTest
import Orvane.Ui

TestCase {
    id: test

    // What a store would hold.
    property bool asksForDeletion: false
    property string errorMessage
    property var answers: []

    name: "Dialogs"
    when: window.active
    visible: true

    function init() {
        asksForDeletion = false
        errorMessage = ""
        answers = []
        sheet.isSaving = false
        sheet.isChanged = false
        sheet.close()
        wait(0)
    }

    function test_alertShowsItsDefaultButtonEachTime() {
        for (let time = 0; time < 2; ++time) {
            asksForDeletion = true
            tryVerify(() => question.opened)
            verify(window.activeFocusItem.visualFocus, time)
            keyClick(Qt.Key_Escape)
            tryVerify(() => !question.visible)
        }
    }

    function test_alertsWaitForOneAnother() {
        asksForDeletion = true
        errorMessage = "Kein Platz"
        tryVerify(() => question.opened)
        verify(!message.visible)

        keyClick(Qt.Key_Escape)
        compare(answers, ["cancelled", "dismissed"])
        tryVerify(() => message.opened)
        verify(!question.visible)

        keyClick(Qt.Key_Return)
        tryVerify(() => !message.visible)
        compare(errorMessage, "")
    }

    function test_anUrgentQuestionTakesTheFirstPlace() {
        asksForDeletion = true
        tryVerify(() => question.opened)
        urgent.shown = true
        tryVerify(() => urgent.opened)
        tryVerify(() => !question.visible)
        verify(window.activeFocusItem.visualFocus)
        keyClick(Qt.Key_Escape)
        tryVerify(() => question.opened)
        verify(!urgent.visible)
        compare(answers, [])
    }

    function test_alertAsksAgainWhenItsConditionReturns() {
        for (const text of ["Kein Platz", "Kein Platz", "Kein Rekorder"]) {
            errorMessage = text
            tryVerify(() => message.opened)
            compare(message.text, text)
            keyClick(Qt.Key_Escape)
            tryVerify(() => !message.visible)
        }
    }

    function test_alertGoesWithItsCondition() {
        asksForDeletion = true
        tryVerify(() => question.opened)
        asksForDeletion = false
        tryVerify(() => !question.visible)
        compare(answers, [])
    }

    function test_returnNeverDestroys() {
        asksForDeletion = true
        tryVerify(() => question.opened)
        keyClick(Qt.Key_Return)
        compare(answers, ["cancelled", "dismissed"])

        answers = []
        asksForDeletion = true
        tryVerify(() => question.opened)
        keyClick(Qt.Key_Tab)
        keyClick(Qt.Key_Space)
        compare(answers, ["deleted", "dismissed"])
    }

    function test_alertStandsAboveSheet_data() {
        return [{ tag: "sheet first", sheetFirst: true }, { tag: "alert first", sheetFirst: false }]
    }

    function test_alertStandsAboveSheet(data) {
        if (data.sheetFirst)
            sheet.open()
        errorMessage = "Kein Platz"
        tryVerify(() => message.opened)
        if (!data.sheetFirst)
            sheet.open()
        tryVerify(() => sheet.opened)

        keyClick(Qt.Key_Escape)
        tryVerify(() => !message.visible)
        verify(sheet.opened)
        keyClick(Qt.Key_Escape)
        tryVerify(() => !sheet.visible)
    }

    function test_sheetStaysWhileSaving() {
        sheet.open()
        tryVerify(() => sheet.opened)
        field.forceActiveFocus()
        field.text = ""
        sheet.isSaving = true
        keyClick(Qt.Key_Escape)
        keyClick("a")
        keyClick(Qt.Key_Return)
        mouseClick(window.contentItem, 2, 2)
        wait(50)
        verify(sheet.opened)
        compare(field.text, "")
        compare(answers, [])

        // The typing goes on where it was.
        sheet.isSaving = false
        keyClick("b")
        compare(field.text, "b")
    }

    function test_escapeAsksBeforeChangesAreLost_data() {
        return [{ tag: "in a field", item: field }, { tag: "on a button", item: save }]
    }

    function test_escapeAsksBeforeChangesAreLost(data) {
        sheet.open()
        tryVerify(() => sheet.opened)
        sheet.isChanged = true
        data.item.forceActiveFocus()
        for (const confirms of [false, true]) {
            keyClick(Qt.Key_Escape)
            tryVerify(() => sheet.discardQuestion.opened)
            verify(sheet.opened)
            if (confirms) {
                keyClick(Qt.Key_Tab)
                keyClick(Qt.Key_Space)
            } else {
                keyClick(Qt.Key_Escape)
            }
            tryVerify(() => !sheet.discardQuestion.visible)
            tryCompare(sheet, "visible", !confirms)
        }
    }

    function test_returnSaves_data() {
        return [{ tag: "in a field", item: field }, { tag: "on a picker", item: picker }]
    }

    function test_returnSaves(data) {
        sheet.open()
        tryVerify(() => sheet.opened)
        data.item.forceActiveFocus()
        keyClick(Qt.Key_Return)
        compare(answers, ["saved"])
        save.enabled = false
        keyClick(Qt.Key_Return)
        compare(answers, ["saved"])
        save.enabled = true
    }

    function test_returnSavesInASheetJustOpened() {
        sheet.open()
        tryVerify(() => sheet.opened)
        cancel.forceActiveFocus()
        keyClick(Qt.Key_Return)
        tryVerify(() => !sheet.visible)
        sheet.open()
        tryVerify(() => sheet.opened)
        keyClick(Qt.Key_Return)
        compare(answers, ["saved"])
        keyClick(Qt.Key_Tab)
        verify(field.activeFocus)
    }

    function test_returnInAnOpenPickerChooses() {
        sheet.open()
        tryVerify(() => sheet.opened)
        picker.forceActiveFocus()
        keyClick(Qt.Key_Down)
        tryVerify(() => picker.popup.opened)
        keyClick(Qt.Key_Down)
        keyClick(Qt.Key_Return)
        tryVerify(() => !picker.popup.visible)
        compare(picker.currentIndex, 1)
        compare(answers, [])
    }

    // The keyboard must not end up behind the lower edge of a small window.
    function test_sheetScrollsToTheFocus() {
        sheet.open()
        tryVerify(() => sheet.opened)
        verify(last.mapToItem(null, 0, 0).y > window.height)
        last.forceActiveFocus(Qt.TabFocusReason)
        const bottom = last.mapToItem(null, 0, last.height).y
        verify(bottom <= save.mapToItem(null, 0, 0).y, bottom)
    }

    ApplicationWindow {
        id: window

        width: 600
        height: 300
        visible: true

        Alert {
            id: question
            shown: test.asksForDeletion
            title: "Löschen?"
            onDismissed: {
                test.answers.push("dismissed")
                test.asksForDeletion = false
            }

            AlertButton { text: "Löschen"; role: AlertButton.Destructive; onTriggered: test.answers.push("deleted") }
            AlertButton { text: "Abbrechen"; role: AlertButton.Cancel; onTriggered: test.answers.push("cancelled") }
        }
        Alert {
            id: message
            shown: test.errorMessage !== ""
            title: "Transfer"
            text: test.errorMessage
            onDismissed: test.errorMessage = ""
        }
        Alert {
            id: urgent
            title: "Beenden?"
            goesFirst: true
            onDismissed: shown = false
        }
        Sheet {
            id: sheet
            title: "Bearbeiten"
            buttons: [
                Button { id: cancel; text: "Abbrechen"; onClicked: sheet.reject() },
                Button { id: save; text: "Sichern"; highlighted: true; onClicked: test.answers.push("saved") }
            ]

            TextField { id: field }
            ComboBox { id: picker; model: ["SP", "LP2"] }
            Rectangle { Layout.preferredHeight: 500 }
            TextField { id: last }
        }
    }
}
