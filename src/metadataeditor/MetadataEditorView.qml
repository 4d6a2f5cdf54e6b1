import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.MetadataEditor
import Orvane.Ui

// An album's tags beside those of a release at MusicBrainz.
FocusScope {
    id: view

    required property MetadataEditorStore store
    // In a window of its own, which ends with the editing.
    property bool isModal: false

    function save() {
        if (store.canSave)
            store.save()
    }

    Keys.onReturnPressed: save()
    Keys.onEnterPressed: save()

    EmptyState {
        anchors.fill: parent
        visible: !view.store.hasDocument
        symbol: "tag"
        title: qsTr("Keine Metadatenquelle geöffnet")
        text: qsTr("Öffne ein Album aus Musik oder die eingelegte Audio-CD im Metadaten-Editor.")
    }
    ColumnLayout {
        anchors.fill: parent
        visible: view.store.hasDocument
        spacing: 0

        PageHeader {
            title: view.isModal ? qsTr("Metadaten bearbeiten") : qsTr("Metadaten")

            Label {
                visible: view.isModal
                text: view.store.albumFields.album
                color: Theme.secondaryText
                elide: Text.ElideRight
                Layout.maximumWidth: 500
            }
        }
        Rectangle {
            color: Theme.border
            implicitHeight: 1
            Layout.fillWidth: true
        }

        SplitView {
            id: panes

            // Where there is no room, the outer panes shrink first, the fields between them after that.
            readonly property real outerRoom: Math.max(410, Math.min(590, width - 560))

            Layout.fillWidth: true
            Layout.fillHeight: true

            Item {
                id: source

                SplitView.minimumWidth: panes.outerRoom * 0.44
                SplitView.preferredWidth: Math.max(SplitView.minimumWidth, Math.min(320, panes.width * 0.23))
                SplitView.maximumWidth: Math.max(SplitView.minimumWidth, Math.min(440, panes.width - 900))

                SourcePane {
                    anchors { fill: parent; topMargin: 14; bottomMargin: 14 }
                    store: view.store
                }
            }
            Item {
                SplitView.fillWidth: true

                ScrollColumn {
                    anchors.fill: parent
                    margin: Theme.large
                    maximumWidth: 900
                    rowSpacing: Theme.large

                    RowLayout {
                        Label {
                            text: qsTr("Lokale Metadaten ↔ MusicBrainz")
                            font { pixelSize: Theme.headline; weight: Font.DemiBold }
                            wrapMode: Text.Wrap
                            Layout.fillWidth: true
                        }
                        Button {
                            text: qsTr("Alles übernehmen")
                            enabled: view.store.lookup.hasRelease
                            onClicked: view.store.applyAllFromMusicBrainz()
                        }
                    }
                    AlbumFields {
                        store: view.store
                    }
                    Divider { }
                    TrackFields {
                        visible: view.store.selectedIndex >= 0
                        store: view.store
                    }
                    EmptyState {
                        visible: view.store.selectedIndex < 0
                        symbol: "music.note"
                        title: qsTr("Track auswählen")
                        Layout.fillWidth: true
                    }
                    Divider { }
                    CoverComparison {
                        store: view.store
                    }
                }
            }
            Item {
                SplitView.minimumWidth: panes.outerRoom * 0.56
                SplitView.preferredWidth: Math.max(SplitView.minimumWidth, Math.min(400, panes.width * 0.27))
                SplitView.maximumWidth: Math.max(SplitView.minimumWidth, Math.min(560, panes.width - source.width - 570))

                ReleasePane {
                    anchors { fill: parent; margins: 14 }
                    lookup: view.store.lookup
                }
            }
        }

        Rectangle {
            color: Theme.sidebar
            implicitHeight: saveBar.implicitHeight + 2 * Theme.medium
            Layout.fillWidth: true

            RowLayout {
                id: saveBar

                anchors { fill: parent; margins: Theme.medium; leftMargin: Theme.page; rightMargin: Theme.page }
                spacing: Theme.medium

                Label {
                    text: view.store.statusMessage
                    font.pixelSize: Theme.callout
                    color: Theme.secondaryText
                    wrapMode: Text.Wrap
                    maximumLineCount: 2
                    elide: Text.ElideRight
                    Layout.fillWidth: true
                }
                BusyIndicator {
                    visible: view.store.isSaving
                    Layout.preferredWidth: 20
                    Layout.preferredHeight: 20
                }
                Button {
                    text: !view.isModal ? qsTr("Verwerfen") : view.store.isSaved ? qsTr("Schließen") : qsTr("Abbrechen")
                    enabled: !view.store.isSaving
                    onClicked: view.isModal ? view.store.close() : view.store.discardChanges()
                }
                Button {
                    text: qsTr("Speichern")
                    highlighted: true
                    enabled: view.store.canSave
                    onClicked: view.store.save()
                }
            }
        }
    }

    component Divider: Rectangle {
        color: Theme.border
        implicitHeight: 1
        Layout.fillWidth: true
    }

    Alert {
        shown: view.store.errorMessage !== ""
        title: qsTr("Metadaten")
        text: view.store.errorMessage
        onDismissed: view.store.errorMessage = ""
    }
    Alert {
        shown: view.store.asksToDiscard
        title: qsTr("Änderungen verwerfen?")
        text: qsTr("Die Änderungen an „%1“ sind noch nicht gespeichert.").arg(view.store.title)
        AlertButton {
            text: qsTr("Verwerfen")
            role: AlertButton.Destructive
            onTriggered: view.store.answerDiscard(true)
        }
        AlertButton {
            text: qsTr("Weiter bearbeiten")
            role: AlertButton.Cancel
            onTriggered: view.store.answerDiscard(false)
        }
    }
}
