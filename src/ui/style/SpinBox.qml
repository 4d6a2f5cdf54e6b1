import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.SpinBox {
    id: control

    implicitWidth: Math.max(90, implicitContentWidth + leftPadding + rightPadding)
    implicitHeight: 32
    leftPadding: 8
    rightPadding: 30
    editable: true
    textFromValue: value => String(value)
    opacity: enabled ? 1 : 0.58
    validator: IntValidator {
        bottom: Math.min(control.from, control.to)
        top: Math.max(control.from, control.to)
    }

    T.ToolTip.visible: hovered && T.ToolTip.text !== ""
    T.ToolTip.delay: 600

    contentItem: TextInput {
        text: control.displayText
        readOnly: !control.editable
        validator: control.validator
        inputMethodHints: control.inputMethodHints
        selectByMouse: true
        font: control.font
        color: Theme.text
        selectionColor: Theme.accent
        selectedTextColor: Theme.textOnAccent
        verticalAlignment: TextInput.AlignVCenter
        clip: true
    }
    up.indicator: SpinStep {
        x: control.width - width - 2
        y: 2
        symbol: "chevron.up"
        isPressed: control.up.pressed
        isHovered: control.up.hovered
    }
    down.indicator: SpinStep {
        x: control.width - width - 2
        y: control.height / 2
        symbol: "chevron.down"
        isPressed: control.down.pressed
        isHovered: control.down.hovered
    }
    background: FieldFrame {
        isFocused: control.activeFocus
        isHovered: control.hovered
    }
}
