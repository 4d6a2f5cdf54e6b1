import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.GroupBox {
    id: control

    implicitWidth: Math.max(implicitContentWidth + leftPadding + rightPadding, implicitLabelWidth)
    implicitHeight: implicitContentHeight + topPadding + bottomPadding
    padding: 12
    topPadding: padding + (title === "" ? 0 : implicitLabelHeight + spacing)
    spacing: 6

    label: Label {
        width: control.width
        text: control.title
        font.weight: Font.DemiBold
        leftPadding: 12
        rightPadding: 12
        elide: Text.ElideRight
    }
    background: Rectangle {
        y: control.topPadding - control.padding
        width: control.width
        height: control.height - y
        radius: 10
        color: Theme.surface
        border.color: Theme.border
    }
}
