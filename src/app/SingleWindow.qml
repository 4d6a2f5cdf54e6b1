import QtQuick

// A window that exists while it is open, and only once: SingleWindow { AboutWindow { … } } and open()
QtObject {
    id: root

    default property Component content
    property Window window

    function open() {
        if (!window) {
            // Without a parent, the garbage collector may come for it in the middle of its destruction.
            window = content.createObject(root) as Window
            window.closing.connect(close => {
                // The window itself is asked first.
                if (!close.accepted)
                    return
                window.destroy()
                window = null
            })
        }
        window.show()
        window.raise()
        window.requestActivate()
    }
}
