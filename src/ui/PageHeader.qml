import QtQuick
import QtQuick.Controls
import QtQuick.Layouts

// The top of a screen. What stands inside it appears at the right: PageHeader { title: …; Button { … } }
Item {
    id: root

    property string title
    property string subtitle
    default property alias actions: actionRow.data

    implicitWidth: row.implicitWidth + 2 * Theme.page
    implicitHeight: row.implicitHeight + Theme.large + Theme.medium
    Layout.fillWidth: true

    RowLayout {
        id: row
        anchors {
            fill: parent
            leftMargin: Theme.page
            rightMargin: Theme.page
            topMargin: Theme.large
            bottomMargin: Theme.medium
        }
        spacing: Theme.medium

        ColumnLayout {
            spacing: 2

            Label {
                text: root.title
                font { pixelSize: Theme.title; weight: Font.DemiBold }
                elide: Text.ElideRight
                Layout.fillWidth: true
                Accessible.role: Accessible.Heading
            }
            Label {
                visible: text !== ""
                text: root.subtitle
                color: Theme.secondaryText
                font.pixelSize: Theme.callout
                elide: Text.ElideRight
                Layout.fillWidth: true
            }
        }
        RowLayout {
            id: actionRow
            spacing: 8
        }
    }
}
