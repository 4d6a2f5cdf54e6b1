import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.Label {
    textFormat: Text.PlainText
    color: Theme.text
    elide: Text.ElideRight
    linkColor: Theme.accent
    opacity: enabled ? 1 : 0.5
}
