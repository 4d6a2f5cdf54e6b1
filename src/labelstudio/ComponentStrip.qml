pragma ComponentBehavior: Bound
import QtQuick
import Orvane.LabelStudio

// The labels of the set beside one another.
ListView {
    id: strip

    required property LabelStudioScreen screen

    implicitHeight: 138
    orientation: ListView.Horizontal
    spacing: 10
    leftMargin: 10
    rightMargin: 10
    clip: true
    activeFocusOnTab: true
    boundsBehavior: Flickable.StopAtBounds
    model: screen.cards
    Accessible.role: Accessible.List
    Accessible.name: qsTr("Labels des Sets")

    WheelHandler {
        onWheel: event => {
            const end = strip.originX + strip.contentWidth + strip.rightMargin - strip.width
            strip.contentX = Math.max(strip.originX - strip.leftMargin, Math.min(end, strip.contentX - event.angleDelta.y))
        }
    }

    delegate: LabelSetComponentCard {
        required property int index
        required property string profileID

        y: 10
        focus: ListView.isCurrentItem
        isSelected: profileID === strip.screen.labelProfileID
        onIsSelectedChanged: {
            if (isSelected)
                strip.currentIndex = index
        }
        onChosen: forceActiveFocus(Qt.MouseFocusReason)
        onClicked: strip.screen.chooseLabel(profileID)
        onActivated: strip.screen.chooseLabel(profileID)
    }
}
