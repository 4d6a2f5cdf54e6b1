import QtQml

// A button of an Alert. Escape triggers the one in the Cancel role.
QtObject {
    enum Role { Normal, Cancel, Destructive }

    property string text
    property int role: AlertButton.Normal
    signal triggered()
}
