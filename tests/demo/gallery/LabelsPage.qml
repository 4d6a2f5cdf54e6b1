pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Gallery
import Orvane.Labels
import Orvane.Ui

ScrollView {
    id: root

    contentWidth: availableWidth

    Flow {
        width: root.availableWidth
        padding: Theme.page
        spacing: Theme.page

        LabelArtwork { labels: GalleryLabels.everyKind; pointsPerMM: 6 }
        LabelArtwork { labels: GalleryLabels.everyKind; pointsPerMM: 2 }
        LabelArtwork { labels: GalleryLabels.set; pointsPerMM: 4 }
        ColumnLayout {
            spacing: Theme.large
            Repeater {
                model: 4
                LabelArtwork {
                    required property int index
                    labels: GalleryLabels.label(index)
                    pointsPerMM: 5
                }
            }
        }
    }
}
