import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// One line of text with its label above: the panel is narrow.
ColumnLayout {
    id: root

    required property string label
    required property string text
    property string help
    signal edited(string text)

    spacing: 2
    Layout.fillWidth: true
    // As wide as another one beside it.
    Layout.preferredWidth: 1

    Label {
        text: root.label
        font.pixelSize: Theme.caption
        color: Theme.secondaryText
    }
    TextField {
        text: root.text
        onTextEdited: root.edited(text)
        Layout.fillWidth: true
        Accessible.name: root.label
        ToolTip.visible: hovered && root.help !== ""
        ToolTip.text: root.help
    }
}
