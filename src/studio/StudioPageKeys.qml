pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Orvane.Studio

// Leads from one control page to another, and from the first back to the spectrum.
RowLayout {
    id: keys

    required property list<string> names
    required property int current

    signal pressed(page: int)

    function currentKey(): Item {
        return repeater.itemAt(current);
    }

    spacing: 3

    Repeater {
        id: repeater
        model: keys.names

        StudioDisplayKey {
            required property int index
            required property string modelData

            text: (index === 0 && isLit ? "◀ " : "") + modelData
            isLit: index === keys.current
            onClicked: keys.pressed(index)
            Layout.fillWidth: true
            Layout.preferredWidth: 1
            Layout.preferredHeight: 20
        }
    }
}
