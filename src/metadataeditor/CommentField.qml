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

    // The area knows one kind of blank and of line end. What it makes of a text is no edit; only typing is.
    property string shown
    property string given
    property bool isChanging: false

    function show() {
        isChanging = true
        area.text = value
        shown = area.text
        given = value
        isChanging = false
    }
    function report() {
        isChanging = true
        edited(area.text === shown ? given : area.text)
        isChanging = false
    }

    onValueChanged: if (!isChanging) show()
    Component.onCompleted: show()

    spacing: 4
    Layout.fillWidth: true

    Label {
        text: root.label
        color: Theme.secondaryText
    }
    ScrollView {
        wheelEnabled: area.implicitHeight > height
        Layout.fillWidth: true
        Layout.preferredHeight: Math.max(54, Math.min(area.implicitHeight, root.maximumHeight))

        TextArea {
            id: area
            Accessible.name: root.label
            onTextChanged: if (!root.isChanging) root.report()
        }
    }
}
