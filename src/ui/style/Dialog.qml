import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.Dialog {
    id: control

    implicitWidth: Math.max(implicitContentWidth + leftPadding + rightPadding, implicitHeaderWidth, implicitFooterWidth)
    implicitHeight: implicitHeaderHeight + implicitContentHeight + topPadding + bottomPadding + implicitFooterHeight
    padding: 20
    topPadding: title === "" ? 20 : 14
    margins: 12

    header: Label {
        visible: control.title !== ""
        text: control.title
        font { pixelSize: Theme.headline; weight: Font.DemiBold }
        wrapMode: Text.Wrap
        topPadding: 18
        leftPadding: 20
        rightPadding: 20
        Accessible.role: Accessible.Heading
    }
    footer: DialogButtonBox {
        visible: count > 0
    }
    background: PopupFrame {
        radius: 12
        color: Theme.surface
    }
    T.Overlay.modal: ModalShade { }
}
