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

        // Sideways where the window is too narrow for all three panes.
        Flickable {
            id: sideways

            readonly property Item focusedItem: Window.activeFocusItem

            function moveTo(x: real) {
                contentX = Math.max(0, Math.min(x, contentWidth - width))
            }

            clip: true
            // The panes have their own use for a pressed mouse.
            interactive: false
            contentWidth: Math.max(width, 1152)
            contentHeight: height
            ScrollBar.horizontal: ScrollBar { id: bar }
            Layout.fillWidth: true
            Layout.fillHeight: true
            onWidthChanged: moveTo(contentX)
            // The keyboard may reach what lies outside the visible part.
            onFocusedItemChanged: {
                let ancestor = focusedItem
                while (ancestor && ancestor !== contentItem)
                    ancestor = ancestor.parent
                if (!ancestor)
                    return
                const left = focusedItem.mapToItem(contentItem, 0, 0).x
                const air = 14
                moveTo(Math.min(left - air, Math.max(contentX, left + focusedItem.width + air - width)))
            }

            WheelHandler {
                orientation: Qt.Horizontal
                acceptedDevices: PointerDevice.Mouse | PointerDevice.TouchPad
                onWheel: event => sideways.moveTo(sideways.contentX - event.angleDelta.x / 2)
            }

            SplitView {
                width: sideways.contentWidth
                height: sideways.height - (bar.size < 1 ? bar.height : 0)

                Item {
                    SplitView.minimumWidth: 260
                    SplitView.preferredWidth: 280
                    SplitView.maximumWidth: 440

                    SourcePane {
                        anchors { fill: parent; topMargin: 14; bottomMargin: 14 }
                        store: view.store
                    }
                }
                Item {
                    SplitView.minimumWidth: 560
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
                                elide: Text.ElideRight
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
                    SplitView.minimumWidth: 330
                    SplitView.preferredWidth: 330
                    SplitView.maximumWidth: 560

                    ReleasePane {
                        anchors { fill: parent; margins: 14 }
                        lookup: view.store.lookup
                    }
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
                    text: view.isModal ? qsTr("Abbrechen") : qsTr("Verwerfen")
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
