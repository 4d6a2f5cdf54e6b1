import QtQuick
import Orvane.Studio

// Print on the rack's fronts; in a display's font and colour also what its windows show.
Text {
    property bool isDisplay: false

    textFormat: Text.PlainText
    color: RackColors.white(0.5)
    font { pixelSize: 9; family: isDisplay ? "monospace" : Application.font.family }
}
