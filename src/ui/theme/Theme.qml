pragma Singleton
import QtQuick

QtObject {
    readonly property color window: "#1b1c1f"
    readonly property color sidebar: "#161719"
    readonly property color surface: "#232529"
    readonly property color raisedSurface: "#2e3035"
    readonly property color border: "#3b3e44"
    readonly property color field: "#0f1012"

    readonly property color text: "#ececee"
    readonly property color secondaryText: "#a9acb3"
    readonly property color tertiaryText: "#868a92"

    readonly property color accent: "#69c3d8"
    readonly property color textOnAccent: "#0c2329"
    readonly property color selection: Qt.alpha(accent, 0.2)
    readonly property color success: "#6fcb8b"
    readonly property color warning: "#efa94d"
    readonly property color error: "#f2766f"

    // How a message of some kind is coloured: "success", "warning", "error", "active" or any other.
    function tint(kind) {
        return ({ success, warning, error, active: accent })[kind] ?? secondaryText
    }

    // Font sizes in pixels
    readonly property int title: 22
    readonly property int headline: 16
    readonly property int body: Application.font.pixelSize
    readonly property int callout: 13
    readonly property int caption: 12
    readonly property int smallCaption: 11

    // Spacings
    readonly property int small: 6
    readonly property int medium: 12
    readonly property int large: 18
    readonly property int page: 24
}
