import QtQuick
import QtQuick.Controls

// Starts a job and, while that runs, cancels it.
//   StartButton {
//       startText: qsTr("Als FLAC rippen")
//       isRunning: store.isRipping
//       canStart: store.ripHindrance === ""
//       onStarted: store.startRip()
//       onCancelled: store.cancelRip()
//   }
Button {
    id: root

    required property string startText
    property url startIcon
    required property bool isRunning
    property bool canStart: true
    signal started()
    signal cancelled()

    text: isRunning ? qsTr("Abbrechen") : startText
    icon.source: isRunning ? "" : startIcon
    highlighted: !isRunning
    enabled: isRunning || canStart
    onIsRunningChanged: change.restart()
    // After another window, or once it can be pressed again, Qt gives the focus back without showing it.
    onActiveFocusChanged: {
        if (activeFocus && focusReason !== Qt.MouseFocusReason)
            focusReason = Qt.TabFocusReason
    }
    onClicked: {
        // A key pressed long after the click isn't meant for a button that doesn't show its focus.
        if (!visualFocus)
            focus = false
        // The second half of a double click isn't meant for what the first has made of the button.
        if (change.running)
            return
        if (isRunning)
            cancelled()
        else
            started()
    }

    Timer {
        id: change
        interval: Application.styleHints.mouseDoubleClickInterval
    }
}
