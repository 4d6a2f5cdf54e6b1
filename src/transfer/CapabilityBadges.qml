pragma ComponentBehavior: Bound
import QtQuick
import Orvane.Ui

// Which modes the recorder can record.
Row {
    id: root

    required property var capabilities

    spacing: 5

    Repeater {
        model: root.capabilities

        Capsule {
            required property var modelData

            text: modelData.text
            tint: ({ supported: Theme.success, unsupported: Theme.secondaryText })[modelData.answer] ?? Theme.warning
        }
    }
}
