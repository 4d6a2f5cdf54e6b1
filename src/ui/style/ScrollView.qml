import QtQuick
import QtQuick.Templates as T

T.ScrollView {
    id: control

    implicitWidth: contentWidth + leftPadding + rightPadding
    implicitHeight: contentHeight + topPadding + bottomPadding

    readonly property Item focusedItem: Window.activeFocusItem

    // The keyboard may reach what lies outside the visible part. A focus that only returns, from a menu or another
    // window, moves nothing.
    onFocusedItemChanged: {
        if ([Qt.PopupFocusReason, Qt.ActiveWindowFocusReason].includes(focusedItem?.["focusReason"]))
            return
        const view = contentItem as Flickable
        let ancestor = focusedItem
        while (ancestor && ancestor !== view?.contentItem)
            ancestor = ancestor.parent
        if (!ancestor || focusedItem.height > view.height)
            return
        const place = focusedItem.mapToItem(view.contentItem, 0, 0)
        view.contentY = scrolled(view.contentY, view.height, place.y, focusedItem.height)
        if (view.contentWidth > view.width) {
            const x = scrolled(view.contentX, view.width, place.x, focusedItem.width)
            view.contentX = Math.min(x, view.contentWidth - view.width)
        }
    }

    // Where a view stands so that something lies within it.
    function scrolled(position: real, room: real, start: real, length: real): real {
        const air = 12
        return Math.max(0, Math.min(start - air, Math.max(position, start + length + air - room)))
    }

    T.ScrollBar.vertical: ScrollBar {
        parent: control
        x: control.width - width
        y: control.topPadding
        height: control.availableHeight
    }
    T.ScrollBar.horizontal: ScrollBar {
        parent: control
        x: control.leftPadding
        y: control.height - height
        width: control.availableWidth
    }
}
