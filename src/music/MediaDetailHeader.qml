import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// The cover and the names at the top of a detail pane.
RowLayout {
    id: root

    property string artwork
    property string title
    property string artist
    property string album

    spacing: 16
    Layout.fillWidth: true

    ArtworkView {
        source: root.artwork
        size: 112
        Layout.alignment: Qt.AlignTop
    }
    ColumnLayout {
        spacing: 5
        Layout.alignment: Qt.AlignTop
        Layout.fillWidth: true

        Label {
            text: root.title
            font { pixelSize: Theme.title - 3; weight: Font.Bold }
            wrapMode: Text.Wrap
            maximumLineCount: 5
            elide: Text.ElideRight
            Layout.fillWidth: true
            Accessible.role: Accessible.Heading
        }
        Label {
            text: root.artist
            color: Theme.secondaryText
            wrapMode: Text.Wrap
            Layout.fillWidth: true
        }
        Label {
            visible: text !== ""
            text: root.album
            color: Theme.secondaryText
            font.pixelSize: Theme.callout
            wrapMode: Text.Wrap
            Layout.fillWidth: true
        }
    }
}
