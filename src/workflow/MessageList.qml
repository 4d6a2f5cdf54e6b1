pragma ComponentBehavior: Bound
import QtQuick
import Orvane.Ui

// Messages of one kind, each on its own line. Not a layout, which would read rows that are gone.
Column {
    id: root

    required property var messages
    required property string kind

    visible: messages.length > 0
    spacing: Theme.small

    Repeater {
        model: root.messages
        StatusLine {
            required property string modelData
            text: modelData
            kind: root.kind
            width: root.width
        }
    }
}
