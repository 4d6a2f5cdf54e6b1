pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Labels
import Orvane.Ui

// The user's own media, and the user's own sizes for those that Orvane knows.
SplitView {
    id: view

    required property MiniDiscTemplateStore store

    readonly property MiniDiscTemplateEditor editor: MiniDiscTemplateEditor {
        store: view.store
    }

    implicitWidth: 720
    implicitHeight: 620

    UserTemplateList {
        editor: view.editor
        SplitView.minimumWidth: 210
        SplitView.preferredWidth: 230
    }

    ColumnLayout {
        spacing: 0
        SplitView.minimumWidth: 430
        SplitView.fillWidth: true

        ScrollColumn {
            margin: Theme.large
            rowSpacing: Theme.large
            Layout.fillWidth: true
            Layout.fillHeight: true

            StandardTemplateBox {
                editor: view.editor
                Layout.fillWidth: true
            }

            GroupBox {
                title: view.editor.isEditingStandard ? qsTr("Standardvorlage bearbeiten") : qsTr("Eigene MiniDisc-Vorlage")
                Layout.fillWidth: true

                GridLayout {
                    anchors.fill: parent
                    columns: 2
                    columnSpacing: 12
                    rowSpacing: 10

                    Label { text: qsTr("Hersteller") }
                    TextField {
                        text: view.editor.manufacturer
                        placeholderText: qsTr("Hersteller")
                        enabled: !view.editor.isEditingStandard
                        onTextEdited: view.editor.manufacturer = text
                        Layout.fillWidth: true
                        Accessible.name: qsTr("Hersteller")
                    }
                    Label { text: qsTr("Name") }
                    TextField {
                        text: view.editor.name
                        placeholderText: qsTr("Name")
                        enabled: !view.editor.isEditingStandard
                        onTextEdited: view.editor.name = text
                        Layout.fillWidth: true
                        Accessible.name: qsTr("Name")
                    }
                }
            }

            // Not a layout, which would read rows that are gone.
            Column {
                id: labels
                spacing: Theme.large
                Layout.fillWidth: true

                Repeater {
                    model: view.editor.labels

                    LabelProfileBox {
                        editor: view.editor
                        width: labels.width
                    }
                }
            }
        }
        Divider { }
        RowLayout {
            spacing: Theme.medium
            Layout.margins: Theme.large
            Layout.topMargin: Theme.medium
            Layout.bottomMargin: Theme.medium

            Label {
                text: view.store.lastError
                color: Theme.error
                font.pixelSize: Theme.caption
                wrapMode: Text.Wrap
                Layout.fillWidth: true
            }
            Button {
                text: qsTr("Speichern")
                highlighted: true
                enabled: view.editor.canSave
                onClicked: view.editor.saveTemplate()
            }
        }
    }
}
