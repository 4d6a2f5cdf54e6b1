import QtQuick
import Orvane.Studio

// The spectrum as bars over a scale of frequencies.
Item {
    id: spectrum

    property alias bands: bars.bands
    property alias peaks: bars.peaks
    property alias isActive: bars.isActive

    Accessible.role: Accessible.Indicator
    Accessible.name: qsTr("Spectrum Analyzer")
    Accessible.description: isActive ? qsTr("Aktiv") : qsTr("Bereit")

    StudioSpectrumGrid {
        id: grid
        anchors.fill: parent
    }
    StudioSpectrumBars {
        id: bars
        anchors { fill: parent; margins: grid.inset }
    }
    RackText {
        x: grid.inset
        y: 3
        isDisplay: true
        text: qsTr("SPECTRUM  ·  LOG FREQUENCY")
        color: Qt.alpha(RackColors.vfdGreen, 0.5)
    }
}
