pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts

// What is known of something: FactList { facts: [{ label: qsTr("Jahr"), value: "1997" }, …] }
ColumnLayout {
    id: root

    property var facts

    spacing: 8
    Layout.fillWidth: true

    Repeater {
        model: root.facts
        RowLayout {
            id: fact

            required property var modelData

            spacing: 14
            Layout.fillWidth: true

            Label {
                text: fact.modelData.label
                color: Theme.secondaryText
                Layout.preferredWidth: 96
                Layout.alignment: Qt.AlignTop
            }
            Label {
                text: fact.modelData.value
                wrapMode: Text.Wrap
                maximumLineCount: 2
                elide: Text.ElideRight
                Layout.fillWidth: true
            }
        }
    }
}
