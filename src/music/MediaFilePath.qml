import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// Where something lies, to select and copy.
ColumnLayout {
    id: root

    property string title
    property string path

    spacing: 8
    Layout.fillWidth: true

    Label {
        text: root.title
        font { pixelSize: Theme.headline; weight: Font.DemiBold }
        Accessible.role: Accessible.Heading
    }
    SelectableLabel {
        text: root.path
        wrapMode: TextEdit.WrapAnywhere
        font { family: "monospace"; pixelSize: Theme.caption }
        color: Theme.secondaryText
        Layout.fillWidth: true
    }
}
