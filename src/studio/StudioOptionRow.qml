pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Orvane.Studio

// A setting's choices, of which one is lit.
RowLayout {
    id: row

    required property string title
    required property var options
    required property int selected

    // Another choice than the present one.
    signal chosen(choice: int)

    spacing: 4

    RackText {
        isDisplay: true
        text: row.title
        font.weight: Font.DemiBold
        Layout.preferredWidth: 66
    }
    Repeater {
        model: row.options

        StudioDisplayKey {
            required property int index
            required property string modelData

            text: modelData
            helpText: ""
            isLit: index === row.selected
            Accessible.name: row.title + " " + text
            onClicked: {
                if (!isLit)
                    row.chosen(index);
            }
            Layout.fillWidth: true
            Layout.fillHeight: true
            Layout.preferredWidth: 1
        }
    }
}
