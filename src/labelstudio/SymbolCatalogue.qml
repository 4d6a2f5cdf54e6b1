import QtQuick

// The symbols to choose from, by theme. Two entries may stand for the same picture.
QtObject {
    readonly property var entries: [
        { theme: qsTr("Audio / Musik"), text: qsTr("Musik"), symbol: "music.note" },
        { theme: qsTr("Audio / Musik"), text: qsTr("Trackliste"), symbol: "music.note.list" },
        { theme: qsTr("Audio / Musik"), text: qsTr("Wellenform"), symbol: "waveform" },
        { theme: qsTr("Audio / Musik"), text: qsTr("Stereo"), symbol: "hifispeaker.2.fill" },
        { theme: qsTr("Audio / Musik"), text: qsTr("Mono"), symbol: "speaker.wave.2.fill" },
        { theme: qsTr("MiniDisc / Medien"), text: qsTr("MiniDisc"), symbol: "custom:minidisc" },
        { theme: qsTr("MiniDisc / Medien"), text: qsTr("SP"), symbol: "badge:SP" },
        { theme: qsTr("MiniDisc / Medien"), text: qsTr("LP2"), symbol: "badge:LP2" },
        { theme: qsTr("MiniDisc / Medien"), text: qsTr("LP4"), symbol: "badge:LP4" },
        { theme: qsTr("MiniDisc / Medien"), text: qsTr("Disc"), symbol: "opticaldisc" },
        { theme: qsTr("MiniDisc / Medien"), text: qsTr("Medium"), symbol: "externaldrive.fill" },
        { theme: qsTr("MiniDisc / Medien"), text: qsTr("Compilation"), symbol: "rectangle.stack.fill" },
        { theme: qsTr("Wiedergabe / Aufnahme"), text: qsTr("Abspielen"), symbol: "play.fill" },
        { theme: qsTr("Wiedergabe / Aufnahme"), text: qsTr("Pause"), symbol: "pause.fill" },
        { theme: qsTr("Wiedergabe / Aufnahme"), text: qsTr("Aufnahme"), symbol: "record.circle" },
        { theme: qsTr("Wiedergabe / Aufnahme"), text: qsTr("Mikrofon"), symbol: "mic.fill" },
        { theme: qsTr("Wiedergabe / Aufnahme"), text: qsTr("Kopfhörer"), symbol: "headphones" },
        { theme: qsTr("Wiedergabe / Aufnahme"), text: qsTr("Lautsprecher"), symbol: "speaker.wave.2.fill" },
        { theme: qsTr("Wiedergabe / Aufnahme"), text: qsTr("Nächster Track"), symbol: "forward.end.fill" },
        { theme: qsTr("Navigation / Pfeile"), text: qsTr("Pfeil rechts"), symbol: "arrow.right" },
        { theme: qsTr("Navigation / Pfeile"), text: qsTr("Pfeil links"), symbol: "arrow.left" },
        { theme: qsTr("Navigation / Pfeile"), text: qsTr("Pfeil hoch"), symbol: "arrow.up" },
        { theme: qsTr("Navigation / Pfeile"), text: qsTr("Pfeil runter"), symbol: "arrow.down" },
        { theme: qsTr("Navigation / Pfeile"), text: qsTr("Weiter"), symbol: "chevron.right" },
        { theme: qsTr("Sterne / Bewertung"), text: qsTr("Stern"), symbol: "star" },
        { theme: qsTr("Sterne / Bewertung"), text: qsTr("Stern gefüllt"), symbol: "star.fill" },
        { theme: qsTr("Sterne / Bewertung"), text: qsTr("Funkeln"), symbol: "sparkles" },
        { theme: qsTr("Warnung / Hinweis"), text: qsTr("Warnung"), symbol: "exclamationmark.triangle" },
        { theme: qsTr("Warnung / Hinweis"), text: qsTr("Information"), symbol: "info.circle" },
        { theme: qsTr("Warnung / Hinweis"), text: qsTr("Erledigt"), symbol: "checkmark.circle" },
        { theme: qsTr("Warnung / Hinweis"), text: qsTr("Fehler"), symbol: "xmark.circle" },
        { theme: qsTr("Allgemein / geometrisch"), text: qsTr("Kreis"), symbol: "circle" },
        { theme: qsTr("Allgemein / geometrisch"), text: qsTr("Quadrat"), symbol: "square" },
        { theme: qsTr("Allgemein / geometrisch"), text: qsTr("Dreieck"), symbol: "triangle" },
        { theme: qsTr("Allgemein / geometrisch"), text: qsTr("Raute"), symbol: "diamond" }
    ]
}
