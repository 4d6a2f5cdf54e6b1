// The screens reach "view" from within their components, which a Loader can't do with bound ones.
// qmllint disable unqualified
import QtQuick
import QtQuick.Controls
import Orvane.App
import Orvane.Collection
import Orvane.NetMD
import Orvane.Transfer
import Orvane.Ui

// The sidebar and the chosen module's screen, which is made afresh each time that it is chosen.
SplitView {
    id: view

    required property RootStore root
    required property ProgramStore program

    Sidebar {
        root: view.root
        SplitView.minimumWidth: 190
        SplitView.preferredWidth: 220
        SplitView.maximumWidth: 260
    }

    Loader {
        SplitView.fillWidth: true
        sourceComponent: {
            switch (view.root.destination) {
            case RootStore.Collection:
                return collection;
            case RootStore.MiniDisc:
                return miniDisc;
            case RootStore.Transfers:
                return transfer;
            case RootStore.Settings:
                return settings;
            }
            return null;
        }
    }

    Alert {
        shown: view.root.collection.errorMessage !== ""
        title: "Orvane"
        text: view.root.collection.errorMessage
        onDismissed: view.root.collection.errorMessage = ""
    }

    Component {
        id: collection

        CollectionView {
            store: view.root.collection
        }
    }

    Component {
        id: miniDisc

        MiniDiscView {
            store: view.root.netMD
            libraryStore: view.root.collection
            labelSourceReference: view.root.discLabelWorkflowReference
        }
    }

    Component {
        id: transfer

        TransferView {
            store: view.root.transfer
            netMDStore: view.root.netMD
            libraryStore: view.root.collection
        }
    }

    Component {
        id: settings

        SettingsView {
            store: view.root.settings
            program: view.program
            recorder: view.root.netMD
        }
    }
}
