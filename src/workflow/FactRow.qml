import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui
import Orvane.Workflow

// How things stand with something that a run needs.
RowLayout {
    id: root

    required property string title
    required property audioCDWorkflowFact fact
    readonly property color tint: Theme.tint(fact.kind)

    spacing: Theme.small

    Symbol {
        name: root.fact.symbol
        size: 15
        color: root.tint
    }
    Label {
        text: root.title
        color: root.tint
        Layout.rightMargin: Theme.medium
    }
    Label {
        text: root.fact.text
        color: Theme.secondaryText
        horizontalAlignment: Text.AlignRight
        wrapMode: Text.Wrap
        Layout.fillWidth: true
    }
}
