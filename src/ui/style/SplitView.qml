pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.SplitView {
    id: control

    handle: Rectangle {
        implicitWidth: control.orientation === Qt.Horizontal ? 1 : control.width
        implicitHeight: control.orientation === Qt.Horizontal ? control.height : 1
        color: T.SplitHandle.pressed || T.SplitHandle.hovered ? Theme.accent : Theme.border
        // Easier to catch than to see.
        containmentMask: Item {
            x: control.orientation === Qt.Horizontal ? -4 : 0
            y: control.orientation === Qt.Horizontal ? 0 : -4
            width: control.orientation === Qt.Horizontal ? 9 : control.width
            height: control.orientation === Qt.Horizontal ? control.height : 9
        }
    }
}
