import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// A text of several lines, in which Return begins a new one.
ColumnLayout {
    id: root

    required property string label
    required property string value
    property real maximumHeight: 90
    signal edited(text: string)

    spacing: 4
    Layout.fillWidth: true

    Label {
        text: root.label
        color: Theme.secondaryText
    }
    ScrollView {
        Layout.fillWidth: true
        Layout.preferredHeight: Math.max(54, Math.min(area.implicitHeight, root.maximumHeight))

        TextArea {
            id: area
            text: root.value
            Accessible.name: root.label
            onTextChanged: root.edited(text)
        }
    }
}
