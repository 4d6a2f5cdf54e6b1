import QtQuick
import QtQuick.Controls
import QtQuick.Layouts

// Rows below one another that scroll when there is no room for them; the body of most pages.
//   ScrollColumn { FormSection { … } FormSection { … } }
ScrollView {
    id: root

    property real margin: Theme.page
    property real maximumWidth: 720
    property alias rowSpacing: column.spacing
    default property alias rows: column.data

    contentWidth: availableWidth
    contentHeight: column.implicitHeight + 2 * margin

    ColumnLayout {
        id: column
        x: (root.availableWidth - width) / 2
        y: root.margin
        width: Math.min(root.availableWidth - 2 * root.margin, root.maximumWidth)
        spacing: Theme.page
    }
}
