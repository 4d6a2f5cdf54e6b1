import QtQuick
import QtQuick.Controls
import QtQuick.Layouts

// A modal dialog on the window, for editing. Its content scrolls where the window is small.
//   Sheet {
//       id: sheet
//       shown: store.isEditing            or open() and close()
//       canClose: !store.isSaving         while false, Escape does nothing
//       title: qsTr("MiniDisc bearbeiten")
//       onRejected: store.cancelEditing() after Escape and reject()
//       buttons: [
//           Button { text: qsTr("Abbrechen"); onClicked: sheet.reject() },
//           Button { text: qsTr("Sichern"); highlighted: true; onClicked: store.save() }   Return as well
//       ]
//       ColumnLayout { … }                one item, as wide as the sheet
//   }
Dialog {
    id: root

    property bool shown: false
    property bool canClose: true
    property alias buttons: buttonRow.data
    default property alias body: scroller.contentData

    readonly property Item buttonBar: Item {
        implicitWidth: buttonRow.implicitWidth + 40
        implicitHeight: buttonRow.children.length > 0 ? buttonRow.implicitHeight + 20 : 0

        RowLayout {
            id: buttonRow
            anchors { right: parent.right; rightMargin: 20 }
            spacing: 8
        }
    }

    function pressDefaultButton() {
        for (const child of buttonRow.children) {
            const button = child as Button
            if (button?.highlighted && button.enabled)
                button.clicked()
        }
    }

    onShownChanged: shown ? open() : close()

    parent: Overlay.overlay
    anchors.centerIn: parent
    modal: true
    focus: true
    width: Math.min(560, (parent?.width ?? 560) - 2 * Theme.page)
    height: Math.min(implicitHeight, (parent?.height ?? implicitHeight) - 2 * Theme.page)
    closePolicy: canClose ? Popup.CloseOnEscape : Popup.NoAutoClose
    footer: buttonBar

    ScrollView {
        id: scroller
        anchors.fill: parent
        contentWidth: availableWidth
        clip: true
        Keys.onReturnPressed: root.pressDefaultButton()
        Keys.onEnterPressed: root.pressDefaultButton()
    }
}
