import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// A plain panel with a title row, in the program's own colours.
Rectangle {
    id: panel

    required property string title
    required property string designation
    default property alias content: body.data

    radius: 7
    color: Theme.surface
    border { width: 1; color: Theme.border }

    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        RowLayout {
            Layout.leftMargin: 16
            Layout.rightMargin: 16
            Layout.topMargin: 11

            Label {
                text: panel.title
                font { pixelSize: Theme.smallCaption; weight: Font.DemiBold; letterSpacing: 2.2 }
                Layout.fillWidth: true
            }
            Label {
                text: panel.designation
                color: Theme.secondaryText
                font { family: "monospace"; pixelSize: 10; weight: Font.Medium }
            }
        }
        ColumnLayout {
            id: body
            spacing: 12
            Layout.margins: 14
        }
    }
}
