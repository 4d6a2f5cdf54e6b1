import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// A labelled picker: PanelPicker { label: …; model: …; currentIndex: …; onPicked: index => … }
// Where the panel is narrow, its label goes above, so that the choice can be read.
GridLayout {
    id: root

    property string label
    property real labelWidth: 66
    property alias model: box.model
    property int currentIndex: -1
    signal picked(int index)

    columns: width < 225 ? 1 : 2
    columnSpacing: 8
    rowSpacing: 2
    Layout.fillWidth: true

    Label {
        text: root.label
        font.pixelSize: Theme.callout
        Layout.preferredWidth: root.labelWidth
    }
    ComboBox {
        id: box
        currentIndex: root.currentIndex
        font.pixelSize: Theme.caption
        leftPadding: 8
        rightPadding: 26
        implicitContentWidthPolicy: ComboBox.WidestText
        // The owner may choose another one, or keep the one before.
        onActivated: index => {
            root.picked(index)
            currentIndex = Qt.binding(() => root.currentIndex)
        }
        Layout.fillWidth: true
        Layout.minimumWidth: 100
        Accessible.name: root.label
    }
}
