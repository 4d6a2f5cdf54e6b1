import QtQuick
import Orvane.LabelStudio
import Orvane.Ui

// Everything but the label itself and its selected element.
Rectangle {
    id: panel

    required property LabelStudioScreen screen

    color: Theme.sidebar

    ScrollColumn {
        anchors.fill: parent
        margin: 12
        rowSpacing: 18

        MediumSection { screen: panel.screen }
        LabelSetSection { screen: panel.screen }
        SharedDataSection { screen: panel.screen }
        ElementsSection { screen: panel.screen }
        ClipboardSection { screen: panel.screen }
        TemplatesSection { screen: panel.screen }
        PrintOutputSection { screen: panel.screen }
    }
}
