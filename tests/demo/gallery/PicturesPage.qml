pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

ScrollView {
    id: root

    contentWidth: availableWidth

    ColumnLayout {
        width: root.availableWidth
        spacing: Theme.large

        RowLayout {
            Layout.margins: Theme.page
            Layout.bottomMargin: 0
            spacing: Theme.large
            Repeater {
                model: [160, 112, 64, 36, 24]
                ArtworkView {
                    required property int modelData
                    size: modelData
                }
            }
        }
        Flow {
            Layout.fillWidth: true
            padding: Theme.page
            spacing: Theme.medium
            Repeater {
                model: Symbols.names
                ColumnLayout {
                    id: entry
                    required property string modelData
                    width: 100
                    Symbol { name: entry.modelData; size: 24; Layout.alignment: Qt.AlignHCenter }
                    Label {
                        text: entry.modelData
                        font.pixelSize: Theme.smallCaption
                        color: Theme.secondaryText
                        elide: Text.ElideMiddle
                        horizontalAlignment: Text.AlignHCenter
                        Layout.fillWidth: true
                    }
                }
            }
        }
    }
}
