import QtQuick
import Orvane.Studio

// A key within a display window. What is selected or active is lit.
RackKey {
    id: key

    property bool isLit: false

    horizontalPadding: 6
    verticalPadding: 2
    font { family: "monospace"; pixelSize: 9; weight: Font.DemiBold }
    Accessible.checkable: true
    Accessible.checked: isLit

    background: Rectangle {
        color: key.isLit ? Qt.alpha(RackColors.vfdAmber, key.down ? 0.2 : 0.1)
             : key.down || key.hovered ? Qt.alpha(RackColors.vfdGreen, key.down ? 0.16 : 0.07)
             : RackColors.black(0.2)
        border { width: 1; color: RackColors.white(key.isLit ? 0.13 : 0.07) }
    }
    contentItem: RackText {
        text: key.text
        font: key.font
        color: key.isLit ? RackColors.vfdAmber : Qt.alpha(RackColors.vfdGreen, 0.7)
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
}
