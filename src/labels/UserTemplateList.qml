pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Labels
import Orvane.Ui

ColumnLayout {
    id: root

    required property MiniDiscTemplateEditor editor

    spacing: 10

    Label {
        text: qsTr("Eigene Vorlagen")
        font { pixelSize: Theme.headline; weight: Font.DemiBold }
        Layout.margins: Theme.large
        Layout.bottomMargin: 0
        Accessible.role: Accessible.Heading
    }

    ListView {
        id: list

        function showSelection() {
            forceLayout()
            currentIndex = root.editor.templates.row(root.editor.selectedTemplateID)
        }

        model: root.editor.templates
        leftMargin: Theme.small
        rightMargin: Theme.small
        clip: true
        activeFocusOnTab: true
        boundsBehavior: Flickable.StopAtBounds
        Layout.fillWidth: true
        Layout.fillHeight: true
        ScrollBar.vertical: ScrollBar { }
        Accessible.role: Accessible.List
        Accessible.name: qsTr("Eigene Vorlagen")
        Component.onCompleted: showSelection()
        // Not by the focus: whoever only passes by with the Tab key would lose what he typed.
        onCurrentItemChanged: {
            const row = currentItem as TemplateRow
            if (row)
                root.editor.selectedTemplateID = row.templateID
        }

        Connections {
            target: root.editor
            function onChanged() { list.showSelection() }
        }

        component TemplateRow: ListRow {
            id: row

            required property string templateID
            required property string name
            required property string manufacturer

            Accessible.name: name

            contentItem: ColumnLayout {
                spacing: 2

                Label {
                    text: row.name
                    elide: Text.ElideRight
                    Layout.fillWidth: true
                }
                Label {
                    text: row.manufacturer
                    color: Theme.secondaryText
                    font.pixelSize: Theme.caption
                    elide: Text.ElideRight
                    Layout.fillWidth: true
                }
            }
        }
        delegate: TemplateRow { }

        Label {
            visible: list.count === 0
            anchors { left: parent.left; right: parent.right; margins: Theme.small }
            text: qsTr("Noch keine. Was du rechts eingibst und speicherst, steht danach hier und im Label Studio.")
            color: Theme.secondaryText
            wrapMode: Text.Wrap
        }
    }

    RowLayout {
        Layout.margins: Theme.large
        Layout.topMargin: 0

        Button {
            text: qsTr("Neu")
            icon.source: Symbols.url("plus")
            onClicked: root.editor.newTemplate()
        }
        Item { Layout.fillWidth: true }
        DestructiveButton {
            text: qsTr("Löschen")
            icon.source: Symbols.url("trash")
            enabled: root.editor.selectedTemplateID !== ""
            onClicked: root.editor.deleteTemplate()
        }
    }
}
