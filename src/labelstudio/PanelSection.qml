import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// A titled group of a panel: PanelSection { title: …; Button { … } Label { … } }
ColumnLayout {
    id: root

    property string title
    default property alias rows: column.data

    spacing: Theme.small
    Layout.fillWidth: true

    Label {
        text: root.title
        font.weight: Font.DemiBold
        font.pixelSize: Theme.callout
        Layout.fillWidth: true
        Accessible.role: Accessible.Heading
    }
    Rectangle {
        color: Theme.surface
        border.color: Theme.border
        radius: 8
        implicitHeight: column.implicitHeight + 16
        Layout.fillWidth: true

        ColumnLayout {
            id: column
            anchors { fill: parent; margins: 8 }
            spacing: 8
        }
    }
}
