pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.LabelStudio
import Orvane.Ui

// Which symbol is shown: one of the catalogue, or any by its name.
PanelSection {
    id: section

    required property LabelElementProperties element
    readonly property var entries: catalogue.entries

    title: qsTr("Symbol")

    SymbolCatalogue { id: catalogue }

    RowLayout {
        spacing: 8
        Layout.fillWidth: true

        Label {
            text: qsTr("Motiv")
            font.pixelSize: Theme.callout
            Layout.preferredWidth: 66
        }
        ComboBox {
            id: picker

            readonly property int stored: section.entries.findIndex(entry => entry.symbol === section.element.symbolName)

            model: section.entries
            textRole: "text"
            font.pixelSize: Theme.caption
            leftPadding: 8
            onStoredChanged: showStored()
            Component.onCompleted: showStored()
            onActivated: index => section.element.symbolName = section.entries[index].symbol
            Layout.fillWidth: true
            Accessible.name: qsTr("Motiv")

            // Of two entries with one symbol, the chosen one stays.
            function showStored() {
                if (section.entries[currentIndex]?.symbol !== section.element.symbolName)
                    currentIndex = stored
            }

            delegate: Column {
                id: row

                required property int index
                required property var modelData

                width: ListView.view?.width ?? 0

                Label {
                    visible: row.index === 0 || section.entries[row.index - 1].theme !== row.modelData.theme
                    text: row.modelData.theme
                    font.pixelSize: Theme.caption
                    font.weight: Font.DemiBold
                    color: Theme.secondaryText
                    topPadding: 8
                    bottomPadding: 2
                    leftPadding: 10
                }
                ItemDelegate {
                    width: parent.width
                    text: row.modelData.text
                    highlighted: picker.highlightedIndex === row.index
                    onClicked: {
                        picker.currentIndex = row.index
                        picker.activated(row.index)
                        picker.popup.close()
                    }
                }
            }
        }
    }
    SharedDataField {
        label: qsTr("Symbolname")
        text: section.element.symbolName
        help: qsTr("Name eines verfügbaren Symbols")
        onEdited: text => section.element.symbolName = text
    }
}
