import QtQuick
import QtQuick.Templates as T

T.Menu {
    id: control

    implicitWidth: Math.max(180, implicitContentWidth + leftPadding + rightPadding)
    implicitHeight: implicitContentHeight + topPadding + bottomPadding
    padding: 5
    margins: 6
    overlap: 2

    delegate: MenuItem { }
    contentItem: ListView {
        // As wide as the widest entry.
        implicitWidth: {
            let widest = 0
            for (let i = 0; i < control.count; ++i)
                widest = Math.max(widest, control.itemAt(i).implicitWidth)
            return widest
        }
        implicitHeight: contentHeight
        model: control.contentModel
        currentIndex: control.currentIndex
        interactive: height < contentHeight
        clip: interactive
        T.ScrollBar.vertical: ScrollBar { }
    }
    background: PopupFrame { }
}
