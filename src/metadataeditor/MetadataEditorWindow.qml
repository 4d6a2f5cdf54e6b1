import QtQuick
import QtQuick.Controls
import Orvane.MetadataEditor

// An album of the music library in the tag editor. It closes when the editing ends.
ApplicationWindow {
    id: window

    required property MetadataEditorStore store

    title: qsTr("Metadaten bearbeiten")
    modality: Qt.ApplicationModal
    width: Math.min(1320, Screen.desktopAvailableWidth)
    height: Math.min(840, Screen.desktopAvailableHeight - 40)
    minimumWidth: Math.min(1180, Screen.desktopAvailableWidth)
    minimumHeight: Math.min(720, Screen.desktopAvailableHeight - 40)
    onClosing: close => {
        if (store.hasDocument)
            store.close()
        close.accepted = !store.hasDocument
    }

    MetadataEditorView {
        anchors.fill: parent
        store: window.store
        isModal: true
        focus: true
        Keys.onEscapePressed: window.store.close()
    }
    Connections {
        target: window.store
        function onSaved() {
            window.store.close()
        }
        function onClosed() {
            window.close()
        }
    }
}
