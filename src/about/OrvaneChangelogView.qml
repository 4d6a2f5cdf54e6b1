pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.About
import Orvane.Ui

// The release notes.
ColumnLayout {
    id: view

    signal closeRequested()

    spacing: 0

    PageHeader {
        title: qsTr("Änderungen")

        Button {
            text: qsTr("Schließen")
            onClicked: view.closeRequested()
        }
    }
    ScrollColumn {
        Layout.fillWidth: true
        Layout.fillHeight: true
        focus: true

        Repeater {
            model: OrvaneChangelog.history

            ColumnLayout {
                id: release

                required property var modelData

                spacing: 10

                Label {
                    text: release.modelData.version
                    font { pixelSize: Theme.headline; weight: Font.DemiBold }
                    Accessible.role: Accessible.Heading
                }
                Repeater {
                    model: release.modelData.sections

                    ColumnLayout {
                        id: section

                        required property var modelData

                        spacing: 7

                        Label {
                            text: section.modelData.title
                            color: Theme.secondaryText
                            font.weight: Font.DemiBold
                        }
                        Repeater {
                            model: section.modelData.entries

                            RowLayout {
                                id: entry

                                required property string modelData

                                spacing: 8

                                Label {
                                    text: "•"
                                    Layout.alignment: Qt.AlignTop
                                }
                                Label {
                                    text: entry.modelData
                                    wrapMode: Text.Wrap
                                    Layout.fillWidth: true
                                }
                            }
                        }
                    }
                }
                Rectangle {
                    color: Theme.border
                    implicitHeight: 1
                    Layout.fillWidth: true
                    Layout.topMargin: 8
                }
            }
        }
    }
}
