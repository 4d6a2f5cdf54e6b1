import QtQuick
import QtQuick.Controls
import Orvane.App
import Orvane.Printing
import Orvane.Ui
import Orvane.Workflow

// The sidebar and the chosen module's screen, which is made afresh each time that it is chosen.
SplitView {
    id: view

    required property RootStore root
    required property ProgramStore program

    readonly property Destinations destinations: Destinations {
        root: view.root
        program: view.program
    }

    Sidebar {
        root: view.root
        destinations: view.destinations
        SplitView.minimumWidth: 190
        SplitView.preferredWidth: 220
        SplitView.maximumWidth: 260
    }

    Loader {
        SplitView.fillWidth: true
        sourceComponent: view.destinations.entries[view.destinations.current].screen
    }

    Alert {
        shown: view.root.collection.errorMessage !== ""
        title: "Orvane"
        text: view.root.collection.errorMessage
        onDismissed: view.root.collection.errorMessage = ""
    }

    // Also of a print whose sheet was closed, wherever the user is by then.
    Alert {
        shown: view.root.labelDesigner.statusMessage !== ""
        title: "Label Studio"
        text: view.root.labelDesigner.statusMessage
        waitsForUser: true
        onDismissed: view.root.labelDesigner.statusMessage = ""
    }

    LabelSetPrintOverview {
        store: view.root.labelPrinting
    }

    EraseQuestion {
        screen: view.root.workflowScreen
    }
}
