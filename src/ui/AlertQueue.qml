pragma Singleton
import QtQml

// Lets the alerts of a window appear one after the other.
QtObject {
    id: root

    property var waiting: []

    // Not at once: a store changes its texts one by one, and the alert is to show the last state.
    readonly property Timer next: Timer {
        interval: 0
        onTriggered: {
            const windows = []
            for (const alert of root.waiting) {
                if (!windows.includes(alert.parent)) {
                    windows.push(alert.parent)
                    alert.open()
                }
            }
        }
    }

    function add(alert) {
        waiting = waiting.filter(other => other !== alert).concat(alert)
        next.start()
    }

    function remove(alert) {
        waiting = waiting.filter(other => other !== alert)
        next.start()
    }
}
