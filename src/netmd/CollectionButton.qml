pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import Orvane.NetMD

// Enters the disc in the collection, and asks where to when it seems to be there already.
Button {
    id: root

    required property MiniDiscScreen screen

    text: qsTr("In die Sammlung")
    onClicked: {
        records.model = screen.matchingRecords()
        if (records.count > 0)
            menu.popup(root, 0, root.height + 4)
        else
            screen.enterInCollection()
    }

    Menu {
        id: menu

        Instantiator {
            id: records
            delegate: MenuItem {
                required property string modelData
                text: qsTr("%1 aktualisieren").arg(modelData)
                onTriggered: root.screen.updateRecord(modelData)
            }
            onObjectAdded: (index, object) => menu.insertItem(index, object as MenuItem)
            onObjectRemoved: (index, object) => menu.removeItem(object as MenuItem)
        }
        MenuItem {
            text: qsTr("Als neue MiniDisc anlegen")
            onTriggered: root.screen.makeNewRecord()
        }
    }
}
