pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Collection
import Orvane.Library
import Orvane.Ui

// Everything that is known of the selected disc, to read.
Item {
    id: pane

    required property DiscLibraryStore store
    readonly property string shownDisc: disc.discID

    onShownDiscChanged: (page.contentItem as Flickable).contentY = 0

    component Heading: Label {
        font { pixelSize: Theme.headline; weight: Font.DemiBold }
        Accessible.role: Accessible.Heading
    }

    DiscDetails {
        id: disc
        store: pane.store
    }
    EmptyState {
        anchors.fill: parent
        visible: !disc.hasDisc
        symbol: "sidebar.right"
        title: qsTr("MiniDisc auswählen")
    }
    ScrollColumn {
        id: page
        anchors.fill: parent
        visible: disc.hasDisc
        activeFocusOnTab: true
        Keys.onUpPressed: ScrollBar.vertical.decrease()
        Keys.onDownPressed: ScrollBar.vertical.increase()
        background: Rectangle {
            color: "transparent"
            radius: 6
            border { width: page.visualFocus ? 2 : 0; color: Theme.accent }
        }
        margin: 22
        rowSpacing: 18

        RowLayout {
            spacing: 16
            Layout.fillWidth: true

            DiscArtworkView {
                discID: disc.discID
                artworkVersion: disc.artworkVersion
                size: 112
                Layout.alignment: Qt.AlignTop
            }
            ColumnLayout {
                spacing: 6
                Layout.alignment: Qt.AlignTop
                Layout.fillWidth: true

                Label {
                    text: disc.title
                    font { pixelSize: Theme.title - 3; weight: Font.Bold }
                    wrapMode: Text.Wrap
                    Layout.fillWidth: true
                    Accessible.role: Accessible.Heading
                }
                Label {
                    text: disc.artist
                    color: Theme.secondaryText
                    wrapMode: Text.Wrap
                    Layout.fillWidth: true
                }
                NumberLabel {
                    text: disc.mdNumber
                    font.pixelSize: Theme.caption
                    horizontalPadding: 7
                    verticalPadding: 3
                    background: Rectangle {
                        radius: height / 2
                        color: Theme.raisedSurface
                    }
                }
            }
        }
        Divider {}
        FactList {
            facts: disc.facts
        }
        Divider {}
        Heading {
            text: qsTr("Tracks")
        }
        Label {
            visible: disc.tracks.length === 0
            text: qsTr("Noch keine Tracks erfasst")
            color: Theme.secondaryText
        }
        // Not a layout, which would read rows that are gone.
        Column {
            id: trackList
            visible: disc.tracks.length > 0
            Layout.fillWidth: true
            Layout.topMargin: -Theme.medium

            Repeater {
                model: disc.tracks
                ColumnLayout {
                    id: track

                    required property int index
                    required property var modelData

                    spacing: 0
                    width: trackList.width

                    Divider {
                        visible: track.index > 0
                    }
                    RowLayout {
                        spacing: 10
                        Layout.topMargin: 7
                        Layout.bottomMargin: 7

                        Label {
                            text: track.modelData.number
                            color: Theme.secondaryText
                            horizontalAlignment: Text.AlignRight
                            Layout.preferredWidth: 28
                            Layout.alignment: Qt.AlignTop
                        }
                        ColumnLayout {
                            spacing: 2

                            Label {
                                text: track.modelData.title
                                wrapMode: Text.Wrap
                                Layout.fillWidth: true
                            }
                            Label {
                                visible: text !== ""
                                text: track.modelData.artist
                                color: Theme.secondaryText
                                font.pixelSize: Theme.caption
                                wrapMode: Text.Wrap
                                Layout.fillWidth: true
                            }
                        }
                        NumberLabel {
                            text: track.modelData.duration
                            color: Theme.secondaryText
                            font.pixelSize: Theme.caption
                            topPadding: 2
                            Layout.alignment: Qt.AlignTop
                        }
                    }
                }
            }
        }
        Divider {
            visible: disc.notes !== ""
        }
        Heading {
            visible: disc.notes !== ""
            text: qsTr("Notizen")
        }
        TextArea {
            visible: disc.notes !== ""
            text: disc.notes
            readOnly: true
            activeFocusOnTab: false
            padding: 0
            background: null
            Accessible.name: qsTr("Notizen")
            Layout.fillWidth: true
        }
    }
}
