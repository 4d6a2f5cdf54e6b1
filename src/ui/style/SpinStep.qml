import QtQuick
import QtQuick.Controls.impl
import Orvane.Theme

// One of the two small arrows of a spin box.
Rectangle {
    id: root

    required property string symbol
    property bool isPressed: false
    property bool isHovered: false

    implicitWidth: 22
    implicitHeight: 14
    radius: 4
    color: isPressed ? Theme.border : isHovered ? Theme.raisedSurface : "transparent"
    opacity: enabled ? 1 : 0.4

    IconImage {
        anchors.centerIn: parent
        source: Symbols.url(root.symbol)
        sourceSize { width: 10; height: 10 }
        color: Theme.secondaryText
    }
}
