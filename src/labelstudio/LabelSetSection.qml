import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.LabelStudio
import Orvane.Ui

// The set that is designed, and those that were saved.
PanelSection {
    id: section

    required property LabelStudioScreen screen

    title: qsTr("Label-Set")

    TextField {
        placeholderText: qsTr("Setname")
        text: section.screen.designer.setName
        onTextEdited: section.screen.designer.setName = text
        Layout.fillWidth: true
        Accessible.name: qsTr("Setname")
    }
    RowLayout {
        spacing: Theme.small

        PanelButton {
            text: qsTr("Speichern")
            enabled: section.screen.loadedSetID !== ""
            reason: qsTr("Bitte zuerst ein bestehendes Label-Set laden.")
            onClicked: section.screen.saveLabelSet()
        }
        PanelButton {
            text: qsTr("Als neu speichern")
            onClicked: section.screen.saveLabelSetAsNew()
        }
    }
    PanelButton {
        text: qsTr("Neues Set")
        onClicked: section.screen.newLabelSet()
    }
    SavedDesignList {
        visible: count > 0
        model: section.screen.labelSets
        openID: section.screen.loadedSetID
        deletionHelp: qsTr("Label-Set löschen")
        onChosen: designID => section.screen.openLabelSet(designID)
        onDeleted: designID => section.screen.deleteLabelSet(designID)
        Accessible.name: qsTr("Gespeicherte Label-Sets")
    }
}
