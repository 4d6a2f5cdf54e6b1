import QtQuick
import QtQuick.Controls
import Orvane.Ui

ApplicationWindow {
    width: 980
    height: 640
    visible: true
    color: Theme.window
}
