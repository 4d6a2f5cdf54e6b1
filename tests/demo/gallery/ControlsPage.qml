import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

ScrollView {
    id: root

    contentWidth: availableWidth

    Flow {
        width: root.availableWidth
        padding: Theme.page
        spacing: Theme.large

        GroupBox {
            title: "Tasten"
            GridLayout {
                columns: 4
                rowSpacing: Theme.medium
                columnSpacing: Theme.medium

                Button { text: "Übertragen"; highlighted: true; icon.source: Symbols.url("arrow.right.circle.fill") }
                Button { text: "Ordner öffnen …"; icon.source: Symbols.url("folder") }
                Button { text: "Schlicht"; flat: true }
                DestructiveButton { text: "Löschen"; icon.source: Symbols.url("trash") }

                Button { text: "Übertragen"; highlighted: true; enabled: false }
                Button { text: "Ordner öffnen …"; enabled: false }
                Button { text: "Schlicht"; flat: true; enabled: false }
                DestructiveButton { text: "Löschen"; enabled: false }

                Button { text: "Gewählt"; checkable: true; checked: true }
                Button { text: "Nur Symbol"; display: AbstractButton.IconOnly; icon.source: Symbols.url("plus") }
                Button { text: "Untereinander"; display: AbstractButton.TextUnderIcon; icon.source: Symbols.url("tag") }
                RowLayout {
                    ToolButton { text: "Auswerfen"; display: AbstractButton.IconOnly; icon.source: Symbols.url("eject") }
                    ToolButton { text: "Suchen"; display: AbstractButton.IconOnly; icon.source: Symbols.url("magnifyingglass"); checked: true }
                    ToolButton { text: "Drucken"; display: AbstractButton.IconOnly; icon.source: Symbols.url("printer"); enabled: false }
                }
                StartButton {
                    startText: "Starten"
                    isRunning: false
                    onStarted: isRunning = true
                    onCancelled: isRunning = false
                }
            }
        }
        GroupBox {
            title: "Auswahl"
            GridLayout {
                columns: 3
                columnSpacing: Theme.medium

                CheckBox { text: "Cover einbetten"; checked: true }
                RadioButton { text: "SP Stereo"; checked: true }
                Switch { text: "Normalisieren"; checked: true }
                CheckBox { text: "CD auswerfen" }
                RadioButton { text: "LP2" }
                Switch { text: "Überspringen" }
                CheckBox { text: "Einige Tracks"; tristate: true; checkState: Qt.PartiallyChecked }
                RadioButton { text: "LP4"; enabled: false }
                Switch { text: "Gesperrt"; checked: true; enabled: false }
            }
        }
        GroupBox {
            title: "Felder"
            GridLayout {
                columns: 3
                rowSpacing: Theme.medium
                columnSpacing: Theme.medium

                TextField { text: "Kind of Blue" }
                TextField { placeholderText: "Interpret" }
                TextField { text: "Nicht änderbar"; enabled: false }
                ComboBox {
                    textRole: "text"
                    valueRole: "value"
                    model: [{ text: "SP Stereo", value: "sp" }, { text: "LP2", value: "lp2" },
                            { text: "LP4 (nicht unterstützt)", value: "lp4", enabled: false }]
                    Accessible.name: "Aufnahmemodus"
                }
                ComboBox { model: ["Deutsch", "English"]; enabled: false; Accessible.name: "Sprache" }
                SpinBox { from: 1900; to: 2100; value: 1994; Accessible.name: "Jahr" }
                DecimalField { value: 53.5; Accessible.name: "Breite in Millimetern" }
                DecimalField { value: 68; enabled: false; Accessible.name: "Höhe in Millimetern" }
                Item { }
                SearchField { }
                SearchField { text: "Miles Davis" }
                SpinBox { value: 12; enabled: false; Accessible.name: "Nummer" }
                ScrollView {
                    Layout.columnSpan: 2
                    Layout.fillWidth: true
                    Layout.preferredHeight: 80
                    TextArea { text: "Aufgenommen vom Plattenspieler, zweite Seite etwas leiser.\nHülle mit Riss.\nDrei\nVier\nFünf" }
                }
                ScrollView {
                    Layout.fillWidth: true
                    Layout.preferredHeight: 80
                    TextArea { placeholderText: "Notizen" }
                }
            }
        }
        GroupBox {
            title: "Werte und Fortschritt"
            GridLayout {
                columns: 2
                rowSpacing: Theme.medium
                columnSpacing: Theme.large

                Slider { value: 0.4; Accessible.name: "Lautstärke" }
                Slider { value: 0.7; enabled: false; Accessible.name: "Balance" }
                ProgressBar { value: 0.62 }
                ProgressBar { indeterminate: true }
                RowLayout {
                    BusyIndicator { implicitWidth: 16; implicitHeight: 16 }
                    BusyIndicator { }
                    BusyIndicator { implicitWidth: 40; implicitHeight: 40 }
                }
                RowLayout {
                    Capsule { text: "SP"; tint: Theme.success }
                    Capsule { text: "LP2" }
                    Capsule { text: "LP4"; tint: Theme.warning }
                    Capsule { text: "FEHLT"; tint: Theme.error }
                    Capsule { text: "alt"; tint: Theme.secondaryText }
                }
            }
        }
        GroupBox {
            title: "Stand der Dinge"
            ColumnLayout {
                StatusLine { text: "MiniDisc noch nicht eingelesen" }
                StatusLine { text: "Audioquellen werden analysiert …"; busy: true }
                StatusLine { text: "12 Tracks übertragen"; kind: "success" }
                StatusLine { text: "2 Datei(en) nicht lesbar"; kind: "warning" }
                StatusLine { text: "Der Rekorder antwortet nicht."; kind: "error" }
            }
        }
        GroupBox {
            title: "Schrift"
            ColumnLayout {
                Label { text: "Titel"; font { pixelSize: Theme.title; weight: Font.DemiBold } }
                Label { text: "Überschrift"; font { pixelSize: Theme.headline; weight: Font.DemiBold } }
                Label { text: "Text"; }
                Label { text: "Begleittext"; font.pixelSize: Theme.callout; color: Theme.secondaryText }
                Label { text: "Bildunterschrift"; font.pixelSize: Theme.caption; color: Theme.secondaryText }
                Label { text: "Kleine Bildunterschrift"; font.pixelSize: Theme.smallCaption; color: Theme.tertiaryText }
            }
        }
    }
}
