import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.MenuSeparator {
    implicitWidth: 100
    implicitHeight: 11
    horizontalPadding: 10
    verticalPadding: 5
    contentItem: Rectangle {
        color: Theme.border
    }
}
