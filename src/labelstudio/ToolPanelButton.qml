import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// As wide as its column, so that the buttons of a panel line up.
Button {
    property string symbol

    icon.source: Symbols.url(symbol)
    font.pixelSize: Theme.callout
    leftPadding: 8
    rightPadding: 8
    Layout.fillWidth: true
    // Columns share the width evenly, whatever their texts.
    Layout.preferredWidth: 1
}
