import QtQuick
import QtQuick.Controls
import QtQuick.Layouts

// One line that says how things stand: StatusLine { text: store.statusText; kind: "warning" }
RowLayout {
    id: root

    property string text
    property string kind: "info" // "success", "warning", "error"
    property bool busy: false

    readonly property color tint: Theme.tint(kind)

    spacing: Theme.small

    BusyIndicator {
        visible: root.busy
        Layout.preferredWidth: 16
        Layout.preferredHeight: 16
        padding: 0
    }
    Symbol {
        visible: !root.busy
        name: ({ success: "checkmark.circle.fill", warning: "exclamationmark.triangle.fill",
                 error: "xmark.octagon.fill" })[root.kind] ?? "info.circle"
        size: 14
        color: root.tint
        // Beside the first line.
        Layout.alignment: Qt.AlignTop
        Layout.topMargin: 1
    }
    Label {
        text: root.text
        color: root.tint
        font.pixelSize: Theme.callout
        wrapMode: Text.Wrap
        Layout.fillWidth: true
    }
}
