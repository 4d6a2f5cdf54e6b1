import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Labels
import Orvane.Ui

// Chooses a medium of the built-in catalogue, to change its labels or to begin a medium of one's own with it.
GroupBox {
    id: root

    required property MiniDiscTemplateEditor editor

    title: qsTr("Werkseitige Vorlagen")

    ColumnLayout {
        anchors.fill: parent
        spacing: Theme.small

        RowLayout {
            spacing: Theme.small

            ComboBox {
                model: root.editor.standardTitles
                currentIndex: root.editor.selectedStandard
                onActivated: index => root.editor.selectedStandard = index
                Layout.fillWidth: true
                Accessible.name: qsTr("Vorlage")
            }
            Button {
                text: qsTr("Bearbeiten")
                onClicked: root.editor.editStandard()
            }
            Button {
                text: qsTr("Duplizieren")
                onClicked: root.editor.duplicateStandard()
            }
        }
        RowLayout {
            visible: root.editor.isEditingStandard
            spacing: Theme.small

            Label {
                text: root.editor.hasOverride ? qsTr("Benutzer-Override aktiv") : qsTr("Werkseinstellungen aktiv")
                color: Theme.secondaryText
                font.pixelSize: Theme.caption
                Layout.fillWidth: true
            }
            Button {
                text: qsTr("Auf Werkseinstellungen zurücksetzen")
                enabled: root.editor.hasOverride
                onClicked: root.editor.resetStandard()
            }
        }
    }
}
