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
            const inOrder = root.waiting.filter(alert => alert.goesFirst)
                .concat(root.waiting.filter(alert => !alert.goesFirst))
            const isNext = alert => alert === inOrder.find(other => other.parent === alert.parent)
            // Unanswered: these return when it is their turn again. First, or closing would take the keys.
            inOrder.filter(alert => !isNext(alert)).forEach(alert => alert.close())
            inOrder.filter(isNext).forEach(alert => alert.open())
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
