import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.Frame {
    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: implicitContentHeight + topPadding + bottomPadding
    padding: 12
    background: Rectangle {
        radius: 10
        color: Theme.surface
        border.color: Theme.border
    }
}
