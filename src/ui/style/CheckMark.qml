import QtQuick
import QtQuick.Controls.impl
import Orvane.Theme

// The box or circle of a check box or radio button.
Rectangle {
    id: root

    property bool isOn: false
    property bool isRound: false
    property string symbol: "checkmark"
    property bool isFocused: false

    implicitWidth: 18
    implicitHeight: 18
    radius: isRound ? 9 : 5
    color: isOn ? Theme.accent : Theme.field
    border { width: isOn ? 0 : 1; color: Qt.alpha(Theme.text, 0.4) }

    IconImage {
        visible: root.isOn && !root.isRound
        anchors.centerIn: parent
        source: Symbols.url(root.symbol)
        sourceSize { width: 13; height: 13 }
        color: Theme.textOnAccent
    }
    Rectangle {
        visible: root.isOn && root.isRound
        anchors.centerIn: parent
        width: 8
        height: 8
        radius: 4
        color: Theme.textOnAccent
    }
    FocusRing {
        visible: root.isFocused
        around: parent.radius
    }
}
