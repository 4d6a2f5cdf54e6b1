import QtQuick
import QtQuick.Controls
import QtQuick.Layouts

// Stands where content would be: EmptyState { symbol: "tag"; title: …; text: …; Button { … } }
Item {
    id: root

    property string symbol
    property string title
    property string text
    default property alias actions: actionRow.data

    implicitWidth: 320
    implicitHeight: column.implicitHeight + 2 * Theme.page

    ColumnLayout {
        id: column
        anchors.centerIn: parent
        width: Math.min(parent.width - 2 * Theme.page, 420)
        spacing: Theme.small

        Symbol {
            name: root.symbol
            size: 40
            color: Theme.tertiaryText
            Layout.alignment: Qt.AlignHCenter
            Layout.bottomMargin: Theme.small
        }
        Label {
            text: root.title
            font.pixelSize: Theme.headline
            font.weight: Font.DemiBold
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
            Layout.fillWidth: true
        }
        Label {
            visible: text !== ""
            text: root.text
            color: Theme.secondaryText
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
            Layout.fillWidth: true
        }
        RowLayout {
            id: actionRow
            spacing: Theme.small
            Layout.alignment: Qt.AlignHCenter
            Layout.topMargin: Theme.small
        }
    }
}
