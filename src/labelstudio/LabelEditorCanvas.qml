pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import Orvane.LabelStudio
import Orvane.Labels
import Orvane.Ui

// The label on the work surface.
Item {
    id: root

    required property LabelStudioScreen screen
    readonly property LabelCanvas elements: screen.canvas
    readonly property LabelDesignerStore designer: screen.designer
    readonly property real pointsPerMM: 8 * designer.zoom
    readonly property real radius: elements.cornerRadius * pointsPerMM
    // While it is somewhere else, Tab comes back to the selected element and not to the first one.
    readonly property bool hasKeyboard: Window.activeFocusItem instanceof EditableLabelElement

    signal elementReached(element: Item)

    // The pane's next control: from here the keyboard changes what is selected.
    function leave() {
        const last = overlays.itemAt(overlays.count - 1)
        last.nextItemInFocusChain().forceActiveFocus(Qt.TabFocusReason)
    }

    implicitWidth: elements.width * pointsPerMM
    implicitHeight: elements.height * pointsPerMM

    // A soft shadow, which would else need the graphics card.
    Repeater {
        model: 14
        Rectangle {
            required property int index
            anchors { fill: parent; margins: 7 - index; topMargin: 14 - index; bottomMargin: -index }
            radius: root.radius + index
            color: Qt.rgba(0, 0, 0, 0.024)
        }
    }
    LabelEditorArtwork {
        canvas: root.elements
        pointsPerMM: root.pointsPerMM

        MouseArea {
            anchors.fill: parent
            acceptedButtons: Qt.LeftButton | Qt.RightButton
            onPressed: forceActiveFocus(Qt.MouseFocusReason)
            onClicked: mouse => {
                if (mouse.button === Qt.LeftButton)
                    root.elements.select("")
                else if (!(pressedButtons & Qt.LeftButton))
                    labelMenu.popup()
            }
        }
    }
    LabelGrid {
        anchors.fill: parent
        spacing: root.designer.gridSpacingMM * root.pointsPerMM
        showsGrid: root.designer.showGrid
        showsGuides: root.designer.showGuides
    }
    Rectangle {
        anchors.fill: parent
        radius: root.radius
        color: "transparent"
        border.color: Qt.alpha(Theme.secondaryText, 0.7)
    }

    Repeater {
        id: overlays
        model: root.elements

        EditableLabelElement {
            canvas: root
            elements: root.elements
            pointsPerMM: root.pointsPerMM
            handles: handleLayer
            activeFocusOnTab: root.hasKeyboard || isSelected || root.elements.selectedElementID === ""
            Accessible.description: qsTr("Die Eingabetaste führt zu den Eigenschaften.")
            Keys.onReturnPressed: root.leave()
            Keys.onEnterPressed: root.leave()
            onMenuRequested: {
                elementMenu.elementID = elementID
                elementMenu.popup()
            }
            onActiveFocusChanged: {
                if (activeFocus && !pressed)
                    root.elementReached(this)
            }
            // A pasted element takes over from the one it was copied from.
            onIsSelectedChanged: {
                if (isSelected && root.hasKeyboard)
                    forceActiveFocus()
            }
        }
    }
    Item {
        id: handleLayer
        anchors.fill: parent
    }

    component PasteItem: MenuItem {
        text: qsTr("Einfügen")
        icon.source: Symbols.url("doc.on.clipboard")
        enabled: root.screen.tools.canPaste
        onTriggered: root.screen.tools.paste()
    }
    Menu {
        id: elementMenu
        property string elementID

        MenuItem {
            text: qsTr("Kopieren")
            icon.source: Symbols.url("doc.on.doc")
            onTriggered: {
                root.elements.select(elementMenu.elementID)
                root.screen.tools.copy()
            }
        }
        PasteItem {}
    }
    Menu {
        id: labelMenu
        PasteItem {}
    }
}
