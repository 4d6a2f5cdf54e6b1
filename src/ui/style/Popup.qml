import QtQuick
import QtQuick.Templates as T

T.Popup {
    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: implicitContentHeight + topPadding + bottomPadding
    padding: 12
    margins: 6
    background: PopupFrame { }
    T.Overlay.modal: ModalShade { }
}
