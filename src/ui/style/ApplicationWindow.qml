import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.ApplicationWindow {
    color: Theme.window
    font.pixelSize: Theme.body
    palette {
        window: Theme.window
        windowText: Theme.text
        base: Theme.field
        alternateBase: Theme.surface
        text: Theme.text
        placeholderText: Theme.tertiaryText
        button: Theme.raisedSurface
        buttonText: Theme.text
        brightText: Theme.text
        highlight: Theme.accent
        highlightedText: Theme.text
        link: Theme.accent
        linkVisited: Theme.accent
        toolTipBase: Theme.raisedSurface
        toolTipText: Theme.text
        light: Theme.surface
        midlight: Theme.raisedSurface
        mid: Theme.border
        dark: Theme.secondaryText
        shadow: "black"
    }
}
