import QtQuick
import QtQuick.Controls.impl

// A system symbol, such as "folder.badge.plus", in one colour. Decoration: assistive technology skips it.
Item {
    id: root

    property string name
    property real size: Theme.headline
    property color color: Theme.text

    implicitWidth: size
    implicitHeight: size

    IconImage {
        anchors.centerIn: parent
        source: Symbols.url(root.name)
        sourceSize { width: root.size; height: root.size }
        color: root.color
    }
}
