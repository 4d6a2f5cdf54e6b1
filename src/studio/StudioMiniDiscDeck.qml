import QtQuick
import QtQuick.Layouts
import Orvane.Studio

// Belongs to the look of the rack: always on standby, without a disc.
StudioComponentChassis {
    title: qsTr("MINIDISC DECK")
    designation: qsTr("DIGITAL AUDIO RECORDER")
    spacing: 28

    ColumnLayout {
        spacing: 12

        StudioDoorFace {
            Layout.preferredWidth: 306
            Layout.preferredHeight: 96

            RackText {
                anchors { centerIn: parent; horizontalCenterOffset: -42; verticalCenterOffset: 15 }
                text: qsTr("MD")
                color: RackColors.white(0.34)
                font.bold: true
            }
        }
        RowLayout {
            spacing: 6
            Layout.alignment: Qt.AlignHCenter

            StudioDecorativeDeckButton { symbol: "eject.fill"; label: "EJECT" }
            StudioDecorativeDeckButton { symbol: "backward.end.fill"; label: "PREV" }
            StudioDecorativeDeckButton { symbol: "play.fill"; label: "PLAY" }
            StudioDecorativeDeckButton { symbol: "stop.fill"; label: "STOP" }
            StudioDecorativeDeckButton { symbol: "forward.end.fill"; label: "NEXT" }
            StudioDecorativeDeckButton { symbol: "record.circle"; label: "REC"; accent: RackColors.recordRed }
            StudioDecorativeDeckButton { symbol: "pause.fill"; label: "PAUSE" }
        }
    }
    StudioDisplay {
        spacing: 11
        Layout.fillWidth: true
        Layout.fillHeight: true

        RowLayout {
            RackText {
                isDisplay: true
                text: qsTr("MINIDISC")
                color: RackColors.vfdAmber
                font { pixelSize: 14; weight: Font.DemiBold }
                Layout.fillWidth: true
            }
            Rectangle {
                implicitWidth: standby.implicitWidth + 12
                implicitHeight: standby.implicitHeight + 6
                radius: 2
                color: "transparent"
                border { width: 1; color: Qt.alpha(RackColors.vfdAmber, 0.55) }

                RackText {
                    id: standby
                    anchors.centerIn: parent
                    isDisplay: true
                    text: qsTr("STANDBY")
                    color: RackColors.vfdAmber
                    font.bold: true
                }
            }
        }
        RackText {
            isDisplay: true
            text: qsTr("NO DISC")
            color: RackColors.vfdAmber
            font { pixelSize: 22; weight: Font.Light; letterSpacing: 2 }
        }
        RackText {
            isDisplay: true
            text: qsTr("STUDIO READY  ·  VISUAL DECK")
            color: Qt.alpha(RackColors.vfdAmber, 0.55)
            font { pixelSize: 10; weight: Font.Medium }
        }
    }
}
