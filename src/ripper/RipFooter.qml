import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ripper
import Orvane.Ui

// Where the files go, how they are made, and how far they are.
Rectangle {
    id: root

    required property CDRipperStore store
    signal destinationRequested()
    signal musicRequested()

    implicitHeight: column.implicitHeight + 2 * Theme.medium
    color: Theme.sidebar

    ColumnLayout {
        id: column

        anchors {
            fill: parent
            leftMargin: Theme.page
            rightMargin: Theme.page
            topMargin: Theme.medium
            bottomMargin: Theme.medium
        }
        spacing: Theme.medium

        RowLayout {
            spacing: Theme.medium

            Label {
                text: qsTr("Zielordner")
                font.weight: Font.DemiBold
            }
            Label {
                text: root.store.destinationPath === "" ? qsTr("Noch nicht ausgewählt") : root.store.destinationPath
                color: root.store.destinationPath === "" ? Theme.secondaryText : Theme.text
                elide: Text.ElideMiddle
                Layout.fillWidth: true
            }
            Button {
                text: qsTr("Auswählen …")
                enabled: !root.store.isRipping
                onClicked: root.destinationRequested()
            }
        }

        // In one row where there is room for all.
        Flow {
            id: options

            readonly property real rowHeight: level.visible ? level.height : advanced.implicitHeight

            visible: !root.store.isRipping
            spacing: Theme.large
            Layout.fillWidth: true

            CheckBox {
                id: advanced
                height: options.rowHeight
                text: qsTr("Erweiterte FLAC-Kompression verwenden")
                checked: root.store.usesAdvancedFLACCompression
                ToolTip.text: checked
                    ? qsTr("Erweiterte FLAC-Kompression verwendet einen separaten Encoder und kann mehr Rechenzeit benötigen.")
                    : qsTr("Standard: bewährter Encoder")
                onToggled: root.store.usesAdvancedFLACCompression = checked
            }
            ComboBox {
                id: level
                visible: root.store.usesAdvancedFLACCompression
                Accessible.name: qsTr("FLAC-Kompressionsstufe")
                ToolTip.text: qsTr("FLAC-Kompressionsstufe")
                model: [qsTr("Stufe %1").arg(5), qsTr("Stufe %1").arg(6), qsTr("Stufe %1").arg(7), qsTr("Stufe %1").arg(8)]
                currentIndex: root.store.flacCompressionLevel - 5
                onActivated: index => root.store.flacCompressionLevel = index + 5
            }
            CheckBox {
                height: options.rowHeight
                text: qsTr("Nach dem Rip in Musik übernehmen")
                checked: root.store.importsAfterSuccessfulRip
                onToggled: root.store.importsAfterSuccessfulRip = checked
            }
            CheckBox {
                height: options.rowHeight
                text: qsTr("CD nach erfolgreichem Rip auswerfen")
                checked: root.store.ejectsAfterSuccessfulRip
                onToggled: root.store.ejectsAfterSuccessfulRip = checked
            }
        }

        RipProgress {
            visible: root.store.isRipping
            store: root.store
            Layout.fillWidth: true
        }

        RowLayout {
            spacing: Theme.medium

            Label {
                // What keeps the button from being pressed, if anything does.
                text: root.store.hasDisc && !root.store.isRipping && root.store.ripHindrance !== ""
                    ? root.store.ripHindrance : root.store.statusText
                color: Theme.secondaryText
                font.pixelSize: Theme.callout
                elide: Text.ElideRight
                Layout.fillWidth: true
            }
            Button {
                visible: root.store.completedAlbumFolder !== ""
                text: qsTr("In Musik anzeigen")
                onClicked: root.musicRequested()
            }
            StartButton {
                startText: qsTr("Als FLAC rippen")
                startIcon: Symbols.url("record.circle")
                isRunning: root.store.isRipping
                canStart: root.store.ripHindrance === ""
                onStarted: root.store.startRip()
                onCancelled: root.store.cancelRip()
            }
        }
    }
}
