import QtQuick
import QtQuick.Templates as T

T.RadioButton {
    id: control

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: Math.max(implicitContentHeight, implicitIndicatorHeight) + topPadding + bottomPadding
    verticalPadding: 4
    spacing: 8
    opacity: enabled ? 1 : 0.45

    T.ToolTip.visible: hovered && T.ToolTip.text !== ""
    T.ToolTip.delay: 600

    indicator: CheckMark {
        x: control.leftPadding
        y: (control.height - height) / 2
        isFocused: control.visualFocus
        isOn: control.checked
        isRound: true
    }
    contentItem: IndicatorText {
        button: control
    }
}
