pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.About
import Orvane.Ui

// The licences of the components that Orvane uses, one at a time.
ColumnLayout {
    id: view

    property alias page: tabs.currentIndex
    readonly property var pages: [
        { title: qsTr("Übersicht"), file: "Third-Party-Notices.md" },
        { title: "libusb", file: "COPYING" },
        { title: "libsndfile", file: "LIBSNDFILE-LICENSE-LGPL-2.1.txt" },
        { title: "libFLAC", file: "LIBFLAC-LICENSE-XIPH.txt" },
        { title: "libogg", file: "LIBOGG-LICENSE-BSD.txt" },
        { title: "atracdenc", file: "ATRACDENC-LICENSE-LGPL-2.1.txt" }
    ]

    spacing: Theme.medium
    onPageChanged: (scroller.contentItem as Flickable).contentY = 0

    TabBar {
        id: tabs

        Layout.alignment: Qt.AlignHCenter
        Layout.topMargin: Theme.large

        Repeater {
            model: view.pages
            TabButton {
                required property var modelData
                text: modelData.title
            }
        }
    }
    Label {
        text: view.pages[view.page].title
        font { pixelSize: Theme.title; weight: Font.DemiBold }
        Layout.leftMargin: Theme.page
        Accessible.role: Accessible.Heading
    }
    ScrollView {
        id: scroller

        contentWidth: availableWidth
        Layout.fillWidth: true
        Layout.fillHeight: true
        Layout.leftMargin: Theme.page - text.padding
        Layout.rightMargin: Theme.page - text.padding
        Layout.bottomMargin: Theme.large

        TextArea {
            id: text

            readOnly: true
            background: null
            text: AboutProgram.licenseText(view.pages[view.page].file)
            font { family: "monospace"; pixelSize: Theme.caption }
            Accessible.name: view.pages[view.page].title
        }
    }
}
