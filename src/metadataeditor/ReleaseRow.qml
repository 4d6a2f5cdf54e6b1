pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// A release, or one of its discs, to choose among others.
ListRow {
    id: root

    required property bool isChosen
    required property string title
    // Below the title, from the most to the least important; empty ones take no room.
    property list<string> lines
    // By click or arrow key. What could not be loaded can so be asked for again.
    signal chosen()

    onActiveFocusChanged: if (activeFocus && !isChosen) chosen()
    onClicked: if (!isChosen) chosen()

    highlighted: isChosen
    padding: 10
    Accessible.name: [title, ...lines].filter(line => line !== "").join(", ")
    Accessible.checkable: true
    Accessible.checked: isChosen

    contentItem: RowLayout {
        spacing: Theme.medium

        Symbol {
            name: root.isChosen ? "checkmark.circle.fill" : "circle"
            size: 18
            color: root.isChosen ? Theme.accent : Theme.secondaryText
            Layout.alignment: Qt.AlignTop
        }
        ColumnLayout {
            spacing: 3

            Label {
                text: root.title
                font.weight: Font.DemiBold
                elide: Text.ElideRight
                Layout.fillWidth: true
            }
            Repeater {
                model: root.lines.length
                Label {
                    required property int index

                    visible: text !== ""
                    text: root.lines[index]
                    color: Theme.secondaryText
                    font.pixelSize: index === 0 ? Theme.callout : Theme.caption
                    wrapMode: Text.Wrap
                    maximumLineCount: 2
                    Layout.fillWidth: true
                }
            }
        }
    }
}
