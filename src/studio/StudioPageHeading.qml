import QtQuick
import QtQuick.Layouts
import Orvane.Studio

// The name of a control page, with what stands beside it at the right.
RowLayout {
    id: heading

    required property string title

    spacing: 5
    Layout.fillWidth: true
    Layout.fillHeight: false

    RackText {
        isDisplay: true
        text: heading.title
        color: Qt.alpha(RackColors.vfdAmber, 0.9)
        elide: Text.ElideRight
        font.weight: Font.DemiBold
        Layout.fillWidth: true
    }
}
