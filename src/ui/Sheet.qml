import QtQuick
import QtQuick.Controls
import QtQuick.Layouts

// A modal dialog on the window, for editing. Its content scrolls where the window is small.
//   Sheet {
//       id: sheet
//       shown: store.isEditing            or open() and close()
//       canClose: !store.isSearching      while false, Escape does nothing
//       isSaving: store.isSaving          while true, nothing in it can be changed, and it stays open
//       isChanged: store.isChanged        while true, Escape asks first
//       title: qsTr("MiniDisc bearbeiten")
//       onRejected: store.cancelEditing() after Escape and reject()
//       buttons: [
//           Button { text: qsTr("Abbrechen"); onClicked: sheet.reject() },
//           Button { text: qsTr("Sichern"); highlighted: true; onClicked: store.save() }   Return as well
//       ]
//       RowLayout { … } TextArea { … }    rows below one another; Layout.fillWidth as in a ColumnLayout
//   }
Dialog {
    id: root

    property bool shown: false
    property real maximumWidth: 560
    property bool canClose: true
    property bool isSaving: false
    property bool isChanged: false
    property alias buttons: buttonRow.data
    // The wheel is needed to see all of it.
    readonly property bool isCut: scroller.contentHeight > scroller.height + 1
    default property alias body: scroller.rows

    readonly property Item buttonBar: Item {
        implicitWidth: buttonRow.implicitWidth + 40
        implicitHeight: buttonRow.children.length > 0 ? buttonRow.implicitHeight + 32 : 0

        // Where content disappears below the buttons.
        Rectangle {
            visible: root.isCut
            width: parent.width
            height: 1
            color: Theme.border
        }
        RowLayout {
            id: buttonRow
            enabled: !root.isSaving
            Keys.onEscapePressed: event => root.askToDiscard(event)
            anchors { right: parent.right; rightMargin: 20; top: parent.top; topMargin: 12 }
            spacing: 8
        }
    }

    readonly property DiscardQuestion discardQuestion: DiscardQuestion {
        parent: root.parent
        onDiscarded: root.reject()
    }

    function askToDiscard(event) {
        event.accepted = isChanged && canClose
        if (event.accepted)
            discardQuestion.shown = true
    }

    function pressDefaultButton() {
        const button = Array.from(buttonRow.children).find(child => child.highlighted)
        if (button?.enabled)
            button.clicked()
    }

    onShownChanged: shown ? open() : close()
    // Its keys work at once, and not on what was used last before it closed.
    onAboutToShow: {
        scroller.contentItem.focus = true
        scroller.focus = true
    }

    parent: Overlay.overlay
    anchors.centerIn: parent
    modal: true
    focus: true
    width: Math.min(maximumWidth, (parent?.width ?? maximumWidth) - 2 * Theme.page)
    height: Math.min(implicitHeight, (parent?.height ?? implicitHeight) - 2 * Theme.page)
    closePolicy: canClose && !isSaving && !isChanged ? Popup.CloseOnEscape : Popup.NoAutoClose
    bottomPadding: 8
    footer: buttonBar

    // The margin leaves room for focus frames and the scroll bar.
    ScrollColumn {
        id: scroller
        anchors { fill: parent; margins: -margin; bottomMargin: -root.bottomPadding }
        implicitHeight: contentHeight - margin - root.bottomPadding
        margin: 14
        maximumWidth: Infinity
        rowSpacing: Theme.large
        clip: true
        enabled: !root.isSaving
        Keys.onReturnPressed: root.pressDefaultButton()
        Keys.onEnterPressed: root.pressDefaultButton()
        Keys.onEscapePressed: event => root.askToDiscard(event)

        // Qt's picker keeps the key to itself, also while its list is closed.
        Shortcut {
            enabled: (scroller.Window.activeFocusItem as ComboBox)?.popup.visible === false
            sequences: ["Return", "Enter"]
            onActivated: root.pressDefaultButton()
        }
    }
}
