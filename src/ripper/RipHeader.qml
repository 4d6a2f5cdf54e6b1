import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ripper
import Orvane.Ui

// Which album it is, and who says so.
RowLayout {
    id: root

    required property CDRipperStore store
    readonly property RipperMetadata metadata: store.metadata

    spacing: Theme.large

    ArtworkView {
        bytes: root.metadata.cover
        size: 82
        Accessible.role: Accessible.Graphic
        Accessible.name: qsTr("Albumcover")
    }
    ColumnLayout {
        spacing: 3

        Label {
            text: root.metadata.albumTitle
            font { pixelSize: Theme.headline; weight: Font.DemiBold }
            elide: Text.ElideRight
            Layout.fillWidth: true
        }
        Label {
            text: root.metadata.year === "" ? root.metadata.albumArtist
                                            : root.metadata.albumArtist + " · " + root.metadata.year
            color: Theme.secondaryText
            elide: Text.ElideRight
            Layout.fillWidth: true
        }
        Label {
            text: root.store.discSummary
            font.pixelSize: Theme.caption
            color: Theme.secondaryText
            elide: Text.ElideRight
            Layout.fillWidth: true
        }
        Label {
            readonly property string source: qsTr("Metadatenquelle: %1").arg(root.metadata.source)

            text: root.metadata.statusMessage === "" ? source : source + " · " + root.metadata.statusMessage
            font.pixelSize: Theme.caption
            color: Theme.tertiaryText
            elide: Text.ElideRight
            Layout.fillWidth: true
        }
    }
    BusyIndicator {
        visible: root.store.isRefreshing || root.metadata.isSearching
        Layout.preferredWidth: 24
        Layout.preferredHeight: 24
    }
}
