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
Dialog {
    id: root

    property bool shown: false
    property string text
    default property list<AlertButton> buttons
    signal dismissed()

    readonly property AlertButton okButton: AlertButton { text: qsTr("OK"); role: AlertButton.Cancel }
    readonly property var choices: buttons.length > 0 ? Array.from(buttons) : [okButton]

    function choose(button) {
        AlertQueue.remove(root)
        close()
        button.triggered()
        dismissed()
    }

    function ask() {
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
    width: Math.min(400, (parent?.width ?? 400) - 2 * Theme.page)
    closePolicy: Popup.NoAutoClose

    contentItem: Label {
        text: root.text
        wrapMode: Text.Wrap
        color: Theme.secondaryText
        Keys.onEscapePressed: {
            const cancel = root.choices.find(button => button.role === AlertButton.Cancel)
            if (cancel)
                root.choose(cancel)
        }
    }
    footer: RowLayout {
        Repeater {
            model: root.choices
            Button {
                required property AlertButton modelData
                text: modelData.text
                palette.buttonText: modelData.role === AlertButton.Destructive ? Theme.error : Theme.text
                Layout.fillWidth: true
                onClicked: root.choose(modelData)
            }
        }
    }
}
