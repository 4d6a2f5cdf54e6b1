import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// A release's cover while it loads and afterwards.
ColumnLayout {
    id: root

    required property var cover
    required property bool isLoading
    property string status
    property real size: 96

    spacing: 5

    ArtworkView {
        bytes: root.cover
        size: root.size
        opacity: root.isLoading ? 0.45 : 1
        Layout.alignment: Qt.AlignHCenter

        BusyIndicator {
            visible: root.isLoading
            anchors.centerIn: parent
            width: 24
            height: 24
        }
    }
    Label {
        visible: text !== ""
        text: root.status
        font.pixelSize: Theme.smallCaption
        color: Theme.secondaryText
        Layout.alignment: Qt.AlignHCenter
    }
}
