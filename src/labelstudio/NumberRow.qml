import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// A number with its unit: NumberRow { label: …; value: …; unit: "mm"; onEdited: number => … }
RowLayout {
    id: root

    required property string label
    required property real value
    property string unit: "mm"
    signal edited(number: real)

    spacing: 6
    Layout.fillWidth: true

    Label {
        text: root.label
        font.pixelSize: Theme.callout
        Layout.minimumWidth: implicitWidth
        Layout.fillWidth: true
    }
    DecimalField {
        value: root.value
        onEdited: number => root.edited(number)
        Layout.preferredWidth: 82
        Accessible.name: root.label
    }
    Label {
        text: root.unit
        color: Theme.secondaryText
        font.pixelSize: Theme.callout
        Layout.preferredWidth: 28
    }
}
