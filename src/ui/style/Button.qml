import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.Button {
    id: control

    // While it can't be pressed, it is like any other.
    readonly property bool isAccented: highlighted && enabled
    readonly property color ink: isAccented ? Theme.textOnAccent : palette.buttonText

    implicitWidth: Math.max(implicitBackgroundWidth, implicitContentWidth + leftPadding + rightPadding)
    implicitHeight: Math.max(implicitBackgroundHeight, implicitContentHeight + topPadding + bottomPadding)
    horizontalPadding: display === T.AbstractButton.IconOnly ? 8 : 14
    verticalPadding: 6
    spacing: 7
    opacity: enabled ? 1 : 0.45
    icon { width: 15; height: 15; color: ink }

    T.ToolTip.text: display === T.AbstractButton.IconOnly ? text : ""
    T.ToolTip.visible: hovered && T.ToolTip.text !== ""
    T.ToolTip.delay: 600

    // Qt's button knows only the space bar.
    function press() {
        if (action) {
            action.trigger()
        } else {
            if (checkable)
                toggle()
            clicked()
        }
    }
    Keys.onReturnPressed: press()
    Keys.onEnterPressed: press()

    contentItem: ButtonContent {
        button: control
        color: control.ink
    }
    background: Rectangle {
        readonly property color base: control.isAccented ? Theme.accent
                                    : control.checked ? Theme.selection
                                    : control.flat ? "transparent" : control.palette.button

        implicitHeight: 32
        radius: 6
        color: control.down ? Qt.tint(base, Qt.alpha("black", 0.25))
             : control.hovered ? Qt.tint(base, Qt.alpha("white", 0.08)) : base
        border {
            width: control.flat || control.isAccented ? 0 : 1
            color: control.checked ? Theme.accent : Qt.alpha("white", 0.1)
        }

        FocusRing {
            visible: control.visualFocus
            around: parent.radius
        }
    }
}
