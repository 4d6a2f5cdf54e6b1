import QtQuick
import QtQuick.Controls
import Orvane.Gallery

ApplicationWindow {
    property alias page: gallery.page

    title: "Bausteine"
    width: 980
    height: 640

    GalleryView {
        id: gallery

        anchors.fill: parent
    }
}
