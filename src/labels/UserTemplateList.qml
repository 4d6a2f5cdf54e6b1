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
        leftMargin: 8
        rightMargin: 8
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
            const row = currentItem as UserTemplateRow
            if (row)
                root.editor.selectedTemplateID = row.templateID
        }

        Connections {
            target: root.editor
            function onChanged() { list.showSelection() }
        }

        delegate: UserTemplateRow { }

        Label {
            visible: list.count === 0
            x: Theme.large
            width: list.width - 2 * Theme.large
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
