import QtQuick

// A window that exists while it is open, and only once: SingleWindow { AboutWindow { … } } and open()
QtObject {
    default property Component content
    property Window window

    function open() {
        if (!window) {
            window = content.createObject() as Window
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
