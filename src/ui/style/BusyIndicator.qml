import QtQuick
import QtQuick.Templates as T

T.BusyIndicator {
    id: control

    implicitWidth: 24
    implicitHeight: 24
    padding: 1
    visible: running
    Accessible.name: qsTr("Bitte warten")

    contentItem: BusyWheel {
        isTurning: control.running && control.visible
    }
}
