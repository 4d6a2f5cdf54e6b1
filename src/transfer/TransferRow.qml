// The kinds of rows reach "root" from within their components, which a Loader can't do with bound ones.
// qmllint disable unqualified
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Transfer
import Orvane.Ui

// A row of the disc as it will be: a heading, a track that is on it, or a new one that can be edited.
Loader {
    id: root

    required property TransferStore store
    required property int index
    required property int kind
    required property string trackID
    required property int number
    required property string title
    required property string details
    required property real durationSeconds
    required property string warning
    required property bool isRecorded
    required property bool isFixed
    required property bool canMoveUp
    required property bool canMoveDown
    // Right now.
    property bool isRecording: false

    readonly property ListView view: ListView.view as ListView
    readonly property string numberText: String(number).padStart(2, "0")

    width: view ? view.width - view.leftMargin - view.rightMargin : 0
    onIndexChanged: TabOrder.follow(root)
    Component.onCompleted: TabOrder.follow(root)
    sourceComponent: {
        switch (kind) {
        case TransferListModel.Heading:
            return heading;
        case TransferListModel.DiscTrack:
            return discTrack;
        case TransferListModel.NewTrack:
            return newTrack;
        }
        return hint;
    }

    Component {
        id: heading

        RowLayout {
            Label {
                text: root.title
                font { pixelSize: Theme.headline; weight: Font.DemiBold }
                topPadding: Theme.medium
                bottomPadding: Theme.small
                Accessible.role: Accessible.Heading
                Layout.fillWidth: true
                Layout.alignment: Qt.AlignBaseline
            }
            Label {
                text: root.details
                font.pixelSize: Theme.caption
                color: Theme.secondaryText
                Layout.alignment: Qt.AlignBaseline
            }
        }
    }

    Component {
        id: discTrack

        RowLayout {
            spacing: Theme.medium

            NumberLabel {
                text: root.numberText
                color: Theme.tertiaryText
                font.pixelSize: Theme.callout
                Layout.leftMargin: 10
                Layout.minimumWidth: 26
            }
            Label {
                text: root.title
                font.pixelSize: Theme.callout
                topPadding: 4
                bottomPadding: 4
                Layout.fillWidth: true
            }
            Label {
                text: root.details
                font.pixelSize: Theme.callout
                color: Theme.secondaryText
            }
            NumberLabel {
                text: Formats.duration(root.durationSeconds)
                font.pixelSize: Theme.callout
                color: Theme.secondaryText
                Layout.rightMargin: 10
            }
        }
    }

    Component {
        id: newTrack

        NewTrackRow {
            store: root.store
            trackID: root.trackID
            numberText: root.numberText
            title: root.title
            details: root.details
            durationSeconds: root.durationSeconds
            warning: root.warning
            isRecorded: root.isRecorded
            isRecording: root.isRecording
            isFixed: root.isFixed
            canMoveUp: root.canMoveUp
            canMoveDown: root.canMoveDown
            // The Tab key also leads to rows that are out of sight.
            onEditingStarted: root.view.positionViewAtIndex(root.index, ListView.Contain)
        }
    }

    Component {
        id: hint

        Label {
            text: root.title
            font.pixelSize: Theme.callout
            color: Theme.secondaryText
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
            topPadding: Theme.large
            bottomPadding: Theme.large
        }
    }
}
