import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

ListRow {
    id: root

    required property string templateID
    required property string name
    required property string manufacturer

    Accessible.name: name

    contentItem: ColumnLayout {
        spacing: 2

        Label {
            text: root.name
            elide: Text.ElideRight
            Layout.fillWidth: true
        }
        Label {
            text: root.manufacturer
            color: Theme.secondaryText
            font.pixelSize: Theme.caption
            elide: Text.ElideRight
            Layout.fillWidth: true
        }
    }
}
