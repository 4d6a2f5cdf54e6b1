import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.LabelStudio
import Orvane.Ui

// Saved designs of the label that is edited.
PanelSection {
    id: section

    required property LabelStudioScreen screen

    title: qsTr("Vorlagen")

    TextField {
        placeholderText: qsTr("Vorlagenname")
        text: section.screen.designer.templateName
        onTextEdited: section.screen.designer.templateName = text
        Layout.fillWidth: true
        Accessible.name: qsTr("Vorlagenname")
    }
    RowLayout {
        spacing: Theme.small

        PanelButton {
            text: qsTr("Speichern")
            enabled: section.screen.loadedTemplateID !== ""
            reason: qsTr("Bitte zuerst eine bestehende Vorlage laden.")
            onClicked: section.screen.saveTemplate()
        }
        PanelButton {
            text: qsTr("Als neu speichern")
            onClicked: section.screen.saveTemplateAsNew()
        }
    }
    Label {
        visible: list.count === 0
        text: qsTr("Für dieses Labelprofil sind noch keine Vorlagen gespeichert.")
        font.pixelSize: Theme.caption
        color: Theme.secondaryText
        wrapMode: Text.Wrap
        Layout.fillWidth: true
    }
    SavedDesignList {
        id: list
        visible: count > 0
        model: section.screen.templates
        openID: section.screen.loadedTemplateID
        deletionHelp: qsTr("Vorlage löschen")
        onChosen: designID => section.screen.openTemplate(designID)
        onDeleted: designID => section.screen.deleteTemplate(designID)
        Accessible.name: qsTr("Vorlagen")
    }
}
