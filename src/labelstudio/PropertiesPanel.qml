pragma ComponentBehavior: Bound
import QtQuick
import Orvane.LabelStudio
import Orvane.Ui

// The selected element.
FocusScope {
    id: panel

    required property LabelStudioScreen screen
    readonly property string selectedID: screen.tools.selectedID

    onSelectedIDChanged: showSelection()
    Component.onCompleted: showSelection()

    // Each element has a form of its own, so that what is still being typed stays with the element before.
    function showSelection() {
        if (activeFocus)
            rest.forceActiveFocus()
        forms.model = selectedID === "" ? [] : [selectedID]
    }

    Rectangle {
        id: rest
        anchors.fill: parent
        color: Theme.sidebar
    }
    Repeater {
        id: forms

        ElementForm {
            required property string modelData

            anchors.fill: parent
            screen: panel.screen
            elementID: modelData
        }
    }
    EmptyState {
        anchors.centerIn: parent
        width: Math.min(implicitWidth, parent.width)
        visible: forms.count === 0
        symbol: "cursorarrow.click"
        title: qsTr("Kein Element ausgewählt")
        text: qsTr("Wähle ein Element oder füge links ein neues hinzu.")
    }
}
