import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Labels
import Orvane.Ui

// One label of the set; chosen, it is edited.
Card {
    id: card

    required property string title
    required property string sizeText
    required property bool isBlank
    required property labelCombinedSet labels
    required property real widthMM
    required property real heightMM

    width: 155
    height: 118
    padding: 8
    Accessible.name: title + ", " + sizeText

    contentItem: ColumnLayout {
        spacing: 6

        RowLayout {
            Label {
                text: card.title
                font { pixelSize: Theme.caption; weight: Font.DemiBold }
                Layout.fillWidth: true
            }
            Label {
                visible: card.isBlank
                text: qsTr("Leer")
                color: Theme.secondaryText
                font.pixelSize: Theme.smallCaption
            }
        }
        Item {
            Layout.fillWidth: true
            Layout.fillHeight: true

            LabelArtwork {
                anchors.centerIn: parent
                labels: card.labels
                pointsPerMM: Math.max(0.1, Math.min((parent.width - 8) / card.widthMM, (parent.height - 8) / card.heightMM))
            }
        }
        NumberLabel {
            text: card.sizeText
            color: Theme.secondaryText
            font.pixelSize: Theme.smallCaption
            Layout.alignment: Qt.AlignHCenter
        }
    }
}
