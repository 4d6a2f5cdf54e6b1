import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// A compact button that fills its row, together with others. Where the text needs the room, the symbol goes.
//   PanelButton { text: …; symbol: "star"; enabled: …; reason: qsTr("Why it is disabled."); onClicked: … }
Button {
    id: button

    property string symbol
    property string reason

    icon.source: symbol === "" ? "" : Symbols.url(symbol)
    display: title.advanceWidth + icon.width + spacing + 2 * horizontalPadding > width ? AbstractButton.TextOnly
                                                                                       : AbstractButton.TextBesideIcon
    font.pixelSize: Theme.caption
    horizontalPadding: 6
    Layout.fillWidth: true
    ToolTip.text: enabled ? "" : reason

    TextMetrics {
        id: title
        text: button.text
        font: button.font
    }
}
