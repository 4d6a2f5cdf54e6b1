import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// A value of the album beside the same value of the chosen release.
FieldRow {
    id: root

    required property string value
    // The release's; null when there is none.
    property var found: null
    property bool canApply: true
    signal edited(text: string)
    signal applied()

    hasNotes: !isNarrow || found !== null

    TextField {
        text: root.value
        placeholderText: root.label
        onTextEdited: root.edited(text)
        Layout.fillWidth: true
        Layout.preferredWidth: 150
    }
    notes: [
        Symbol {
            name: root.found === null ? "minus" : "arrow.left"
            size: 14
            color: Theme.tertiaryText
        },
        Label {
            text: root.found || "—"
            color: root.found !== null && root.found.normalize() === root.value.normalize() ? Theme.secondaryText : Theme.text
            wrapMode: Text.Wrap
            maximumLineCount: 2
            elide: Text.ElideRight
            verticalAlignment: Text.AlignVCenter
            Layout.fillWidth: true
            Layout.preferredWidth: 100
        },
        // Keeps its room, so that the columns stand below one another.
        Item {
            implicitWidth: button.implicitWidth
            implicitHeight: button.implicitHeight

            ApplyButton {
                id: button
                visible: root.canApply
                enabled: root.found !== null
                Accessible.name: text + ": " + root.label
                onClicked: root.applied()
            }
        }
    ]
}
