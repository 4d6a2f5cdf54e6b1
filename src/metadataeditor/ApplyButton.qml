import QtQuick.Controls
import Orvane.Ui

// Takes a value of the chosen release over.
Button {
    text: qsTr("Übernehmen")
    font.pixelSize: Theme.caption
    horizontalPadding: 9
}
