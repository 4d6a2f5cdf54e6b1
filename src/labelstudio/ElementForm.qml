import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.LabelStudio
import Orvane.Ui

// Everything that can be set of one element.
ScrollColumn {
    id: form

    required property LabelStudioScreen screen
    required property string elementID

    margin: 12
    rowSpacing: 18

    LabelElementProperties {
        id: element
        designer: form.screen.designer
        elementID: form.elementID
    }

    GeometrySection { element: element }
    TextSection {
        visible: element.kind === LabelElementProperties.Text
        element: element
    }
    SymbolSection {
        visible: element.kind === LabelElementProperties.Symbol
        element: element
    }
    AppearanceSection {
        visible: element.kind !== LabelElementProperties.Image
        element: element
    }
    PanelSection {
        title: qsTr("Ebene")

        RowLayout {
            spacing: 8
            Layout.fillWidth: true

            Button {
                text: qsTr("Nach hinten")
                onClicked: form.screen.tools.moveBackward()
                Layout.fillWidth: true
                Layout.preferredWidth: 1
            }
            Button {
                text: qsTr("Nach vorne")
                onClicked: form.screen.tools.moveForward()
                Layout.fillWidth: true
                Layout.preferredWidth: 1
            }
        }
        DestructiveButton {
            text: qsTr("Element löschen")
            onClicked: form.screen.tools.deleteElement()
            Layout.fillWidth: true
        }
    }
}
