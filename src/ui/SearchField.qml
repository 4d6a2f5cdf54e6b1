import QtQuick
import QtQuick.Controls

TextField {
    id: root

    implicitWidth: 220
    placeholderText: qsTr("Suchen")
    leftPadding: 32
    rightPadding: 32
    Accessible.name: placeholderText

    Keys.onEscapePressed: event => {
        event.accepted = text !== ""
        clear()
    }

    Symbol {
        x: 10
        anchors.verticalCenter: parent.verticalCenter
        name: "magnifyingglass"
        size: 14
        color: Theme.secondaryText
    }
    ToolButton {
        visible: root.text !== ""
        anchors { right: parent.right; verticalCenter: parent.verticalCenter; rightMargin: 3 }
        width: 24
        height: 24
        padding: 0
        focusPolicy: Qt.NoFocus
        display: AbstractButton.IconOnly
        text: qsTr("Suche leeren")
        icon { source: Symbols.url("xmark.circle.fill"); width: 14; height: 14; color: Theme.secondaryText }
        onClicked: root.clear()
    }
}
