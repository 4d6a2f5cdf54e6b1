import QtQuick
import QtQuick.Controls.impl
import QtQuick.Templates as T
import Orvane.Theme

// The text beside a check box, radio button or switch.
MnemonicLabel {
    required property T.AbstractButton button

    leftPadding: button.indicator.width + (button.text === "" ? 0 : button.spacing)
    text: button.text
    textFormat: Text.PlainText
    font: button.font
    color: Theme.text
    verticalAlignment: Text.AlignVCenter
    wrapMode: Text.Wrap
}
