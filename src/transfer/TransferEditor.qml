pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Transfer
import Orvane.Ui

// How the disc is to be recorded, and what will be on it.
ColumnLayout {
    id: root

    required property TransferStore store
    required property TransferScreen screen

    spacing: Theme.small

    RowLayout {
        enabled: !root.store.isTransferring
        spacing: Theme.medium
        Layout.leftMargin: Theme.page
        Layout.rightMargin: Theme.page

        TextField {
            placeholderText: qsTr("Disc-Titel nach Transfer")
            text: root.store.discTitle
            onTextEdited: root.store.discTitle = text
            Layout.fillWidth: true
            Layout.maximumWidth: 420
        }
        ComboBox {
            Accessible.name: qsTr("Zielmodus")
            model: root.screen.modes
            textRole: "text"
            currentIndex: root.screen.mode
            onActivated: index => {
                root.screen.chooseMode(index)
                currentIndex = Qt.binding(() => root.screen.mode)
            }
            onModelChanged: currentIndex = Qt.binding(() => root.screen.mode)
        }
    }
    Label {
        visible: text !== ""
        text: root.screen.titleNotice
        font.pixelSize: Theme.caption
        color: Theme.warning
        wrapMode: Text.Wrap
        Layout.fillWidth: true
        Layout.leftMargin: Theme.page
        Layout.rightMargin: Theme.page
    }
    Label {
        text: root.screen.modeInformation
        font.pixelSize: Theme.caption
        color: Theme.secondaryText
        wrapMode: Text.Wrap
        Layout.fillWidth: true
        Layout.leftMargin: Theme.page
        Layout.rightMargin: Theme.page
    }
    RowLayout {
        Layout.leftMargin: Theme.page
        Layout.rightMargin: Theme.page

        CheckBox {
            text: qsTr("Tracknummer vor Titel schreiben")
            enabled: !root.store.isTransferring
            checked: root.store.prefixTrackNumbers
            onToggled: root.store.prefixTrackNumbers = checked
            Layout.fillWidth: true
        }
        Label {
            text: root.screen.newTitlesText
            color: Theme.secondaryText
            font.pixelSize: Theme.callout
        }
    }
    Notice { text: root.screen.capabilityNotice }
    Notice { text: root.screen.qualityNotice }

    ListView {
        id: list

        Layout.fillWidth: true
        Layout.fillHeight: true
        leftMargin: Theme.page
        rightMargin: Theme.page
        bottomMargin: Theme.medium
        clip: true
        spacing: 2
        boundsBehavior: Flickable.StopAtBounds
        model: root.screen.rows
        Accessible.role: Accessible.List
        Accessible.name: qsTr("Tracks")
        ScrollBar.vertical: ScrollBar { }

        // Where rows disappear below the settings.
        Rectangle {
            parent: list
            z: 2
            visible: !list.atYBeginning
            x: list.leftMargin
            width: list.width - list.leftMargin - list.rightMargin
            height: 1
            color: Theme.border
        }

        // Stays in sight when the list gets smaller, until the user looks elsewhere.
        property int neededRow: -1
        property int neededPlace: ListView.Contain
        readonly property int recordedRow: root.screen.recordedRow

        function keepInSight(row, place) {
            neededRow = row
            neededPlace = place
            showNeededRow()
        }

        function showNeededRow() {
            // The list knows the heights of rows only once it has shown them.
            for (let attempt = 0; neededRow >= 0 && attempt < 3; ++attempt) {
                forceLayout()
                positionViewAtIndex(neededRow, neededPlace)
            }
        }

        // In the end, what has moved from the new tracks to those on the disc.
        onRecordedRowChanged: recordedRow < 0 ? keepInSight(root.screen.rows.newTracksRow(), ListView.Center)
                                              : keepInSight(recordedRow, ListView.Contain)
        onHeightChanged: showNeededRow()
        onMovementStarted: neededRow = -1

        // What was just chosen is what the user wants to check.
        Connections {
            target: root.screen
            function onImported() {
                list.keepInSight(root.screen.rows.newTracksRow(), ListView.Beginning)
            }
        }

        delegate: TransferRow {
            store: root.store
            isRecording: index === list.recordedRow
        }
    }

    component Notice: StatusLine {
        visible: text !== ""
        kind: "warning"
        Layout.fillWidth: true
        Layout.leftMargin: Theme.page
        Layout.rightMargin: Theme.page
    }
}
