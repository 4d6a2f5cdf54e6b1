import QtQuick
import Orvane.Labels
import Orvane.Ui

MenuWindow {
    id: window

    required property MiniDiscTemplateStore store

    title: qsTr("MiniDisc-Vorlagen")
    width: view.implicitWidth
    height: view.implicitHeight
    minimumWidth: width
    maximumWidth: width
    minimumHeight: height
    maximumHeight: height
    onClosing: close => {
        (activeFocusItem as DecimalField)?.commit()
        close.accepted = !store.hasUnsavedTemplate
        question.shown = store.hasUnsavedTemplate
    }

    MiniDiscTemplateManagerView {
        id: view
        anchors.fill: parent
        store: window.store
    }
    DiscardQuestion {
        id: question
        onDiscarded: {
            window.store.hasUnsavedTemplate = false
            window.close()
        }
    }
}
