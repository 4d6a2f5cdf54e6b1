import QtQuick

// Dims the window behind a dialog.
Rectangle {
    color: Qt.rgba(0, 0, 0, 0.5)
}
