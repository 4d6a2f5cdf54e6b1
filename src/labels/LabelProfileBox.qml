import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Labels
import Orvane.Ui

// The size of one label.
GroupBox {
    id: root

    required property MiniDiscTemplateEditor editor
    required property string profileID
    required title
    required property real widthMM
    required property real heightMM
    required property real cornerRadiusMM
    required property int orientation

    GridLayout {
        columns: 3
        columnSpacing: 10
        rowSpacing: 8

        Label { text: qsTr("Breite") }
        DecimalField {
            value: root.widthMM
            placeholderText: qsTr("Maß")
            onEdited: number => root.editor.setWidth(root.profileID, number)
            Accessible.name: qsTr("Breite")
        }
        Label { text: "mm"; color: Theme.secondaryText }

        Label { text: qsTr("Höhe") }
        DecimalField {
            value: root.heightMM
            placeholderText: qsTr("Maß")
            onEdited: number => root.editor.setHeight(root.profileID, number)
            Accessible.name: qsTr("Höhe")
        }
        Label { text: "mm"; color: Theme.secondaryText }

        Label { text: qsTr("Eckenradius") }
        DecimalField {
            value: root.cornerRadiusMM
            placeholderText: qsTr("Maß")
            onEdited: number => root.editor.setCornerRadius(root.profileID, number)
            Accessible.name: qsTr("Eckenradius")
        }
        Label { text: "mm"; color: Theme.secondaryText }

        Label { text: qsTr("Inhaltsausrichtung") }
        ComboBox {
            model: root.editor.orientationTitles
            currentIndex: root.orientation
            onActivated: index => root.editor.setOrientation(root.profileID, index)
            Layout.columnSpan: 2
            Accessible.name: qsTr("Inhaltsausrichtung")
        }
    }
}
