import QtQuick
import QtQuick.Layouts

// A line between the parts of a page or pane.
Rectangle {
    implicitHeight: 1
    color: Theme.border
    Layout.fillWidth: true
}
