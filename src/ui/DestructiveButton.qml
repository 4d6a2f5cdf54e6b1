import QtQuick.Controls

// For what cannot be undone.
Button {
    palette.buttonText: Theme.error
}
