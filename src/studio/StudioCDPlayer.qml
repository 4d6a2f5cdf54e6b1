import QtQuick
import QtQuick.Layouts
import Orvane.Studio
import Orvane.Ui

// The transport and what it plays.
StudioComponentChassis {
    id: player

    required property StudioStore store

    title: qsTr("CD PLAYER")
    designation: qsTr("PRECISION DISC TRANSPORT")
    spacing: 24

    ColumnLayout {
        spacing: 11

        StudioTrayFace {
            Layout.preferredWidth: 312
            Layout.preferredHeight: 66

            RackText {
                anchors { centerIn: parent; verticalCenterOffset: 15 }
                text: qsTr("COMPACT DISC  •  DIGITAL AUDIO")
                color: RackColors.white(0.34)
                font { weight: Font.Medium; letterSpacing: 1.2 }
            }
        }
        RowLayout {
            spacing: 7

            StudioTransportButton {
                symbol: "backward.end.fill"
                helpText: qsTr("Vorheriger Titel")
                onClicked: player.store.previous()
            }
            StudioTransportButton {
                symbol: player.store.isPlaying ? "pause.fill" : "play.fill"
                helpText: player.store.isPlaying ? qsTr("Pause") : qsTr("Wiedergabe")
                emphasized: true
                focus: true
                onClicked: player.store.togglePlayPause()
            }
            StudioTransportButton {
                symbol: "stop.fill"
                helpText: qsTr("Stopp")
                onClicked: player.store.stop()
            }
            StudioTransportButton {
                symbol: "forward.end.fill"
                helpText: qsTr("Nächster Titel")
                onClicked: player.store.next()
            }
        }
    }
    Item {
        Layout.preferredWidth: 118
        Layout.preferredHeight: 118

        StudioCoverShadow {
            anchors { fill: parent; margins: -reach }
        }
        ArtworkView {
            source: player.store.artwork
            size: 118
        }
    }
    StudioDisplay {
        spacing: 5
        Layout.fillWidth: true
        Layout.fillHeight: true

        StudioFormatIndicators {
            activeFormat: player.store.activeFormat
            formats: ["FLAC", "ALAC", "WAV", "AIFF", "AAC", "MP3"]
            Layout.alignment: Qt.AlignRight
        }
        StudioMarqueeText {
            text: player.store.titleLine
            color: RackColors.vfdGreen
            font { pixelSize: 16; weight: Font.DemiBold }
            onScrollStateChanged: isActive => player.store.recordMarqueeState("Tracktitel", isActive)
            Layout.fillWidth: true
            Layout.preferredHeight: 21
        }
        StudioMarqueeText {
            text: player.store.albumLine
            color: RackColors.vfdGreen
            font { pixelSize: 13; weight: Font.Medium }
            onScrollStateChanged: isActive => player.store.recordMarqueeState("Albumtitel", isActive)
            Layout.fillWidth: true
            Layout.preferredHeight: 18
        }
        RowLayout {
            RackText {
                isDisplay: true
                text: player.store.artistLine
                color: Qt.alpha(RackColors.vfdGreen, 0.7)
                elide: Text.ElideRight
                font.pixelSize: 10
                Layout.fillWidth: true
            }
            RackText {
                isDisplay: true
                text: player.store.playbackStateName.toUpperCase()
                color: Qt.alpha(RackColors.vfdGreen, 0.7)
                font { pixelSize: 10; bold: true }
            }
        }
        RackText {
            isDisplay: true
            text: player.store.audioDescription
            color: Qt.alpha(RackColors.vfdGreen, 0.55)
            elide: Text.ElideRight
            Layout.fillWidth: true
        }
        RowLayout {
            spacing: 8

            RackText {
                isDisplay: true
                text: Formats.duration(player.store.positionSeconds)
                color: RackColors.vfdGreen
                font.pixelSize: 10
            }
            StudioScrubber {
                position: player.store.positionSeconds
                duration: player.store.durationSeconds
                subject: player.store.isStopped ? "" : player.store.currentTrackID
                onSeekRequested: seconds => player.store.seek(seconds)
                Layout.fillWidth: true
            }
            RackText {
                isDisplay: true
                text: Formats.duration(player.store.durationSeconds)
                color: RackColors.vfdGreen
                font.pixelSize: 10
            }
        }
    }
}
