import QtQuick
import QtQuick.Layouts
import QtQuick.Controls
import Orvane.Collection
import Orvane.Ui

// A disc as a card with its cover.
Card {
    id: card

    required property string discID
    required property string mdNumber
    required property string title
    required property string mode
    required property double artworkVersion

    text: title
    Accessible.name: title + ", " + mdNumber + ", " + mode
    // The menu is for the selected disc.
    onMenuRequested: chosen()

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
}
