pragma ComponentBehavior: Bound
import QtQuick
import Orvane.Studio

// Names of audio formats; that of the playing file is lit.
Row {
    id: indicators

    required property string activeFormat
    required property list<string> formats

    spacing: 3
    Accessible.role: Accessible.StaticText
    Accessible.name: qsTr("Audioformat")
    Accessible.description: activeFormat || "–"

    Repeater {
        model: indicators.formats

        Rectangle {
            id: chip

            required property string modelData
            readonly property bool isLit: modelData === indicators.activeFormat

            width: name.implicitWidth + 10
            height: name.implicitHeight + 6
            radius: 1
            color: isLit ? Qt.alpha(RackColors.vfdGreen, 0.14) : RackColors.black(0.36)
            border { width: 1; color: isLit ? Qt.alpha(RackColors.vfdGreen, 0.6) : RackColors.white(0.08) }

            RackText {
                id: name
                anchors.centerIn: parent
                isDisplay: true
                text: chip.modelData
                color: chip.isLit ? RackColors.vfdGreen : RackColors.white(0.26)
                font.bold: true
                Accessible.ignored: true
            }
        }
    }
}
