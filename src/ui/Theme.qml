pragma Singleton
import QtQuick

QtObject {
    readonly property color window: "#1c1c1f"
}
