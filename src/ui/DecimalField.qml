import QtQuick
import QtQuick.Controls
import Orvane.Ui

// A decimal number in the user's notation.
//   DecimalField { value: profile.width; onEdited: number => store.setWidth(number); Accessible.name: qsTr("Breite") }
// What was typed is handed over on Return or when the field loses the focus. Then it shows `value` again, whatever
// the owner made of it. Escape takes the typing back.
TextField {
    id: root

    property real value: 0
    property int decimals: 2
    // Something typed is not handed over yet. Before `value` turns to another thing, or a window closes: commit().
    readonly property bool isBeingTyped: typing.isPending
    signal edited(number: real)

    function commit() {
        const number = Formats.typedDecimal(text)
        const isEdit = isBeingTyped && isFinite(number) && text !== Formats.decimal(value, decimals)
        showValue()
        if (isEdit)
            edited(number)
    }

    function showValue() {
        typing.isPending = false
        text = Qt.binding(() => Formats.decimal(value, decimals))
    }

    implicitWidth: 90
    horizontalAlignment: TextInput.AlignRight
    inputMethodHints: Qt.ImhFormattedNumbersOnly
    Component.onCompleted: showValue()
    onTextEdited: typing.isPending = true
    onAccepted: {
        commit()
        selectAll()
    }
    onActiveFocusChanged: {
        if (activeFocus && focusReason !== Qt.PopupFocusReason)
            selectAll()
        else if (!activeFocus && focusReason !== Qt.PopupFocusReason)
            commit()
    }
    // Else it would go to a window that the key closes.
    Keys.onShortcutOverride: event => event.accepted = isBeingTyped && event.key === Qt.Key_Escape
    Keys.onEscapePressed: event => {
        event.accepted = isBeingTyped
        if (isBeingTyped)
            showValue()
    }

    QtObject {
        id: typing
        property bool isPending: false
    }
}
