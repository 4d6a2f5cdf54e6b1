import QtQuick

// One line of the sidebar and the screen that it opens.
QtObject {
    required property int destination
    required property string group
    required property string title
    required property string symbol
    required property Component screen
}
