import QtQuick.Layouts
import Orvane.NetMD
import Orvane.Ui

// Says in a sheet why the disc can't be changed yet.
StatusLine {
    required property NetMDStore store

    visible: !store.canEdit
    text: qsTr("Die MiniDisc wird gerade verwendet. Danach geht es hier weiter.")
    Layout.fillWidth: true
}
