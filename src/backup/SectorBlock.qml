import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Backup
import Orvane.Ui

// What a diagnostic found in one piece of the disc.
ColumnLayout {
    id: root

    required property string title
    required property nativeCDSectorBlockDiagnostic block

    spacing: 3
    Layout.fillWidth: true

    component Line: SelectableLabel {
        font { family: "monospace"; pixelSize: Theme.caption }
        Layout.fillWidth: true
    }

    Label {
        text: root.title
        font { pixelSize: Theme.callout; weight: Font.DemiBold }
    }
    Line { text: "LBA " + root.block.startLBA + " · " + root.block.byteCount + " Bytes" }
    Line { text: "SHA-256: " + root.block.sha256 }
    Label {
        text: root.block.isAllZero ? qsTr("Vollständiger Nullblock") : qsTr("Enthält nicht-null Audiodaten")
        color: Theme.secondaryText
        font.pixelSize: Theme.caption
    }
    Line {
        text: qsTr("Erste 32 Byte") + ": " + root.block.firstBytesHex
        color: Theme.secondaryText
        font.pixelSize: Theme.smallCaption
    }
}
