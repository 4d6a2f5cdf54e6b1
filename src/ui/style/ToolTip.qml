import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.ToolTip {
    id: control

    x: parent ? (parent.width - width) / 2 : 0
    y: parent ? parent.height + 6 : 0
    implicitWidth: Math.min(320, implicitContentWidth + leftPadding + rightPadding)
    implicitHeight: implicitContentHeight + topPadding + bottomPadding
    horizontalPadding: 9
    verticalPadding: 5
    margins: 6
    closePolicy: T.Popup.CloseOnEscape | T.Popup.CloseOnPressOutsideParent | T.Popup.CloseOnReleaseOutsideParent

    contentItem: Label {
        text: control.text
        font.pixelSize: Theme.caption
        wrapMode: Text.Wrap
    }
    background: PopupFrame {
        radius: 6
    }
}
