import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Printing
import Orvane.Ui

// One label of the set, to be ticked.
Rectangle {
    id: tile

    required property var component
    required property bool isSelected
    signal toggled(bool isSelected)

    width: 180
    height: 200
    radius: 8
    color: Theme.raisedSurface

    Column {
        anchors { fill: parent; margins: 10 }
        spacing: 6

        RowLayout {
            width: parent.width
            spacing: Theme.small

            CheckBox {
                text: tile.component.title
                font.weight: Font.DemiBold
                enabled: !tile.component.isEmpty
                checked: tile.isSelected
                onToggled: tile.toggled(checked)
                Layout.fillWidth: true
            }
            Label {
                visible: tile.component.isEmpty
                text: qsTr("Leer")
                color: Theme.secondaryText
            }
        }
        LabelPaper {
            labels: tile.component.labels
            pointsPerMM: tile.component.pointsPerMM
        }
        NumberLabel {
            text: tile.component.sizeText
            font.pixelSize: Theme.caption
            color: Theme.secondaryText
        }
    }
}
