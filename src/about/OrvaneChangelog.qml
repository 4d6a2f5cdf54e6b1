pragma Singleton
import QtQml

// The program's history, newest release first.
QtObject {
    readonly property list<QtObject> history: [
        Release {
            version: "1.0.0"
            changed: [
                qsTr("Orvane verlässt die Betaphase und erscheint als Version 1.0."),
                qsTr("Erweiterte Diagnoseprotokollierung kann jetzt in den Einstellungen ein- und ausgeschaltet werden.")
            ]
        },
        Release {
            version: "0.14.42"
            added: [qsTr("Neues Studio für die Wiedergabe der Musiksammlung.")]
            changed: [
                qsTr("Historisches Changelog bis Version 0.14.1 erweitert."),
                qsTr("Erneutes Einlesen bestehender Musikquellen deutlich beschleunigt; nur neue, geänderte und entfernte Dateien werden neu verarbeitet.")
            ]
        },
        Release {
            version: "0.14.22"
            fixed: [qsTr("Absturz in den Einstellungen der FLAC-Kompressionsstufe behoben.")]
        },
        Release {
            version: "0.14.21"
            added: [qsTr("Grundeinstellungen für den CD-Ripper ergänzt.")]
            changed: [qsTr("Label-Set-Druck und Symbolauswahl erweitert.")]
        },
        Release {
            version: "0.14.1"
            fixed: [
                qsTr("Lesezugriff auf eingelegte Audio-CDs unter Linux ermöglicht."),
                qsTr("Wiederholte Berechtigungsfehler im Diagnoseprotokoll reduziert.")
            ]
        }
    ]

    component Release: QtObject {
        property string version
        property list<string> added
        property list<string> changed
        property list<string> fixed
        property list<string> removed

        // Without the kinds of which there is nothing.
        readonly property var sections: Array.from([
            { title: qsTr("Hinzugefügt"), entries: added },
            { title: qsTr("Geändert"), entries: changed },
            { title: qsTr("Behoben"), entries: fixed },
            { title: qsTr("Entfernt"), entries: removed }
        ]).filter(section => section.entries.length > 0)
    }
}
