pragma Singleton
import QtQml

// Lets the alerts of a window appear one after the other.
QtObject {
    id: root

    property var waiting: []

    function add(alert) {
        remove(alert)
        waiting.push(alert)
        Qt.callLater(showNext)
    }

    function remove(alert) {
        waiting = waiting.filter(other => other !== alert)
        Qt.callLater(showNext)
    }

    function showNext() {
        const windows = []
        for (const alert of waiting) {
            if (!windows.includes(alert.parent) && alert.parent) {
                windows.push(alert.parent)
                alert.open()
            }
        }
    }
}
