import QtQuick
import QtQuick.Controls
import QtQuick.Layouts

// A titled group of a form: FormSection { title: …; FormRow { … } FormRow { … } }
ColumnLayout {
    id: root

    property string title
    property string footer
    default property alias rows: rowColumn.data

    spacing: Theme.small
    Layout.fillWidth: true

    Label {
        visible: text !== ""
        text: root.title
        font.weight: Font.DemiBold
        Layout.leftMargin: Theme.medium
        Layout.fillWidth: true
        Accessible.role: Accessible.Heading
    }
    Rectangle {
        color: Theme.surface
        border.color: Theme.border
        radius: 10
        implicitWidth: rowColumn.implicitWidth
        implicitHeight: rowColumn.implicitHeight
        Layout.fillWidth: true

        ColumnLayout {
            id: rowColumn
            anchors.fill: parent
            spacing: 0
        }
    }
    Label {
        visible: text !== ""
        text: root.footer
        color: Theme.secondaryText
        font.pixelSize: Theme.caption
        wrapMode: Text.Wrap
        Layout.leftMargin: Theme.medium
        Layout.rightMargin: Theme.medium
        Layout.fillWidth: true
    }
}
