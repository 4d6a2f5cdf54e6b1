import QtQuick

// A row of a TableList; see there. Its items take the widths of the columns.
ListRow {
    id: root

    default property alias cells: row.data
    readonly property TableList table: view as TableList

    horizontalPadding: table?.rowPadding ?? 0
    Accessible.name: Array.from(row.children).map(cell => cell.text ?? "").filter(text => text !== "").join(", ")
    contentItem: Item {
        implicitHeight: row.implicitHeight
    }

    Row {
        id: row
        parent: root.contentItem
        height: parent.height
        spacing: root.table?.columnSpacing ?? 0

        Component.onCompleted: {
            for (let i = 0; i < children.length; ++i) {
                children[i].width = Qt.binding(() => root.table?.columnWidths[i] ?? 0)
                children[i].visible = Qt.binding(() => !root.table?.columns[i].hidden)
                children[i].anchors.verticalCenter = verticalCenter
                if (root.table?.columns[i].alignRight)
                    children[i].horizontalAlignment = Text.AlignRight
            }
        }
    }
}
