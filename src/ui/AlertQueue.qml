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
            const inOrder = root.waiting.filter(alert => alert.goesFirst)
                .concat(root.waiting.filter(alert => !alert.goesFirst))
            for (const alert of inOrder) {
                if (windows.includes(alert.parent)) {
                    // Unanswered: it returns when it is its turn again.
                    alert.close()
                } else {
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
