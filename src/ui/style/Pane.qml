import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.Pane {
    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: implicitContentHeight + topPadding + bottomPadding
    padding: 12
    background: Rectangle {
        color: Theme.window
    }
}
