pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.MetadataEditor
import Orvane.Ripper
import Orvane.Ui

// The releases that the disc may be.
Sheet {
    id: root

    required property RipperMetadata metadata
    signal editRequested()

    shown: metadata.isResultsPresented
    title: qsTr("MusicBrainz-Ergebnisse")
    maximumWidth: 700
    onRejected: metadata.isResultsPresented = false
    onOpened: {
        for (let row = 0; row < list.count; ++row) {
            if ((list.itemAtIndex(row) as ReleaseRow)?.isChosen)
                list.currentIndex = row
        }
        list.forceActiveFocus(Qt.TabFocusReason)
    }
    buttons: [
        Button {
            text: qsTr("Im Metadateneditor öffnen")
            onClicked: {
                root.reject()
                root.editRequested()
            }
        },
        Button { text: qsTr("Abbrechen"); onClicked: root.reject() },
        Button {
            text: qsTr("Übernehmen")
            highlighted: true
            enabled: root.metadata.hasSelectedRelease
            onClicked: if (root.metadata.applySelectedRelease()) root.reject()
        }
    ]

    RowLayout {
        spacing: Theme.large
        Layout.fillWidth: true

        Label {
            text: qsTr("Wähle die passende Veröffentlichung aus. Die Daten werden erst mit „Übernehmen“ angewendet.")
            color: Theme.secondaryText
            wrapMode: Text.Wrap
            // The label is first measured on one line, and would stay cut to that.
            elide: Text.ElideNone
            Layout.fillWidth: true
            Layout.alignment: Qt.AlignTop
        }
        CoverPreview {
            cover: root.metadata.selectedCover
            isLoading: root.metadata.isLoadingCover
            status: root.metadata.selectedCoverStatus
            size: 82
        }
    }
    ListView {
        id: list

        clip: true
        spacing: Theme.small
        model: root.metadata.releases
        activeFocusOnTab: true
        currentIndex: -1 // Nothing is chosen by opening.
        focus: true
        boundsBehavior: Flickable.StopAtBounds
        ScrollBar.vertical: ScrollBar { }
        Accessible.role: Accessible.List
        Accessible.name: root.title
        Layout.fillWidth: true
        Layout.preferredHeight: 300

        delegate: ReleaseRow {
            required property string releaseID
            required property string artist
            required property string medium
            required property string facts

            isChosen: root.metadata.selectedReleaseID === releaseID
            lines: [artist, medium, facts]
            onChosen: root.metadata.selectRelease(releaseID)
            // The sheet applies it.
            Keys.onReturnPressed: event => event.accepted = false
            Keys.onEnterPressed: event => event.accepted = false
        }
    }
}
