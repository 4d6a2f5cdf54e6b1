pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts

// What is known of something: FactList { facts: [{ label: qsTr("Jahr"), value: "1997" }, …] }
// A ColumnLayout would leave gaps once values that wrapped for a moment need one line only.
Column {
    id: root

    property var facts

    spacing: 8
    Layout.fillWidth: true

    // The rows stay when the facts change. Made anew, Qt sometimes left them on top of each other.
    Repeater {
        model: root.facts?.length ?? 0
        RowLayout {
            id: fact

            required property int index
            readonly property var shown: root.facts[index] ?? { label: "", value: "" }

            spacing: 14
            width: root.width

            Label {
                text: fact.shown.label
                color: Theme.secondaryText
                Layout.preferredWidth: 96
                Layout.alignment: Qt.AlignTop
            }
            Label {
                text: fact.shown.value
                wrapMode: Text.Wrap
                maximumLineCount: 2
                elide: Text.ElideRight
                Layout.fillWidth: true
            }
        }
    }
}
