import QtQuick
import QtQuick.Controls.impl
import QtQuick.Layouts
import QtQuick.Templates as T

// A button's icon and text, arranged as its `display` says.
Item {
    id: root

    required property T.AbstractButton button
    property string text: button.text
    property color color: button.palette.buttonText
    property bool isCentered: true

    readonly property bool isUnderIcon: button.display === T.AbstractButton.TextUnderIcon

    implicitWidth: grid.implicitWidth
    implicitHeight: grid.implicitHeight

    GridLayout {
        id: grid
        x: root.isCentered ? (root.width - width) / 2 : 0
        y: (root.height - height) / 2
        width: Math.min(implicitWidth, root.width)
        flow: root.isUnderIcon ? GridLayout.TopToBottom : GridLayout.LeftToRight
        rows: root.isUnderIcon ? 2 : 1
        columns: root.isUnderIcon ? 1 : 2
        rowSpacing: 4
        columnSpacing: root.button.spacing

        IconImage {
            visible: String(root.button.icon.source) !== "" && root.button.display !== T.AbstractButton.TextOnly
            source: root.button.icon.source
            sourceSize { width: root.button.icon.width; height: root.button.icon.height }
            color: root.button.icon.color
            Layout.alignment: Qt.AlignCenter
        }
        MnemonicLabel {
            visible: root.text !== "" && root.button.display !== T.AbstractButton.IconOnly
            text: root.text
            textFormat: Text.PlainText
            font: root.button.font
            color: root.color
            elide: Text.ElideRight
            horizontalAlignment: root.isCentered ? Text.AlignHCenter : Text.AlignLeft
            Layout.fillWidth: true
        }
    }
}
