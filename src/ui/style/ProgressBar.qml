import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.ProgressBar {
    id: control

    implicitWidth: 160
    implicitHeight: 6

    background: Rectangle {
        radius: height / 2
        color: Theme.border
    }
    contentItem: ProgressFill {
        position: control.position
        isEndless: control.indeterminate
    }
}
