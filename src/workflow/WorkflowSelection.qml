import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui
import Orvane.Workflow

// What the run does, and how. Fixed once it has begun.
ColumnLayout {
    id: root

    required property AudioCDWorkflowScreen screen
    readonly property AudioCDWorkflowStore store: screen.store

    enabled: !store.isRunning
    spacing: Theme.small

    component Option: CheckBox {
        Layout.leftMargin: 22
        Layout.fillWidth: true
    }

    CheckBox {
        text: qsTr("CD sichern")
        checked: root.store.includesBackup
        onToggled: root.store.includesBackup = checked
        Layout.fillWidth: true
    }
    CheckBox {
        text: qsTr("CD rippen")
        checked: root.store.includesRip
        onToggled: root.store.includesRip = checked
        Layout.fillWidth: true
    }
    Option {
        enabled: root.store.includesRip
        text: qsTr("CD-Rip in Musiksammlung übernehmen")
        checked: root.store.addsRipToMusicLibrary
        onToggled: root.store.addsRipToMusicLibrary = checked
    }
    CheckBox {
        text: qsTr("CD auf MiniDisc übertragen")
        checked: root.store.includesTransfer
        onToggled: root.store.includesTransfer = checked
        Layout.fillWidth: true
    }
    RowLayout {
        visible: root.store.includesTransfer
        spacing: Theme.medium

        Label {
            text: qsTr("MiniDisc-Modus")
            Layout.leftMargin: 22
            Layout.fillWidth: true
        }
        ComboBox {
            model: root.screen.modes
            currentIndex: root.screen.mode
            onActivated: index => root.screen.chooseMode(index)
            Accessible.name: qsTr("MiniDisc-Modus")
            Layout.preferredWidth: 310
        }
    }
    Option {
        visible: root.store.includesTransfer
        text: qsTr("MiniDisc vor Transfer automatisch löschen")
        checked: root.store.automaticallyErasesMiniDisc
        onToggled: root.store.automaticallyErasesMiniDisc = checked
    }
    Option {
        visible: root.store.includesTransfer
        text: qsTr("MiniDisc in MiniDisc-Sammlung übernehmen")
        checked: root.store.addsMiniDiscToCollection
        onToggled: root.store.addsMiniDiscToCollection = checked
    }
}
