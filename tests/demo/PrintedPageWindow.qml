import QtQuick
import QtQuick.Controls
import Orvane.Demo

// What lies in front of the label printer.
ApplicationWindow {
    id: window

    required property DemoPrinter printer

    width: 760
    height: 600
    title: "Gedruckt"
    onVisibleChanged: page.source = visible ? printer.lastPagePicture() : ""

    ScrollView {
        anchors.fill: parent
        contentWidth: page.width
        contentHeight: page.height

        Image { id: page }
    }
    Label {
        anchors.centerIn: parent
        visible: page.status === Image.Null
        text: "Noch wurde nichts gedruckt."
    }
}
