import QtQuick
import QtQuick.Layouts
import Orvane.LabelStudio

// The labels' own clipboard. A text field that has the focus takes the keys first.
PanelSection {
    id: section

    required property LabelStudioScreen screen

    title: qsTr("Zwischenablage")

    RowLayout {
        spacing: 8
        Layout.fillWidth: true

        PanelButton {
            text: qsTr("Kopieren")
            symbol: "doc.on.doc"
            Layout.preferredWidth: 1
            enabled: section.screen.tools.canCopy
            reason: qsTr("Es ist kein Element ausgewählt.")
            onClicked: section.screen.tools.copy()
        }
        PanelButton {
            text: qsTr("Einfügen")
            symbol: "doc.on.clipboard"
            Layout.preferredWidth: 1
            enabled: section.screen.tools.canPaste
            reason: qsTr("Es wurde noch kein Element kopiert.")
            onClicked: section.screen.tools.paste()
        }
    }
    Shortcut {
        sequences: [StandardKey.Copy] // qmllint disable unqualified
        enabled: section.screen.tools.canCopy
        onActivated: section.screen.tools.copy()
    }
    Shortcut {
        sequences: [StandardKey.Paste] // qmllint disable unqualified
        enabled: section.screen.tools.canPaste
        onActivated: section.screen.tools.paste()
    }
}
