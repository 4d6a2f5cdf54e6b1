import QtQuick
import QtQuick.Controls
import Orvane.About
import Orvane.Ui

Capsule {
    text: AboutProgram.versionText
    HoverHandler { id: pointer }
    ToolTip.text: text
    ToolTip.visible: pointer.hovered
    ToolTip.delay: 600
}
