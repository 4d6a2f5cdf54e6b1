import QtQuick
import QtQuick.Layouts
import QtQuick.Controls
import QtQuick.Templates as T
import Orvane.Collection
import Orvane.Ui

// A disc as a card with its cover.
T.AbstractButton {
    id: card

    required property string discID
    required property string mdNumber
    required property string title
    required property string mode
    required property double artworkVersion
    required property bool isSelected

    signal chosen()
    signal activated()
    signal menuRequested()

    implicitHeight: implicitContentHeight + 2 * padding
    padding: 10
    text: title
    Accessible.role: Accessible.ListItem
    Accessible.name: title + ", " + mdNumber + ", " + mode
    onPressed: chosen()
    onDoubleClicked: activated()
    Keys.onReturnPressed: activated()
    Keys.onEnterPressed: activated()
    Keys.onMenuPressed: menuRequested()

    TapHandler {
        acceptedButtons: Qt.RightButton
        onTapped: {
            card.chosen()
            card.menuRequested()
        }
    }

    contentItem: ColumnLayout {
        spacing: 10

        DiscArtworkView {
            discID: card.discID
            artworkVersion: card.artworkVersion
            size: 170
            Layout.alignment: Qt.AlignHCenter
        }
        Label {
            text: card.title
            elide: Text.ElideRight
            font.weight: Font.DemiBold
            Layout.fillWidth: true
        }
        RowLayout {
            NumberLabel {
                text: card.mdNumber
                color: Theme.secondaryText
                font.pixelSize: Theme.caption
                Layout.fillWidth: true
            }
            Label {
                text: card.mode
                color: Theme.secondaryText
                font.pixelSize: Theme.caption
            }
        }
    }
    background: Rectangle {
        radius: 12
        color: card.isSelected ? Qt.alpha(Theme.accent, 0.22)
             : card.hovered ? Theme.raisedSurface : Theme.surface
        border {
            width: 2
            color: card.isSelected ? Theme.accent : "transparent"
        }
    }
}
