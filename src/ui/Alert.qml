pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts

// A message or question, above everything else in its window; several wait for one another.
//   Alert {
//       shown: store.asksForDeletion
//       title: qsTr("MiniDisc löschen?")
//       text: store.deletionText
//       AlertButton { text: qsTr("Löschen"); role: AlertButton.Destructive; onTriggered: store.deleteDisc() }
//       AlertButton { text: qsTr("Abbrechen"); role: AlertButton.Cancel }
//       onDismissed: store.asksForDeletion = false
//   }
// `shown` is only read. After any button, and its own handler, `dismissed` lets the store end the condition. A new
// text, or the condition coming true again, asks anew. Without buttons there is one, "OK".
// One that nobody asked for has `waitsForUser`: it must not take the keys of somebody who is typing. One with
// `goesFirst` takes the place of any other, which returns afterwards.
Dialog {
    id: root

    property bool shown: false
    property string text
    property bool waitsForUser: false
    property bool goesFirst: false
    default property list<AlertButton> buttons
    signal dismissed()

    readonly property AlertButton okButton: AlertButton { text: qsTr("OK") }
    // Escape's button stands first, wherever it is declared.
    readonly property var choices: buttons.length === 0 ? [okButton]
        : Array.from(buttons).sort((a, b) => (b.role === AlertButton.Cancel) - (a.role === AlertButton.Cancel))

    function choose(button) {
        AlertQueue.remove(root)
        close()
        button.triggered()
        dismissed()
    }

    readonly property Item focusedItem: parent?.Window.window?.activeFocusItem ?? null
    readonly property bool isHeldBack: waitsForUser && !visible
        && ((parent?.visible ?? false) || focusedItem instanceof TextInput || focusedItem instanceof TextEdit)
    onIsHeldBackChanged: if (shown && !isHeldBack && !visible) ask()

    function ask() {
        if (shown && isHeldBack)
            return
        if (shown) {
            AlertQueue.add(root)
        } else {
            AlertQueue.remove(root)
            close()
        }
    }

    onShownChanged: ask()
    onTextChanged: if (shown && !visible) ask()
    Component.onDestruction: AlertQueue.remove(root)

    parent: Overlay.overlay
    anchors.centerIn: parent
    z: 1000
    modal: true
    focus: true
    width: Math.min(Math.max(420, buttonRow.implicitWidth + 2 * padding), (parent?.width ?? 420) - 2 * Theme.page)
    closePolicy: Popup.NoAutoClose
    onOpened: buttonRow.focusDefault()
    // A sheet that opens meanwhile must not take the keyboard away.
    onActiveFocusChanged: {
        if (opened && !activeFocus)
            buttonRow.focusDefault()
    }

    ColumnLayout {
        anchors.fill: parent
        spacing: Theme.page
        Keys.onEscapePressed: {
            const button = root.choices.find(choice => choice.role === AlertButton.Cancel)
            if (button || root.choices.length === 1)
                root.choose(button ?? root.choices[0])
        }

        Label {
            text: root.text
            visible: text !== ""
            wrapMode: Text.Wrap
            color: Theme.secondaryText
            Layout.fillWidth: true
        }
        RowLayout {
            id: buttonRow

            // What cannot be undone is never the default.
            function focusDefault() {
                const harmless = choiceButtons.model.findIndex(choice => choice.role === AlertButton.Normal)
                const button = choiceButtons.itemAt(Math.max(0, harmless)) as Button
                button.forceActiveFocus(Qt.TabFocusReason)
                // Had it the focus when the alert closed, opening gives it back without a frame.
                button.focusReason = Qt.TabFocusReason
            }

            spacing: 8
            Layout.alignment: Qt.AlignRight

            Repeater {
                id: choiceButtons

                model: root.choices
                Button {
                    required property AlertButton modelData
                    // Gone before its button when the window closes.
                    readonly property int role: modelData?.role ?? AlertButton.Cancel

                    text: modelData?.text ?? ""
                    palette.buttonText: role === AlertButton.Destructive ? Theme.error : Theme.text
                    highlighted: role === AlertButton.Normal
                    onClicked: root.choose(modelData)
                }
            }
        }
    }
}
