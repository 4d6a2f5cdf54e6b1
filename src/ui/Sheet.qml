import QtQuick
import QtQuick.Controls

// A modal dialog on the window, for editing. Its content scrolls where the window is small.
//   Sheet {
//       shown: store.isEditing            or open() and close()
//       canClose: !store.isSaving         while false, Escape does nothing
//       title: qsTr("MiniDisc bearbeiten")
//       onRejected: store.cancelEditing()
//       ColumnLayout { … }                one item, as wide as the sheet
//       footer: DialogButtonBox { … }
//   }
Dialog {
    id: root

    property bool shown: false
    property bool canClose: true
    default property alias body: scroller.contentData

    onShownChanged: shown ? open() : close()

    parent: Overlay.overlay
    anchors.centerIn: parent
    modal: true
    focus: true
    width: Math.min(560, (parent?.width ?? 560) - 2 * Theme.page)
    height: Math.min(implicitHeight, (parent?.height ?? implicitHeight) - 2 * Theme.page)
    closePolicy: canClose ? Popup.CloseOnEscape : Popup.NoAutoClose

    ScrollView {
        id: scroller
        anchors.fill: parent
        contentWidth: availableWidth
        clip: true
    }
}
