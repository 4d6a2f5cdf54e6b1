// The screens reach "destinations" from within their components, which a Loader can't do with bound ones.
// qmllint disable unqualified
import QtQuick
import Orvane.App
import Orvane.Backup
import Orvane.Collection
import Orvane.LabelStudio
import Orvane.MetadataEditor
import Orvane.Music
import Orvane.NetMD
import Orvane.Ripper
import Orvane.Studio
import Orvane.Transfer
import Orvane.Workflow

// Where the sidebar leads, in its order. A new screen needs its entry here and a value in
// RootStore.SidebarDestination.
QtObject {
    id: destinations

    required property RootStore root
    required property ProgramStore program

    readonly property int current: {
        for (let index = 0; index < entries.length; ++index)
            if (entries[index].destination === root.destination)
                return index;
        return 0;
    }

    readonly property list<Destination> entries: [
        Destination {
            destination: RootStore.Collection
            group: qsTr("Bibliothek")
            title: qsTr("MiniDisc-Sammlung")
            symbol: "opticaldisc"
            screen: Component {
                CollectionView {
                    store: destinations.root.collection
                }
            }
        },
        Destination {
            destination: RootStore.Music
            group: qsTr("Bibliothek")
            title: qsTr("Musiksammlung")
            symbol: "music.note.list"
            screen: Component {
                MusicView {
                    screen: destinations.root.musicScreen
                    showsSources: destinations.root.musicPreferences.showsSourcesAtTop
                }
            }
        },
        Destination {
            destination: RootStore.Studio
            group: qsTr("Studio")
            title: qsTr("Studio")
            symbol: "hifispeaker.2.fill"
            screen: Component {
                StudioView {
                    store: destinations.root.studio
                }
            }
        },
        Destination {
            destination: RootStore.CDRipper
            group: qsTr("Tools")
            title: qsTr("CD Ripper")
            symbol: "opticaldiscdrive"
            screen: Component {
                CDRipperView {
                    store: destinations.root.cdRipper
                    onMusicRequested: destinations.root.destination = RootStore.Music
                    onEditMetadata: destinations.root.editDisc()
                }
            }
        },
        Destination {
            destination: RootStore.AudioCDBackup
            group: qsTr("Tools")
            title: qsTr("Audio-CD Backup")
            symbol: "externaldrive.badge.timemachine"
            screen: Component {
                AudioCDBackupView {
                    store: destinations.root.audioCDBackup
                }
            }
        },
        Destination {
            destination: RootStore.Workflow
            group: qsTr("Tools")
            title: qsTr("Workflow")
            symbol: "point.3.connected.trianglepath.dotted"
            screen: Component {
                AudioCDWorkflowView {
                    screen: destinations.root.workflowScreen
                }
            }
        },
        Destination {
            destination: RootStore.Metadata
            group: qsTr("Tools")
            title: qsTr("Metadaten")
            symbol: "tag"
            screen: Component {
                MetadataEditorView {
                    store: destinations.root.discEditor
                }
            }
        },
        Destination {
            destination: RootStore.MiniDisc
            group: qsTr("Tools")
            title: qsTr("MiniDisc")
            symbol: "externaldrive.connected.to.line.below"
            screen: Component {
                MiniDiscView {
                    screen: destinations.root.miniDiscScreen
                }
            }
        },
        Destination {
            destination: RootStore.Transfers
            group: qsTr("Tools")
            title: qsTr("Transfer")
            symbol: "arrow.left.arrow.right"
            screen: Component {
                TransferView {
                    screen: destinations.root.transferScreen
                }
            }
        },
        Destination {
            destination: RootStore.LabelStudio
            group: qsTr("Design")
            title: qsTr("Label Studio")
            symbol: "printer"
            screen: Component {
                LabelStudioView {
                    screen: destinations.root.labelStudio
                }
            }
        },
        Destination {
            destination: RootStore.Settings
            group: qsTr("Anwendung")
            title: qsTr("Einstellungen")
            symbol: "gearshape"
            screen: Component {
                SettingsView {
                    store: destinations.root.settings
                    program: destinations.program
                    recorder: destinations.root.netMD
                    labelManufacturers: destinations.root.labelManufacturers
                    music: destinations.root.musicPreferences
                }
            }
        }
    ]
}
