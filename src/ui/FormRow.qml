import QtQuick
import QtQuick.Controls
import QtQuick.Layouts

// A label with its control at the right: FormRow { label: qsTr("Sprache"); ComboBox { … } }
// A note explains the label in small print.
// Without a label the control has the whole row.
Item {
    id: root

    property string label
    property string note
    default property alias controls: row.data

    implicitWidth: row.implicitWidth + 2 * Theme.medium
    implicitHeight: Math.max(44, row.implicitHeight + 2 * 7)
    Layout.fillWidth: true

    // The control has no text of its own that assistive technology could read out.
    Component.onCompleted: {
        const control = row.children[1]
        if (control && root.label !== "" && !control.Accessible.name)
            control.Accessible.name = Qt.binding(() => root.label)
    }

    Rectangle {
        visible: root.y > 0
        anchors { left: parent.left; right: parent.right; leftMargin: Theme.medium }
        height: 1
        color: Theme.border
    }
    RowLayout {
        id: row
        anchors { fill: parent; leftMargin: Theme.medium; rightMargin: Theme.medium }
        spacing: Theme.medium

        ColumnLayout {
            visible: root.label !== ""
            spacing: 2
            Layout.fillWidth: true

            Label {
                text: root.label
                wrapMode: Text.Wrap
                Layout.fillWidth: true
            }
            Label {
                visible: text !== ""
                text: root.note
                color: Theme.secondaryText
                font.pixelSize: Theme.caption
                wrapMode: Text.Wrap
                Layout.fillWidth: true
            }
        }
    }
}
