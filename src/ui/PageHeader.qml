import QtQuick
import QtQuick.Controls
import QtQuick.Layouts

// The top of a screen. What stands inside it appears at the right: PageHeader { title: …; Button { … } }
RowLayout {
    id: root

    property string title
    property string subtitle
    default property alias actions: actionRow.data

    spacing: Theme.medium

    ColumnLayout {
        spacing: 2

        Label {
            text: root.title
            textFormat: Text.PlainText
            font.pixelSize: Theme.title
            font.weight: Font.DemiBold
            elide: Text.ElideRight
            Layout.fillWidth: true
            Accessible.role: Accessible.Heading
        }
        Label {
            visible: text !== ""
            text: root.subtitle
            textFormat: Text.PlainText
            color: Theme.secondaryText
            font.pixelSize: Theme.callout
            elide: Text.ElideRight
            Layout.fillWidth: true
        }
    }
    RowLayout {
        id: actionRow
        spacing: Theme.small
    }
}
