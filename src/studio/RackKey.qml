import QtQuick
import QtQuick.Controls
import QtQuick.Templates as T
import Orvane.Studio

// What all keys of the rack have in common.
T.AbstractButton {
    id: key

    property string helpText

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: implicitContentHeight + topPadding + bottomPadding
    Accessible.name: helpText || text
    Keys.onReturnPressed: clicked()
    Keys.onEnterPressed: clicked()

    ToolTip.text: helpText
    ToolTip.visible: hovered && helpText !== ""
    ToolTip.delay: 600

    Rectangle {
        visible: key.visualFocus
        anchors { fill: parent; margins: -2 }
        z: 1
        radius: 3
        color: "transparent"
        border { width: 1.5; color: RackColors.vfdAmber }
    }
}
