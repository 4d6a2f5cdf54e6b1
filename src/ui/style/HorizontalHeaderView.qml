pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.HorizontalHeaderView {
    id: control

    implicitWidth: syncView ? syncView.width : 0
    implicitHeight: 28
    clip: true

    delegate: Item {
        required property var model

        implicitWidth: title.implicitWidth
        implicitHeight: 28

        Label {
            id: title
            anchors.fill: parent
            text: (parent.model.modelData ?? parent.model)[control.textRole] ?? parent.model.modelData ?? ""
            font { pixelSize: Theme.caption; weight: Font.DemiBold }
            color: Theme.secondaryText
            leftPadding: 10
            rightPadding: 10
            verticalAlignment: Text.AlignVCenter
            elide: Text.ElideRight
        }
        Rectangle {
            anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
            height: 1
            color: Theme.border
        }
    }
}
