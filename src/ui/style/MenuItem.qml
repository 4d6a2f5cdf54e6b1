import QtQuick
import QtQuick.Controls.impl
import QtQuick.Templates as T
import Orvane.Theme

T.MenuItem {
    id: control

    // The texts of a menu begin below one another, also where only some of them have an icon.
    readonly property bool isIndented: {
        for (let i = 0; i < (menu?.count ?? 0); ++i) {
            const item = menu.itemAt(i) as T.MenuItem
            if (item && (item.checkable || String(item.icon.source) !== ""))
                return true
        }
        return false
    }

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: 30
    leftPadding: isIndented ? 33 : 10
    rightPadding: subMenu ? 30 : keys.nativeText !== "" ? keyLabel.implicitWidth + 30 : 16
    opacity: enabled ? 1 : 0.45

    contentItem: MnemonicLabel {
        text: control.text
        textFormat: Text.PlainText
        font: control.font
        color: control.palette.buttonText
        verticalAlignment: Text.AlignVCenter
        elide: Text.ElideRight
    }
    indicator: IconImage {
        x: 10
        y: (control.height - height) / 2
        source: control.checked ? Symbols.url("checkmark") : control.icon.source
        sourceSize { width: 15; height: 15 }
        color: control.checked ? Theme.accent : Theme.secondaryText
    }
    arrow: IconImage {
        visible: control.subMenu !== null
        x: control.width - width - 10
        y: (control.height - height) / 2
        source: Symbols.url("chevron.right")
        sourceSize { width: 11; height: 11 }
        color: Theme.secondaryText
    }
    background: Rectangle {
        radius: 5
        color: control.highlighted ? Theme.selection : "transparent"
    }

    // Only knows what the keys are called here; the action itself listens to them.
    Shortcut {
        id: keys
        enabled: false
        sequence: control.action?.shortcut ?? ""
    }
    Label {
        id: keyLabel
        x: control.width - width - 12
        height: control.height
        text: keys.nativeText
        color: Theme.tertiaryText
        verticalAlignment: Text.AlignVCenter
    }
}
