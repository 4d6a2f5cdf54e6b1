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
        const top = focusedItem.mapToItem(view.contentItem, 0, 0).y
        const air = 12
        view.contentY = Math.max(0, Math.min(top - air, Math.max(view.contentY, top + focusedItem.height + air - view.height)))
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
