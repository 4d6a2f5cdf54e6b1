pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import Orvane.About
import Orvane.App
import Orvane.Music
import Orvane.Ui

// The menus of the main window and the windows that they open.
MenuBar {
    id: menus

    required property ProgramStore program
    // Null until the database is open.
    property RootStore root
    required property Window mainWindow

    readonly property SingleWindow about: SingleWindow {
        MenuWindow {
            title: qsTr("Über Orvane")
            width: aboutView.implicitWidth
            height: aboutView.implicitHeight
            minimumWidth: width
            maximumWidth: width
            minimumHeight: aboutView.implicitHeight
            maximumHeight: aboutView.implicitHeight

            AboutView {
                id: aboutView
                anchors.fill: parent
                diagnostics: menus.program.diagnostics
                updates: menus.program.updates
                onChangelogRequested: menus.changelog.open()
                onLicensesRequested: menus.licenses.open()
            }
            NoticeAlert {
                program: menus.program
            }
        }
    }
    readonly property SingleWindow changelog: SingleWindow {
        MenuWindow {
            id: changelogWindow

            title: qsTr("Änderungen")
            width: 560
            height: 560
            minimumWidth: 520
            minimumHeight: 440

            OrvaneChangelogView {
                anchors.fill: parent
                onCloseRequested: changelogWindow.close()
            }
        }
    }
    readonly property SingleWindow licenses: SingleWindow {
        MenuWindow {
            title: qsTr("Open-Source-Lizenzen")
            width: 720
            height: 560
            minimumWidth: 560
            minimumHeight: 360

            OpenSourceLicensesView {
                anchors.fill: parent
            }
        }
    }

    readonly property SingleWindow audioFileCheck: SingleWindow {
        MenuWindow {
            title: qsTr("Audiodateien prüfen")
            width: 940
            height: 620
            minimumWidth: 820
            minimumHeight: 500

            AudioFileCheckView {
                anchors.fill: parent
            }
        }
    }

    readonly property SingleWindow miniDiscTemplates: SingleWindow {
        MiniDiscTemplatesWindow {
            store: menus.root.miniDiscTemplates
        }
    }

    Menu {
        title: qsTr("&Datei")

        Action {
            text: qsTr("Orvane &beenden")
            shortcut: "Ctrl+Q"
            onTriggered: menus.mainWindow.close()
        }
    }
    Menu {
        title: qsTr("&Vorlagen")

        Action {
            text: qsTr("MiniDisc-Vorlagen verwalten …")
            enabled: menus.root !== null
            onTriggered: menus.miniDiscTemplates.open()
        }
    }
    Menu {
        title: qsTr("&Werkzeuge")

        Action {
            text: qsTr("Audiodateien prüfen …")
            onTriggered: menus.audioFileCheck.open()
        }
    }
    Menu {
        title: qsTr("&Hilfe")

        Action {
            text: qsTr("Über Orvane")
            onTriggered: menus.about.open()
        }
    }

    AppVersionCapsule {
        parent: menus.background
        anchors { right: parent.right; rightMargin: Theme.medium; verticalCenter: parent.verticalCenter }
    }
}
