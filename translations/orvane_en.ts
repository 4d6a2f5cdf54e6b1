<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="en_US" sourcelanguage="de_DE">
<context>
    <name>AboutView</name>
    <message>
        <source>Native MiniDisc-Verwaltung und NetMD-Transfer für Linux.</source>
        <translation>Native MiniDisc management and NetMD transfer for Linux.</translation>
    </message>
    <message>
        <source>Gemacht von Menschen, die ihre MiniDiscs noch hören.</source>
        <translation>Made by people who still listen to their MiniDiscs.</translation>
    </message>
    <message>
        <source>Diagnosedaten senden</source>
        <translation>Send Diagnostics</translation>
    </message>
    <message>
        <source>Änderungen</source>
        <translation>Changes</translation>
    </message>
    <message>
        <source>Open-Source-Lizenzen</source>
        <translation>Open-Source Licences</translation>
    </message>
    <message>
        <source>Orvane unterstützen</source>
        <translation>Support Orvane</translation>
    </message>
    <message>
        <source>Orvane wird privat entwickelt und kostenlos zur Verfügung gestellt. Wenn dir die App gefällt und du die weitere Entwicklung unterstützen möchtest, kannst du mir gern ein paar Kröten per PayPal schicken.</source>
        <translation>Orvane is a private project and free of charge. If you like the app and want to support its development, you are welcome to send me a few quid by PayPal.</translation>
    </message>
    <message>
        <source>PayPal-Adresse kopieren</source>
        <translation>Copy PayPal Address</translation>
    </message>
    <message>
        <source>PayPal-Adresse kopiert.</source>
        <translation>PayPal address copied.</translation>
    </message>
</context>
<context>
    <name>AlbumFields</name>
    <message>
        <source>Albumfelder</source>
        <translation>Album fields</translation>
    </message>
    <message>
        <source>Album</source>
        <translation>Album</translation>
    </message>
    <message>
        <source>Albumartist</source>
        <translation>Album Artist</translation>
    </message>
    <message>
        <source>Jahr</source>
        <translation>Year</translation>
    </message>
    <message>
        <source>Genre</source>
        <translation>Genre</translation>
    </message>
    <message>
        <source>Disc</source>
        <translation>Disc</translation>
    </message>
    <message>
        <source>MB: %1</source>
        <translation>MB: %1</translation>
    </message>
    <message>
        <source>Compilation</source>
        <translation>Compilation</translation>
    </message>
    <message>
        <source>MusicBrainz: %1</source>
        <translation>MusicBrainz: %1</translation>
    </message>
    <message>
        <source>Ja</source>
        <translation>Yes</translation>
    </message>
    <message>
        <source>Nein</source>
        <translation>No</translation>
    </message>
    <message>
        <source>Kommentar</source>
        <translation>Comment</translation>
    </message>
</context>
<context>
    <name>Alert</name>
    <message>
        <source>OK</source>
        <translation>OK</translation>
    </message>
</context>
<context>
    <name>AppLanguagePreference</name>
    <message>
        <source>Deutsch</source>
        <translation>Deutsch</translation>
    </message>
    <message>
        <source>English</source>
        <translation>English</translation>
    </message>
    <message>
        <source>System</source>
        <translation>System</translation>
    </message>
</context>
<context>
    <name>AppearanceSection</name>
    <message>
        <source>Darstellung</source>
        <translation>Appearance</translation>
    </message>
    <message>
        <source>Form</source>
        <translation>Shape</translation>
    </message>
    <message>
        <source>Farbe</source>
        <translation>Colour</translation>
    </message>
    <message>
        <source>Hintergrund</source>
        <translation>Background</translation>
    </message>
    <message>
        <source>Rahmen</source>
        <translation>Border</translation>
    </message>
    <message>
        <source>Linienstärke</source>
        <translation>Line Width</translation>
    </message>
</context>
<context>
    <name>Application</name>
    <message>
        <source>Orvane läuft bereits, antwortet aber nicht.</source>
        <translation>Orvane is already running but not responding.</translation>
    </message>
</context>
<context>
    <name>ApplyButton</name>
    <message>
        <source>Übernehmen</source>
        <translation>Apply</translation>
    </message>
</context>
<context>
    <name>AtracEncoder</name>
    <message>
        <source>Der eingebettete %1-Encoder fehlt.</source>
        <translation>The embedded %1 encoder is missing.</translation>
    </message>
    <message>
        <source>%1-Encoder konnte nicht gestartet werden: %2</source>
        <translation>The %1 encoder could not be started: %2</translation>
    </message>
    <message>
        <source>Encoder-Status %1.</source>
        <translation>Encoder status %1.</translation>
    </message>
</context>
<context>
    <name>AudioCD</name>
    <message>
        <source>Unbekannter Interpret</source>
        <translation>Unknown Artist</translation>
    </message>
    <message>
        <source>Audio-CD-Laufwerk</source>
        <translation>Audio CD drive</translation>
    </message>
    <message>
        <source>Various Artists</source>
        <translation>Various Artists</translation>
    </message>
    <message>
        <source>Unbekanntes Album</source>
        <translation>Unknown Album</translation>
    </message>
</context>
<context>
    <name>AudioCDBackupError</name>
    <message>
        <source>Backup fehlgeschlagen – Audio-CD konnte nicht vollständig gelesen werden.</source>
        <translation>Backup failed – the audio CD could not be read completely.</translation>
    </message>
    <message>
        <source>Die native TOC enthält keinen gültigen Audio-CD-Bereich.</source>
        <translation>The native TOC contains no valid audio CD range.</translation>
    </message>
    <message>
        <source>Diese Disc enthält Daten-Tracks und wird derzeit nicht unterstützt.</source>
        <translation>This disc contains data tracks and is not supported at present.</translation>
    </message>
    <message>
        <source>Für diese Audio-CD existiert bereits ein Backup.</source>
        <translation>There already is a backup of this audio CD.</translation>
    </message>
    <message>
        <source>Der Backup-Zielordner enthält ein unvollständiges Backup. Bitte prüfen Sie den Ordner, bevor Sie ihn erneut verwenden.</source>
        <translation>The backup’s destination folder contains an incomplete backup. Please check the folder before you use it again.</translation>
    </message>
    <message>
        <source>Der gewählte Backup-Ordner ist nicht erreichbar.</source>
        <translation>The chosen backup folder is not available.</translation>
    </message>
    <message>
        <source>Für das Backup werden %1 benötigt, im Backup-Ordner sind nur %2 frei.</source>
        <translation>The backup needs %1, but only %2 are free in the backup folder.</translation>
    </message>
    <message>
        <source>Die geschriebene BIN-Datei konnte nicht erfolgreich verifiziert werden.</source>
        <translation>The written BIN file could not be verified.</translation>
    </message>
</context>
<context>
    <name>AudioCDBackupInspection</name>
    <message>
        <source>Unbekannter Interpret</source>
        <translation>Unknown Artist</translation>
    </message>
    <message>
        <source>Unbekanntes Album</source>
        <translation>Unknown Album</translation>
    </message>
</context>
<context>
    <name>AudioCDBackupView</name>
    <message>
        <source>Audio-CD Backup</source>
        <translation>Audio CD Backup</translation>
    </message>
    <message>
        <source>Audio-CD neu einlesen</source>
        <translation>Read Audio CD Again</translation>
    </message>
    <message>
        <source>CD auswerfen</source>
        <translation>Eject CD</translation>
    </message>
    <message>
        <source>Audio-CD</source>
        <translation>Audio CD</translation>
    </message>
    <message>
        <source>Laufwerk</source>
        <translation>Drive</translation>
    </message>
    <message>
        <source>Disc</source>
        <translation>Disc</translation>
    </message>
    <message>
        <source>Jahr</source>
        <translation>Year</translation>
    </message>
    <message>
        <source>Tracks</source>
        <translation>Tracks</translation>
    </message>
    <message>
        <source>Dauer</source>
        <translation>Duration</translation>
    </message>
    <message>
        <source>Disc-ID</source>
        <translation>Disc ID</translation>
    </message>
    <message>
        <source>EAN</source>
        <translation>EAN</translation>
    </message>
    <message>
        <source>Ziel</source>
        <translation>Destination</translation>
    </message>
    <message>
        <source>Native Sektorprüfung</source>
        <translation>Native Sector Check</translation>
    </message>
    <message>
        <source>Sektorzugriff</source>
        <translation>Sector Access</translation>
    </message>
    <message>
        <source>Native Audio-CD-Backups sind verfügbar</source>
        <translation>Native audio CD backups are available</translation>
    </message>
    <message>
        <source>Nativer Sektorzugriff ist nicht verfügbar</source>
        <translation>Native sector access is not available</translation>
    </message>
    <message>
        <source>Nativer CDDA-Sektorzugriff ist verfügbar. Das Backup wird blockweise als BIN/CUE geschrieben und anschließend verifiziert.</source>
        <translation>Native CDDA sector access is available. The backup is written block by block as BIN/CUE and then verified.</translation>
    </message>
    <message>
        <source>Backupformat: BIN + CUE + SHA-256 + backup.json · 2352 Bytes pro Audiosektor</source>
        <translation>Backup format: BIN + CUE + SHA-256 + backup.json · 2352 bytes per audio sector</translation>
    </message>
    <message>
        <source>Sichere Audio-CD</source>
        <translation>Backing Up Audio CD</translation>
    </message>
    <message>
        <source>Audio-CD-Backup erfolgreich</source>
        <translation>Audio CD Backup Successful</translation>
    </message>
    <message>
        <source>Erneut versuchen</source>
        <translation>Try Again</translation>
    </message>
</context>
<context>
    <name>AudioCDDiscovery</name>
    <message>
        <source>„%1“ darf nur die Systemverwaltung lesen.</source>
        <translation>Only the system’s administrator may read “%1”.</translation>
    </message>
    <message>
        <source>„%1“ dürfen nur Mitglieder der Gruppe „%2“ lesen. Das Benutzerkonto muss in diese Gruppe aufgenommen werden; sie gilt nach der nächsten Anmeldung.</source>
        <translation>Only members of the group “%2” may read “%1”. The user account has to be added to this group; this takes effect at the next login.</translation>
    </message>
</context>
<context>
    <name>AudioCDDiscoveryError</name>
    <message>
        <source>Audio-CD erkannt, Zugriff erforderlich.</source>
        <translation>Audio CD detected, access required.</translation>
    </message>
    <message>
        <source>Das optische Medium konnte nicht gelesen werden.</source>
        <translation>The disc could not be read.</translation>
    </message>
</context>
<context>
    <name>AudioCDWorkflow</name>
    <message>
        <source>CD sichern</source>
        <translation>Back up CD</translation>
    </message>
    <message>
        <source>CD rippen</source>
        <translation>Rip CD</translation>
    </message>
    <message>
        <source>CD auf MiniDisc übertragen</source>
        <translation>Transfer CD to MiniDisc</translation>
    </message>
    <message>
        <source>CD wird gesichert</source>
        <translation>Backing up CD</translation>
    </message>
    <message>
        <source>CD wird gerippt</source>
        <translation>Ripping CD</translation>
    </message>
    <message>
        <source>Übertragung auf MiniDisc</source>
        <translation>Transferring to MiniDisc</translation>
    </message>
    <message>
        <source>MiniDisc wird eingelesen …</source>
        <translation>Reading MiniDisc…</translation>
    </message>
    <message>
        <source>MiniDisc wird gelöscht …</source>
        <translation>Erasing MiniDisc…</translation>
    </message>
    <message>
        <source>MiniDisc wird erneut geprüft …</source>
        <translation>Checking MiniDisc again…</translation>
    </message>
    <message>
        <source>MiniDisc wird neu eingelesen …</source>
        <translation>Reading MiniDisc again…</translation>
    </message>
    <message>
        <source>MiniDisc-Löschung muss bestätigt werden</source>
        <translation>Erasing the MiniDisc must be confirmed</translation>
    </message>
    <message>
        <source>Wähle mindestens einen Workflow-Schritt aus.</source>
        <translation>Choose at least one workflow step.</translation>
    </message>
    <message>
        <source>Bereit zum Starten</source>
        <translation>Ready to start</translation>
    </message>
    <message>
        <source>Audio wird für MiniDisc vorbereitet</source>
        <translation>Preparing audio for MiniDisc</translation>
    </message>
    <message>
        <source>von</source>
        <translation>of</translation>
    </message>
    <message>
        <source>Workflow abgebrochen</source>
        <translation>Workflow cancelled</translation>
    </message>
    <message>
        <source>Workflow fehlgeschlagen</source>
        <translation>Workflow failed</translation>
    </message>
    <message>
        <source>Der Workflow braucht %1 auf dem Datenträger mit „%2“, frei sind nur %3.</source>
        <translation>The workflow needs %1 on the disk with “%2”, and only %3 are free.</translation>
    </message>
</context>
<context>
    <name>AudioCDWorkflowView</name>
    <message>
        <source>Audio-CD Workflow</source>
        <translation>Audio CD Workflow</translation>
    </message>
    <message>
        <source>Kombiniert vorhandenes CD-Backup, FLAC-Ripping und den MiniDisc-Transfer in einem sequenziellen Ablauf.</source>
        <translation>Combines CD backup, FLAC ripping and MiniDisc transfer in one run, step by step.</translation>
    </message>
    <message>
        <source>Workflow-Schritte</source>
        <translation>Workflow Steps</translation>
    </message>
    <message>
        <source>Voraussetzungen</source>
        <translation>Requirements</translation>
    </message>
    <message>
        <source>Fortschritt</source>
        <translation>Progress</translation>
    </message>
</context>
<context>
    <name>AudioDecoder</name>
    <message>
        <source>Der Decoder erreichte das Dateiende nicht vollständig.</source>
        <translation>The decoder did not reach the end of the file.</translation>
    </message>
</context>
<context>
    <name>AudioError</name>
    <message>
        <source>Die Audiodaten sind beschädigt.</source>
        <translation>The audio data is damaged.</translation>
    </message>
    <message>
        <source>Die Audiodatei konnte nicht gelesen werden: %1</source>
        <translation>The audio file could not be read: %1</translation>
    </message>
    <message>
        <source>Die Datei enthält keine lesbare Audiospur.</source>
        <translation>The file contains no readable audio track.</translation>
    </message>
</context>
<context>
    <name>AudioFile</name>
    <message>
        <source>Eine Abtastrate von %1 Hz wird nicht unterstützt.</source>
        <translation>A sample rate of %1 Hz is not supported.</translation>
    </message>
</context>
<context>
    <name>AudioFileCheckModel</name>
    <message>
        <source>Mono</source>
        <translation>Mono</translation>
    </message>
    <message>
        <source>Stereo</source>
        <translation>Stereo</translation>
    </message>
</context>
<context>
    <name>AudioFileCheckView</name>
    <message>
        <source>Audiodateien prüfen</source>
        <translation>Check Audio Files</translation>
    </message>
    <message>
        <source>Technische Lesbarkeit prüfen – Dateien bleiben unverändert.</source>
        <translation>Checks whether files can be read to their end. The files stay unchanged.</translation>
    </message>
    <message>
        <source>Dateien auswählen …</source>
        <translation>Choose Files…</translation>
    </message>
    <message>
        <source>Ordner auswählen …</source>
        <translation>Choose Folder…</translation>
    </message>
    <message>
        <source>Ergebnisse löschen</source>
        <translation>Clear Results</translation>
    </message>
    <message>
        <source>Wähle einzelne Dateien, mehrere Dateien oder einen Ordner aus.</source>
        <translation>Choose one file, several files or a folder.</translation>
    </message>
    <message>
        <source>Datei</source>
        <translation>File</translation>
    </message>
    <message>
        <source>Format</source>
        <translation>Format</translation>
    </message>
    <message>
        <source>Dauer</source>
        <translation>Duration</translation>
    </message>
    <message>
        <source>Status</source>
        <translation>Status</translation>
    </message>
    <message>
        <source>Ergebnisse</source>
        <translation>Results</translation>
    </message>
    <message>
        <source>%1 von %2 geprüft · %3</source>
        <translation>%1 of %2 checked · %3</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Dateien auswählen</source>
        <translation>Choose Files</translation>
    </message>
    <message>
        <source>Ordner auswählen</source>
        <translation>Choose Folder</translation>
    </message>
</context>
<context>
    <name>AudioFileIntegrityChecker</name>
    <message>
        <source>Titel-Metadatum fehlt</source>
        <translation>No title tag</translation>
    </message>
    <message>
        <source>Interpret-Metadatum fehlt</source>
        <translation>No artist tag</translation>
    </message>
    <message>
        <source>Album-Metadatum fehlt</source>
        <translation>No album tag</translation>
    </message>
    <message>
        <source>Jahr-Metadatum fehlt</source>
        <translation>No year tag</translation>
    </message>
    <message>
        <source>Genre-Metadatum fehlt</source>
        <translation>No genre tag</translation>
    </message>
    <message>
        <source>Niedrige Bitrate unter 128 kbit/s</source>
        <translation>Low bit rate, below 128 kbit/s</translation>
    </message>
    <message>
        <source>Ungewöhnliche Sample-Rate</source>
        <translation>Unusual sample rate</translation>
    </message>
    <message>
        <source>Mehrkanal-Audio</source>
        <translation>Multichannel audio</translation>
    </message>
    <message>
        <source>Dekodierte Dauer weicht von den Containerdaten ab</source>
        <translation>Decoded length differs from the one the file declares</translation>
    </message>
    <message>
        <source>OK</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>Hinweis</source>
        <translation>Note</translation>
    </message>
    <message>
        <source>Warnung</source>
        <translation>Warning</translation>
    </message>
    <message>
        <source>Fehler</source>
        <translation>Error</translation>
    </message>
    <message>
        <source>Datei nicht gefunden.</source>
        <translation>File not found.</translation>
    </message>
    <message>
        <source>Datei konnte nicht geöffnet werden.</source>
        <translation>The file could not be opened.</translation>
    </message>
    <message>
        <source>Datei ist leer oder keine reguläre Datei.</source>
        <translation>The file is empty or not a regular file.</translation>
    </message>
    <message>
        <source>Container oder Audiospur konnte nicht gelesen werden.</source>
        <translation>The container or its audio track could not be read.</translation>
    </message>
    <message>
        <source>Sample-Rate oder Kanalzahl konnte nicht ermittelt werden.</source>
        <translation>Sample rate or number of channels could not be found out.</translation>
    </message>
    <message>
        <source>Decoder konnte Datei nicht vollständig bis EOF lesen.</source>
        <translation>The decoder could not read the file to its end.</translation>
    </message>
    <message>
        <source>Decoder erreichte das Dateiende nicht vollständig.</source>
        <translation>The decoder did not reach the end of the file.</translation>
    </message>
    <message>
        <source>Vollständig bis EOF dekodierbar</source>
        <translation>Decodes completely, to the end</translation>
    </message>
    <message>
        <source>Bis EOF dekodierbar · Datei nennt keine Länge</source>
        <translation>Decodes to the end · The file declares no length</translation>
    </message>
    <message>
        <source>Die Audiodauer ist ungültig.</source>
        <translation>The audio length is invalid.</translation>
    </message>
</context>
<context>
    <name>BackupActions</name>
    <message>
        <source>Backup erstellen</source>
        <translation>Create Backup</translation>
    </message>
    <message>
        <source>Audio-CD als BIN/CUE sichern</source>
        <translation>Back up the audio CD as BIN/CUE</translation>
    </message>
    <message>
        <source>CD auswerfen</source>
        <translation>Eject CD</translation>
    </message>
</context>
<context>
    <name>BackupDestination</name>
    <message>
        <source>Kein Zielordner ausgewählt</source>
        <translation>No destination folder chosen</translation>
    </message>
    <message>
        <source>Auswählen …</source>
        <translation>Choose…</translation>
    </message>
    <message>
        <source>Für diese Audio-CD existiert bereits ein Backup.</source>
        <translation>There already is a backup of this audio CD.</translation>
    </message>
    <message>
        <source>Backup-Stammordner auswählen</source>
        <translation>Choose Backup Root Folder</translation>
    </message>
</context>
<context>
    <name>BackupProgress</name>
    <message>
        <source>Fortschritt des Backups</source>
        <translation>Progress of the backup</translation>
    </message>
    <message>
        <source>Die geschriebene BIN-Datei wird verifiziert …</source>
        <translation>Verifying the written BIN file…</translation>
    </message>
    <message>
        <source>Sektoren</source>
        <translation>Sectors</translation>
    </message>
    <message>
        <source>Datenmenge</source>
        <translation>Data</translation>
    </message>
    <message>
        <source>Aktuelle LBA</source>
        <translation>Current LBA</translation>
    </message>
    <message>
        <source>Vergangene Zeit</source>
        <translation>Elapsed Time</translation>
    </message>
</context>
<context>
    <name>BackupResult</name>
    <message>
        <source>Verifiziert</source>
        <translation>Verified</translation>
    </message>
    <message>
        <source>Disc</source>
        <translation>Disc</translation>
    </message>
    <message>
        <source>Tracks</source>
        <translation>Tracks</translation>
    </message>
    <message>
        <source>Größe</source>
        <translation>Size</translation>
    </message>
    <message>
        <source>SHA-256</source>
        <translation>SHA-256</translation>
    </message>
    <message>
        <source>Zielordner</source>
        <translation>Destination Folder</translation>
    </message>
    <message>
        <source>Im Dateimanager zeigen</source>
        <translation>Show in File Manager</translation>
    </message>
    <message>
        <source>CD auswerfen</source>
        <translation>Eject CD</translation>
    </message>
</context>
<context>
    <name>BetaDiagnosticsRecorder</name>
    <message>
        <source>Die Diagnoseaufzeichnung ist ausgeschaltet.</source>
        <translation>Diagnostics recording is switched off.</translation>
    </message>
    <message>
        <source>Das Diagnosepaket konnte nicht geschrieben werden: %1</source>
        <translation>The diagnostics package could not be written: %1</translation>
    </message>
</context>
<context>
    <name>BetaLoggingLevel</name>
    <message>
        <source>Problem reproduzieren</source>
        <translation>Reproduce a Problem</translation>
    </message>
</context>
<context>
    <name>BetaReport</name>
    <message>
        <source>Keine</source>
        <translation>None</translation>
    </message>
</context>
<context>
    <name>BetaReportSheet</name>
    <message>
        <source>Folgende Diagnosedaten werden per E-Mail vorbereitet</source>
        <translation>These diagnostics will be prepared as an e-mail</translation>
    </message>
    <message>
        <source>Bericht anzeigen</source>
        <translation>Show Report</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>E-Mail vorbereiten</source>
        <translation>Prepare E-mail</translation>
    </message>
    <message>
        <source>Dateigröße</source>
        <translation>File Size</translation>
    </message>
    <message>
        <source>Diagnose-ID</source>
        <translation>Diagnostics ID</translation>
    </message>
    <message>
        <source>App-Version</source>
        <translation>App Version</translation>
    </message>
    <message>
        <source>Erkannte Geräte</source>
        <translation>Detected Devices</translation>
    </message>
    <message>
        <source>Logging-Zeitraum</source>
        <translation>Logging Period</translation>
    </message>
    <message>
        <source>Was ist passiert?</source>
        <translation>What happened?</translation>
    </message>
    <message>
        <source>Optional. Bitte keine Passwörter, Zugangsdaten oder persönlichen Informationen eintragen.</source>
        <translation>Optional. Please do not enter any passwords, credentials or personal information.</translation>
    </message>
    <message>
        <source>Diagnosepaket erstellt</source>
        <translation>Diagnostics Package Created</translation>
    </message>
    <message>
        <source>OK</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>Im Dateimanager zeigen</source>
        <translation>Show in File Manager</translation>
    </message>
    <message>
        <source>Speichern unter …</source>
        <translation>Save As…</translation>
    </message>
    <message>
        <source>E-Mail-Adresse kopieren</source>
        <translation>Copy E-mail Address</translation>
    </message>
    <message>
        <source>Diagnose</source>
        <translation>Diagnostics</translation>
    </message>
    <message>
        <source>ZIP-Dateien (*.zip)</source>
        <translation>ZIP files (*.zip)</translation>
    </message>
</context>
<context>
    <name>BusyDiscNote</name>
    <message>
        <source>Die MiniDisc wird gerade verwendet. Danach geht es hier weiter.</source>
        <translation>The MiniDisc is in use at the moment. You can go on here afterwards.</translation>
    </message>
</context>
<context>
    <name>BusyIndicator</name>
    <message>
        <source>Bitte warten</source>
        <translation>Please wait</translation>
    </message>
</context>
<context>
    <name>CDRipperError</name>
    <message>
        <source>Track %1 konnte nicht gelesen werden.</source>
        <translation>Track %1 could not be read.</translation>
    </message>
    <message>
        <source>Track %1 liegt nicht als 44,1 kHz / 16 Bit / Stereo-CD-Audio vor.</source>
        <translation>Track %1 is not 44.1 kHz / 16-bit / stereo CD audio.</translation>
    </message>
    <message>
        <source>Die FLAC-Datei konnte nicht geschrieben werden: %1</source>
        <translation>The FLAC file could not be written: %1</translation>
    </message>
    <message>
        <source>FLAC-Encoding fehlgeschlagen: %1</source>
        <translation>FLAC encoding failed: %1</translation>
    </message>
    <message>
        <source>Keine Audio-CD eingelegt.</source>
        <translation>No audio CD inserted.</translation>
    </message>
    <message>
        <source>Die Audio-CD wurde während des Rippens ausgeworfen.</source>
        <translation>The audio CD was ejected during ripping.</translation>
    </message>
    <message>
        <source>Die Audio-CD ist momentan nicht lesbar. Möglicherweise verwendet eine andere App das Laufwerk.</source>
        <translation>The audio CD cannot be read at the moment. Another app may be using the drive.</translation>
    </message>
    <message>
        <source>Der gewählte Zielordner ist nicht erreichbar.</source>
        <translation>The chosen destination folder is not available.</translation>
    </message>
</context>
<context>
    <name>CDRipperView</name>
    <message>
        <source>CD Ripper</source>
        <translation>CD Ripper</translation>
    </message>
    <message>
        <source>Metadaten suchen</source>
        <translation>Find Metadata</translation>
    </message>
    <message>
        <source>Metadaten bei MusicBrainz suchen</source>
        <translation>Look for metadata at MusicBrainz</translation>
    </message>
    <message>
        <source>MusicBrainz suchen …</source>
        <translation>Search MusicBrainz…</translation>
    </message>
    <message>
        <source>MusicBrainz manuell durchsuchen</source>
        <translation>Search MusicBrainz by hand</translation>
    </message>
    <message>
        <source>Audio-CD neu einlesen</source>
        <translation>Read Audio CD Again</translation>
    </message>
    <message>
        <source>CD auswerfen</source>
        <translation>Eject CD</translation>
    </message>
    <message>
        <source>Erneut versuchen</source>
        <translation>Try Again</translation>
    </message>
    <message>
        <source>Zielordner auswählen</source>
        <translation>Choose Destination</translation>
    </message>
    <message>
        <source>Metadaten bearbeiten</source>
        <translation>Edit Metadata</translation>
    </message>
    <message>
        <source>Audio-CD im Metadaten-Editor öffnen</source>
        <translation>Open the audio CD in the metadata editor</translation>
    </message>
</context>
<context>
    <name>ClipboardSection</name>
    <message>
        <source>Zwischenablage</source>
        <translation>Clipboard</translation>
    </message>
    <message>
        <source>Kopieren</source>
        <translation>Copy</translation>
    </message>
    <message>
        <source>Es ist kein Element ausgewählt.</source>
        <translation>No element is selected.</translation>
    </message>
    <message>
        <source>Einfügen</source>
        <translation>Paste</translation>
    </message>
    <message>
        <source>Es wurde noch kein Element kopiert.</source>
        <translation>No element has been copied yet.</translation>
    </message>
</context>
<context>
    <name>CollectionButton</name>
    <message>
        <source>In die Sammlung</source>
        <translation>Add to Collection</translation>
    </message>
    <message>
        <source>%1 aktualisieren</source>
        <translation>Update %1</translation>
    </message>
    <message>
        <source>Als neue MiniDisc anlegen</source>
        <translation>Add as New MiniDisc</translation>
    </message>
</context>
<context>
    <name>CollectionLabelDraft</name>
    <message>
        <source>Unbenannte MiniDisc</source>
        <translation>Untitled MiniDisc</translation>
    </message>
</context>
<context>
    <name>CollectionView</name>
    <message>
        <source>Sammlung</source>
        <translation>Collection</translation>
    </message>
    <message>
        <source>Ansicht</source>
        <translation>View</translation>
    </message>
    <message>
        <source>Sammlungsansicht wählen</source>
        <translation>Choose the collection’s view</translation>
    </message>
    <message>
        <source>Liste</source>
        <translation>List</translation>
    </message>
    <message>
        <source>Cover</source>
        <translation>Covers</translation>
    </message>
    <message>
        <source>MiniDisc anlegen</source>
        <translation>Add MiniDisc</translation>
    </message>
    <message>
        <source>Bearbeiten</source>
        <translation>Edit</translation>
    </message>
    <message>
        <source>Ausgewählte MiniDisc bearbeiten</source>
        <translation>Edit the selected MiniDisc</translation>
    </message>
    <message>
        <source>Aus Sammlung entfernen</source>
        <translation>Remove from Collection</translation>
    </message>
    <message>
        <source>Sammlung durchsuchen</source>
        <translation>Search Collection</translation>
    </message>
    <message>
        <source>Keine MiniDiscs</source>
        <translation>No MiniDiscs</translation>
    </message>
    <message>
        <source>Lege deine erste MiniDisc manuell an.</source>
        <translation>Add your first MiniDisc by hand.</translation>
    </message>
    <message>
        <source>Für diese Suche wurde nichts gefunden.</source>
        <translation>Nothing matches this search.</translation>
    </message>
    <message>
        <source>Aus Sammlung entfernen?</source>
        <translation>Remove from Collection?</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Label erstellen</source>
        <translation>Create Label</translation>
    </message>
    <message>
        <source>Label für die ausgewählte MiniDisc erstellen</source>
        <translation>Create a label for the selected MiniDisc</translation>
    </message>
</context>
<context>
    <name>ColorDialog</name>
    <message>
        <source>Farbe vom Bildschirm aufnehmen</source>
        <translation>Pick a colour from the screen</translation>
    </message>
    <message>
        <source>Farbton</source>
        <translation>Hue</translation>
    </message>
    <message>
        <source>Deckkraft</source>
        <translation>Opacity</translation>
    </message>
</context>
<context>
    <name>ComponentStrip</name>
    <message>
        <source>Labels des Sets</source>
        <translation>Labels of the set</translation>
    </message>
</context>
<context>
    <name>CoverComparison</name>
    <message>
        <source>Cover</source>
        <translation>Cover</translation>
    </message>
    <message>
        <source>Lokal</source>
        <translation>Local</translation>
    </message>
    <message>
        <source>Kein Cover</source>
        <translation>No cover</translation>
    </message>
    <message>
        <source>Cover ersetzen …</source>
        <translation>Replace Cover…</translation>
    </message>
    <message>
        <source>Cover hinzufügen …</source>
        <translation>Add Cover…</translation>
    </message>
    <message>
        <source>Cover entfernen</source>
        <translation>Remove Cover</translation>
    </message>
    <message>
        <source>MusicBrainz</source>
        <translation>MusicBrainz</translation>
    </message>
    <message>
        <source>Cover übernehmen</source>
        <translation>Apply Cover</translation>
    </message>
    <message>
        <source>Cover wählen</source>
        <translation>Choose Cover</translation>
    </message>
    <message>
        <source>Bilder</source>
        <translation>Images</translation>
    </message>
    <message>
        <source>Alle Dateien</source>
        <translation>All files</translation>
    </message>
</context>
<context>
    <name>DatabaseError</name>
    <message>
        <source>Die Datenbank ist gerade durch einen anderen Vorgang belegt.</source>
        <translation>The database is busy with another operation.</translation>
    </message>
    <message>
        <source>Die Datenbank ist schreibgeschützt.</source>
        <translation>The database is write-protected.</translation>
    </message>
    <message>
        <source>Die Datenbankdatei ist beschädigt.</source>
        <translation>The database file is damaged.</translation>
    </message>
    <message>
        <source>Auf dem Datenträger der Datenbank ist kein Platz mehr.</source>
        <translation>There is no space left on the database’s drive.</translation>
    </message>
    <message>
        <source>Die Datenbankdatei lässt sich nicht öffnen.</source>
        <translation>The database file cannot be opened.</translation>
    </message>
    <message>
        <source>Die Datenbank meldet einen Fehler: %1</source>
        <translation>The database reports an error: %1</translation>
    </message>
</context>
<context>
    <name>Desktop</name>
    <message>
        <source>„%1“ konnte nicht im Dateimanager geöffnet werden.</source>
        <translation>“%1” could not be opened in the file manager.</translation>
    </message>
</context>
<context>
    <name>Destinations</name>
    <message>
        <source>Bibliothek</source>
        <translation>Library</translation>
    </message>
    <message>
        <source>MiniDisc-Sammlung</source>
        <translation>MiniDisc Collection</translation>
    </message>
    <message>
        <source>Tools</source>
        <translation>Tools</translation>
    </message>
    <message>
        <source>MiniDisc</source>
        <translation>MiniDisc</translation>
    </message>
    <message>
        <source>Transfer</source>
        <translation>Transfer</translation>
    </message>
    <message>
        <source>Anwendung</source>
        <translation>Application</translation>
    </message>
    <message>
        <source>Einstellungen</source>
        <translation>Settings</translation>
    </message>
    <message>
        <source>CD Ripper</source>
        <translation>CD Ripper</translation>
    </message>
    <message>
        <source>Metadaten</source>
        <translation>Metadata</translation>
    </message>
    <message>
        <source>Musiksammlung</source>
        <translation>Music Library</translation>
    </message>
    <message>
        <source>Audio-CD Backup</source>
        <translation>Audio CD Backup</translation>
    </message>
    <message>
        <source>Studio</source>
        <translation>Studio</translation>
    </message>
    <message>
        <source>Workflow</source>
        <translation>Workflow</translation>
    </message>
    <message>
        <source>Design</source>
        <translation>Design</translation>
    </message>
    <message>
        <source>Label Studio</source>
        <translation>Label Studio</translation>
    </message>
</context>
<context>
    <name>DiagnosticsSettings</name>
    <message>
        <source>Diagnose</source>
        <translation>Diagnostics</translation>
    </message>
    <message>
        <source>Es findet kein automatischer Upload statt. Eine E-Mail wird nur vorbereitet und erst durch dich versendet.</source>
        <translation>Nothing is uploaded automatically. An e-mail is only prepared; you send it yourself.</translation>
    </message>
    <message>
        <source>Erweiterte Diagnoseprotokollierung</source>
        <translation>Extended Diagnostics Logging</translation>
    </message>
    <message>
        <source>Zeichnet zusätzliche technische Informationen für die Fehlersuche auf. Musikdateien werden nicht übertragen.</source>
        <translation>Records additional technical information for troubleshooting. Music files are not transferred.</translation>
    </message>
    <message>
        <source>Diagnose-ID</source>
        <translation>Diagnostics ID</translation>
    </message>
    <message>
        <source>Logging-Stufe</source>
        <translation>Logging Level</translation>
    </message>
    <message>
        <source>Erkannte Hardware</source>
        <translation>Detected Hardware</translation>
    </message>
    <message>
        <source>Diagnosekategorien</source>
        <translation>Diagnostics Categories</translation>
    </message>
    <message>
        <source>Aktuelle Diagnosegröße</source>
        <translation>Current Diagnostics Size</translation>
    </message>
    <message>
        <source>Letzte Fehler</source>
        <translation>Recent Errors</translation>
    </message>
    <message>
        <source>Diagnose anzeigen</source>
        <translation>Show Diagnostics</translation>
    </message>
    <message>
        <source>Diagnosedaten senden</source>
        <translation>Send Diagnostics</translation>
    </message>
    <message>
        <source>Diagnosedaten löschen</source>
        <translation>Delete Diagnostics</translation>
    </message>
    <message>
        <source>Neue Diagnose-ID erzeugen</source>
        <translation>New Diagnostics ID</translation>
    </message>
    <message>
        <source>Diagnosepaket wird erstellt …</source>
        <translation>Creating the diagnostics package…</translation>
    </message>
</context>
<context>
    <name>DiscDetailView</name>
    <message>
        <source>MiniDisc auswählen</source>
        <translation>Select a MiniDisc</translation>
    </message>
    <message>
        <source>Tracks</source>
        <translation>Tracks</translation>
    </message>
    <message>
        <source>Noch keine Tracks erfasst</source>
        <translation>No tracks yet</translation>
    </message>
    <message>
        <source>Notizen</source>
        <translation>Notes</translation>
    </message>
</context>
<context>
    <name>DiscEditorView</name>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Sichern</source>
        <translation>Save</translation>
    </message>
    <message>
        <source>Cover wählen</source>
        <translation>Choose Cover</translation>
    </message>
    <message>
        <source>Alle Dateien</source>
        <translation>All files</translation>
    </message>
    <message>
        <source>MiniDisc</source>
        <translation>MiniDisc</translation>
    </message>
    <message>
        <source>Cover wählen …</source>
        <translation>Choose Cover…</translation>
    </message>
    <message>
        <source>Entfernen</source>
        <translation>Remove</translation>
    </message>
    <message>
        <source>MD-Nummer</source>
        <translation>MD Number</translation>
    </message>
    <message>
        <source>Disc-Titel</source>
        <translation>Disc Title</translation>
    </message>
    <message>
        <source>Titel</source>
        <translation>Title</translation>
    </message>
    <message>
        <source>Interpret</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Album</source>
        <translation>Album</translation>
    </message>
    <message>
        <source>Details</source>
        <translation>Details</translation>
    </message>
    <message>
        <source>Jahr</source>
        <translation>Year</translation>
    </message>
    <message>
        <source>Genre</source>
        <translation>Genre</translation>
    </message>
    <message>
        <source>Hersteller</source>
        <translation>Manufacturer</translation>
    </message>
    <message>
        <source>Farbe</source>
        <translation>Colour</translation>
    </message>
    <message>
        <source>Typ</source>
        <translation>Type</translation>
    </message>
    <message>
        <source>Aufnahmemodus</source>
        <translation>Recording Mode</translation>
    </message>
    <message>
        <source>Gruppen</source>
        <translation>Groups</translation>
    </message>
    <message>
        <source>Kommagetrennt</source>
        <translation>Separated by commas</translation>
    </message>
    <message>
        <source>Tracks</source>
        <translation>Tracks</translation>
    </message>
    <message>
        <source>Track</source>
        <translation>Track</translation>
    </message>
    <message>
        <source>Track hinzufügen</source>
        <translation>Add Track</translation>
    </message>
    <message>
        <source>Track löschen</source>
        <translation>Delete Track</translation>
    </message>
    <message>
        <source>Ausgewählten Track löschen</source>
        <translation>Delete the selected track</translation>
    </message>
    <message>
        <source>Notizen</source>
        <translation>Notes</translation>
    </message>
    <message>
        <source>Bilder</source>
        <translation>Images</translation>
    </message>
</context>
<context>
    <name>DiscGrid</name>
    <message>
        <source>MiniDiscs</source>
        <translation>MiniDiscs</translation>
    </message>
</context>
<context>
    <name>DiscMenu</name>
    <message>
        <source>Bearbeiten</source>
        <translation>Edit</translation>
    </message>
    <message>
        <source>Aus Sammlung entfernen</source>
        <translation>Remove from Collection</translation>
    </message>
    <message>
        <source>Label erstellen</source>
        <translation>Create Label</translation>
    </message>
</context>
<context>
    <name>DiscPlaceholder</name>
    <message>
        <source>Befehl</source>
        <translation>Command</translation>
    </message>
    <message>
        <source>Befehl kopieren</source>
        <translation>Copy Command</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>MiniDisc einlesen</source>
        <translation>Read MiniDisc</translation>
    </message>
</context>
<context>
    <name>DiscStatus</name>
    <message>
        <source>Belegt</source>
        <translation>Used</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
</context>
<context>
    <name>DiscTable</name>
    <message>
        <source>MD-Nr.</source>
        <translation>MD No.</translation>
    </message>
    <message>
        <source>Titel</source>
        <translation>Title</translation>
    </message>
    <message>
        <source>Interpret</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Album</source>
        <translation>Album</translation>
    </message>
    <message>
        <source>Modus</source>
        <translation>Mode</translation>
    </message>
    <message>
        <source>Tracks</source>
        <translation>Tracks</translation>
    </message>
    <message>
        <source>MiniDiscs</source>
        <translation>MiniDiscs</translation>
    </message>
</context>
<context>
    <name>DiscTrackList</name>
    <message>
        <source>Nr.</source>
        <translation>No.</translation>
    </message>
    <message>
        <source>Titel</source>
        <translation>Title</translation>
    </message>
    <message>
        <source>Gruppe</source>
        <translation>Group</translation>
    </message>
    <message>
        <source>Format</source>
        <translation>Format</translation>
    </message>
    <message>
        <source>Dauer</source>
        <translation>Duration</translation>
    </message>
    <message>
        <source>Tracks</source>
        <translation>Tracks</translation>
    </message>
    <message>
        <source>Umbenennen …</source>
        <translation>Rename…</translation>
    </message>
    <message>
        <source>Nach oben</source>
        <translation>Move Up</translation>
    </message>
    <message>
        <source>Nach unten</source>
        <translation>Move Down</translation>
    </message>
    <message>
        <source>Gruppieren …</source>
        <translation>Group…</translation>
    </message>
    <message>
        <source>Gruppe auflösen</source>
        <translation>Ungroup</translation>
    </message>
    <message>
        <source>Track löschen …</source>
        <translation>Delete Track…</translation>
    </message>
</context>
<context>
    <name>DiscardQuestion</name>
    <message>
        <source>Änderungen verwerfen?</source>
        <translation>Discard Changes?</translation>
    </message>
    <message>
        <source>Sie sind noch nicht gesichert.</source>
        <translation>They have not been saved yet.</translation>
    </message>
    <message>
        <source>Verwerfen</source>
        <translation>Discard</translation>
    </message>
    <message>
        <source>Weiter bearbeiten</source>
        <translation>Keep Editing</translation>
    </message>
</context>
<context>
    <name>ElementForm</name>
    <message>
        <source>Ebene</source>
        <translation>Layer</translation>
    </message>
    <message>
        <source>Nach hinten</source>
        <translation>Backward</translation>
    </message>
    <message>
        <source>Nach vorne</source>
        <translation>Forward</translation>
    </message>
    <message>
        <source>Element löschen</source>
        <translation>Delete Element</translation>
    </message>
</context>
<context>
    <name>ElementsSection</name>
    <message>
        <source>Elemente</source>
        <translation>Elements</translation>
    </message>
    <message>
        <source>Text</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>Symbol</source>
        <translation>Symbol</translation>
    </message>
    <message>
        <source>Linie</source>
        <translation>Line</translation>
    </message>
    <message>
        <source>Rahmen</source>
        <translation>Frame</translation>
    </message>
    <message>
        <source>Rundrahmen</source>
        <translation>Round Frame</translation>
    </message>
    <message>
        <source>Doppelrahmen</source>
        <translation>Double Frame</translation>
    </message>
    <message>
        <source>Rechteck</source>
        <translation>Rectangle</translation>
    </message>
    <message>
        <source>Bild</source>
        <translation>Image</translation>
    </message>
    <message>
        <source>Set-Cover</source>
        <translation>Set Cover</translation>
    </message>
    <message>
        <source>Dieses Label-Set hat noch kein Cover.</source>
        <translation>This label set has no cover yet.</translation>
    </message>
    <message>
        <source>Trackliste einfügen</source>
        <translation>Insert Track List</translation>
    </message>
    <message>
        <source>Für dieses Label-Set ist keine Trackliste vorhanden.</source>
        <translation>This label set has no track list.</translation>
    </message>
    <message>
        <source>Text aus Metadaten hinzufügen</source>
        <translation>Add Text from Metadata</translation>
    </message>
    <message>
        <source>Titel</source>
        <translation>Title</translation>
    </message>
    <message>
        <source>Künstler</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Jahr</source>
        <translation>Year</translation>
    </message>
    <message>
        <source>Discnummer</source>
        <translation>Disc Number</translation>
    </message>
    <message>
        <source>Trackanzahl</source>
        <translation>Track Count</translation>
    </message>
    <message>
        <source>Bild auswählen</source>
        <translation>Choose Image</translation>
    </message>
    <message>
        <source>Bilder</source>
        <translation>Images</translation>
    </message>
</context>
<context>
    <name>EraseQuestion</name>
    <message>
        <source>MiniDisc ist nicht leer</source>
        <translation>MiniDisc Is Not Empty</translation>
    </message>
    <message>
        <source>MiniDisc löschen und fortfahren</source>
        <translation>Erase MiniDisc and Continue</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
</context>
<context>
    <name>FLACBlocks</name>
    <message>
        <source>FLAC-Tagblock ist zu groß.</source>
        <translation>The FLAC tag block is too large.</translation>
    </message>
    <message>
        <source>Das Coverbild ist zu groß, FLAC-Dateien nehmen höchstens %1 auf.</source>
        <translation>The cover image is too large; FLAC files hold at most %1.</translation>
    </message>
</context>
<context>
    <name>FLACEncoder</name>
    <message>
        <source>libFLAC konnte keinen Encoder anlegen.</source>
        <translation>libFLAC could not create an encoder.</translation>
    </message>
    <message>
        <source>libFLAC-Initialisierung fehlgeschlagen (Status %1): %2</source>
        <translation>libFLAC initialisation failed (status %1): %2</translation>
    </message>
    <message>
        <source>Der PCM-Puffer hat eine unerwartete Größe.</source>
        <translation>The PCM buffer has an unexpected size.</translation>
    </message>
    <message>
        <source>Die Zieldatei existiert bereits.</source>
        <translation>The destination file already exists.</translation>
    </message>
</context>
<context>
    <name>FLACTagWriter</name>
    <message>
        <source>Ungültiger FLAC-Header.</source>
        <translation>Invalid FLAC header.</translation>
    </message>
    <message>
        <source>Unvollständige FLAC-Metadaten.</source>
        <translation>Incomplete FLAC metadata.</translation>
    </message>
    <message>
        <source>Unvollständiger FLAC-Metadatenblock.</source>
        <translation>Incomplete FLAC metadata block.</translation>
    </message>
</context>
<context>
    <name>FieldMenu</name>
    <message>
        <source>Ausschneiden</source>
        <translation>Cut</translation>
    </message>
    <message>
        <source>Kopieren</source>
        <translation>Copy</translation>
    </message>
    <message>
        <source>Einfügen</source>
        <translation>Paste</translation>
    </message>
    <message>
        <source>Alles auswählen</source>
        <translation>Select All</translation>
    </message>
</context>
<context>
    <name>Files</name>
    <message>
        <source>„%1“ konnte nicht geschrieben werden: %2</source>
        <translation>“%1” could not be written: %2</translation>
    </message>
    <message>
        <source>„%1“ konnte nicht gelesen werden: %2</source>
        <translation>“%1” could not be read: %2</translation>
    </message>
    <message>
        <source>Die Datei ist zu groß.</source>
        <translation>The file is too large.</translation>
    </message>
    <message>
        <source>Der Ordner „%1“ konnte nicht angelegt werden: %2</source>
        <translation>The folder “%1” could not be created: %2</translation>
    </message>
    <message>
        <source>„%1“ konnte nicht an seinen Platz gebracht werden: %2</source>
        <translation>“%1” could not be moved into place: %2</translation>
    </message>
    <message>
        <source>Auf dem Datenträger ist kein Platz mehr.</source>
        <translation>There is no space left on the drive.</translation>
    </message>
</context>
<context>
    <name>FolderBreadcrumbBar</name>
    <message>
        <source>Übergeordneter Ordner</source>
        <translation>Parent Folder</translation>
    </message>
</context>
<context>
    <name>FolderRow</name>
    <message>
        <source>Nicht ausgewählt</source>
        <translation>Not chosen</translation>
    </message>
    <message>
        <source>Auswählen …</source>
        <translation>Choose…</translation>
    </message>
</context>
<context>
    <name>GeometrySection</name>
    <message>
        <source>Position &amp; Größe</source>
        <translation>Position &amp; Size</translation>
    </message>
    <message>
        <source>X</source>
        <translation>X</translation>
    </message>
    <message>
        <source>Y</source>
        <translation>Y</translation>
    </message>
    <message>
        <source>Breite</source>
        <translation>Width</translation>
    </message>
    <message>
        <source>Höhe</source>
        <translation>Height</translation>
    </message>
    <message>
        <source>Drehung</source>
        <translation>Rotation</translation>
    </message>
</context>
<context>
    <name>GroupSheet</name>
    <message>
        <source>Tracks gruppieren</source>
        <translation>Group Tracks</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Gruppieren</source>
        <translation>Group</translation>
    </message>
    <message>
        <source>Name der Gruppe</source>
        <translation>Group Name</translation>
    </message>
    <message>
        <source>Von Track</source>
        <translation>From Track</translation>
    </message>
    <message>
        <source>bis</source>
        <translation>to</translation>
    </message>
    <message>
        <source>Bis Track</source>
        <translation>To Track</translation>
    </message>
</context>
<context>
    <name>LabelEditorCanvas</name>
    <message>
        <source>Die Eingabetaste führt zu den Eigenschaften.</source>
        <translation>The Enter key leads to the properties.</translation>
    </message>
    <message>
        <source>Einfügen</source>
        <translation>Paste</translation>
    </message>
    <message>
        <source>Kopieren</source>
        <translation>Copy</translation>
    </message>
</context>
<context>
    <name>LabelExportError</name>
    <message>
        <source>Die Druckdatei konnte nicht gerendert werden.</source>
        <translation>The print file could not be rendered.</translation>
    </message>
</context>
<context>
    <name>LabelFileError</name>
    <message>
        <source>Das Feld „%1“ fehlt.</source>
        <translation>The field “%1” is missing.</translation>
    </message>
    <message>
        <source>Das Feld „%1“ hat einen ungültigen Wert.</source>
        <translation>The field “%1” has an invalid value.</translation>
    </message>
    <message>
        <source>Das Feld „%1“ ist keine endliche Zahl.</source>
        <translation>The field “%1” is not a finite number.</translation>
    </message>
    <message>
        <source>Die Datei ist beschädigt oder enthält etwas anderes.</source>
        <translation>The file is damaged or holds something else.</translation>
    </message>
    <message>
        <source>Eintrag %1: %2</source>
        <translation>Entry %1: %2</translation>
    </message>
    <message>
        <source>„%1“ wurde von einem anderen Programm geändert. Starte Orvane neu, um die Datei wieder zu lesen.</source>
        <translation>“%1” was changed by another program. Restart Orvane to read the file again.</translation>
    </message>
</context>
<context>
    <name>LabelPrintError</name>
    <message>
        <source>Das Label passt weder normal noch gedreht im Maßstab 1:1 auf „%1“.</source>
        <translation>At full size the label does not fit on “%1”, not even when turned.</translation>
    </message>
    <message>
        <source>Das gewählte DK-Medium ist für den Brother QL-560 nicht gültig.</source>
        <translation>The Brother QL-560 cannot use the chosen DK roll.</translation>
    </message>
    <message>
        <source>Das Label konnte nicht als 300-dpi-Raster gerendert werden.</source>
        <translation>The label could not be rendered at 300 dpi.</translation>
    </message>
    <message>
        <source>Das Label-Set enthält keine ausgewählten druckbaren Bereiche.</source>
        <translation>The label set has no selected areas that can be printed.</translation>
    </message>
    <message>
        <source>Der Brother QL-560 ist durch einen anderen Prozess belegt (%1: %2, %3).</source>
        <translation>Another process is using the Brother QL-560 (%1: %2, %3).</translation>
    </message>
    <message>
        <source>Kein USB-Zugriff auf den Brother QL-560 (%1: %2, %3).</source>
        <translation>No USB access to the Brother QL-560 (%1: %2, %3).</translation>
    </message>
    <message>
        <source>Der Brother QL-560 konnte nicht geöffnet werden (%1: %2, %3).</source>
        <translation>The Brother QL-560 could not be opened (%1: %2, %3).</translation>
    </message>
    <message>
        <source>USB-Interface 0 konnte nicht reserviert werden (%1, %2).</source>
        <translation>USB interface 0 could not be claimed (%1, %2).</translation>
    </message>
    <message>
        <source>USB-Transfer zum Brother QL-560 fehlgeschlagen (%1, %2).</source>
        <translation>The USB transfer to the Brother QL-560 failed (%1, %2).</translation>
    </message>
    <message>
        <source>Falsches DK-Medium eingelegt. Erwartet: %1. Gefunden: %2.</source>
        <translation>Wrong DK roll inserted. Expected: %1. Found: %2.</translation>
    </message>
    <message>
        <source>Brother QL-560 (USB 04F9:2027) wurde nicht gefunden.</source>
        <translation>Brother QL-560 (USB 04F9:2027) was not found.</translation>
    </message>
    <message>
        <source>Der Brother QL-560 hat einen ungültigen Status geliefert.</source>
        <translation>The Brother QL-560 reported an invalid status.</translation>
    </message>
    <message>
        <source>Der Brother QL-560 hat den Abschluss des Druckauftrags nicht rechtzeitig bestätigt.</source>
        <translation>The Brother QL-560 did not confirm in time that the print job was finished.</translation>
    </message>
</context>
<context>
    <name>LabelPrinterCatalog</name>
    <message>
        <source>DK-22205 Endlosetikett</source>
        <translation>DK-22205 continuous tape</translation>
    </message>
    <message>
        <source>DK-22210 Endlosetikett</source>
        <translation>DK-22210 continuous tape</translation>
    </message>
    <message>
        <source>DK-11202 Versandetikett</source>
        <translation>DK-11202 shipping label</translation>
    </message>
    <message>
        <source>DK-11201 Adressetikett</source>
        <translation>DK-11201 address label</translation>
    </message>
</context>
<context>
    <name>LabelProfileBox</name>
    <message>
        <source>Breite</source>
        <translation>Width</translation>
    </message>
    <message>
        <source>Maß</source>
        <translation>Size</translation>
    </message>
    <message>
        <source>Höhe</source>
        <translation>Height</translation>
    </message>
    <message>
        <source>Eckenradius</source>
        <translation>Corner Radius</translation>
    </message>
    <message>
        <source>Inhaltsausrichtung</source>
        <translation>Content Orientation</translation>
    </message>
</context>
<context>
    <name>LabelSetComponentCard</name>
    <message>
        <source>Leer</source>
        <translation>Empty</translation>
    </message>
</context>
<context>
    <name>LabelSetPrintOverview</name>
    <message>
        <source>Set-Druckübersicht</source>
        <translation>Print Label Set</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Set drucken</source>
        <translation>Print Set</translation>
    </message>
    <message>
        <source>Das Label-Set wird gedruckt …</source>
        <translation>Printing the label set…</translation>
    </message>
    <message>
        <source>Kombinierte Vorschau</source>
        <translation>Combined Preview</translation>
    </message>
    <message>
        <source>Drucker</source>
        <translation>Printer</translation>
    </message>
    <message>
        <source>Brother QL-560 gefunden</source>
        <translation>Brother QL-560 found</translation>
    </message>
    <message>
        <source>Brother QL-560 nicht gefunden</source>
        <translation>Brother QL-560 not found</translation>
    </message>
    <message>
        <source>Drucker neu suchen</source>
        <translation>Look for Printer Again</translation>
    </message>
    <message>
        <source>Medium</source>
        <translation>DK Roll</translation>
    </message>
    <message>
        <source>Schnittmarken</source>
        <translation>Crop Marks</translation>
    </message>
    <message>
        <source>EIN</source>
        <translation>ON</translation>
    </message>
    <message>
        <source>AUS</source>
        <translation>OFF</translation>
    </message>
    <message>
        <source>Komponentenabstand</source>
        <translation>Label Spacing</translation>
    </message>
</context>
<context>
    <name>LabelSetSection</name>
    <message>
        <source>Label-Set</source>
        <translation>Label Set</translation>
    </message>
    <message>
        <source>Setname</source>
        <translation>Set Name</translation>
    </message>
    <message>
        <source>Speichern</source>
        <translation>Save</translation>
    </message>
    <message>
        <source>Bitte zuerst ein bestehendes Label-Set laden.</source>
        <translation>Please load an existing label set first.</translation>
    </message>
    <message>
        <source>Als neu speichern</source>
        <translation>Save as New</translation>
    </message>
    <message>
        <source>Neues Set</source>
        <translation>New Set</translation>
    </message>
    <message>
        <source>Label-Set löschen</source>
        <translation>Delete Label Set</translation>
    </message>
    <message>
        <source>Gespeicherte Label-Sets</source>
        <translation>Saved label sets</translation>
    </message>
</context>
<context>
    <name>LabelStudioView</name>
    <message>
        <source>Keine Hersteller aktiviert</source>
        <translation>No Manufacturers Activated</translation>
    </message>
    <message>
        <source>Aktiviere in den Einstellungen mindestens einen MiniDisc-Hersteller.</source>
        <translation>Activate at least one MiniDisc manufacturer in Settings.</translation>
    </message>
    <message>
        <source>Angefangenes Label-Set verwerfen?</source>
        <translation>Discard Unfinished Label Set?</translation>
    </message>
    <message>
        <source>Verwerfen</source>
        <translation>Discard</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
</context>
<context>
    <name>Labels</name>
    <message>
        <source>Horizontal</source>
        <translation>Horizontal</translation>
    </message>
    <message>
        <source>Vertikal</source>
        <translation>Vertical</translation>
    </message>
    <message>
        <source>Links</source>
        <translation>Left</translation>
    </message>
    <message>
        <source>Mittig</source>
        <translation>Centre</translation>
    </message>
    <message>
        <source>Rechts</source>
        <translation>Right</translation>
    </message>
    <message>
        <source>Rechteck</source>
        <translation>Rectangle</translation>
    </message>
    <message>
        <source>Abgerundetes Rechteck</source>
        <translation>Rounded Rectangle</translation>
    </message>
    <message>
        <source>Doppelrahmen</source>
        <translation>Double Frame</translation>
    </message>
    <message>
        <source>Disc-Titel</source>
        <translation>Disc Title</translation>
    </message>
    <message>
        <source>Album</source>
        <translation>Album</translation>
    </message>
    <message>
        <source>Interpret</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Trackanzahl</source>
        <translation>Track Count</translation>
    </message>
    <message>
        <source>Jahr</source>
        <translation>Year</translation>
    </message>
    <message>
        <source>Modus</source>
        <translation>Mode</translation>
    </message>
    <message>
        <source>Disc-Nummer</source>
        <translation>Disc Number</translation>
    </message>
    <message>
        <source>Disc / MiniDisc Front</source>
        <translation>Disc / MiniDisc Front</translation>
    </message>
    <message>
        <source>Inlay</source>
        <translation>Inlay</translation>
    </message>
    <message>
        <source>Spine / Frontstreifen</source>
        <translation>Spine / Front Strip</translation>
    </message>
    <message>
        <source>Disc Spine</source>
        <translation>Disc Spine</translation>
    </message>
    <message>
        <source>Case Spine</source>
        <translation>Case Spine</translation>
    </message>
    <message>
        <source>Case / Hülle</source>
        <translation>Case / Sleeve</translation>
    </message>
    <message>
        <source>Disc</source>
        <translation>Disc</translation>
    </message>
    <message>
        <source>Case / Inlay</source>
        <translation>Case / Inlay</translation>
    </message>
    <message>
        <source>Meine MiniDisc</source>
        <translation>My MiniDisc</translation>
    </message>
    <message>
        <source>12 Tracks</source>
        <translation>12 tracks</translation>
    </message>
    <message>
        <source>SP</source>
        <translation>SP</translation>
    </message>
    <message>
        <source>Eigene Vorlage</source>
        <translation>Custom Template</translation>
    </message>
</context>
<context>
    <name>LocalizedCountFormatter</name>
    <message>
        <source>1 Track</source>
        <translation>1 track</translation>
    </message>
    <message>
        <source>%1 Tracks</source>
        <translation>%1 tracks</translation>
    </message>
    <message>
        <source>1 Disc</source>
        <translation>1 disc</translation>
    </message>
    <message>
        <source>%1 Discs</source>
        <translation>%1 discs</translation>
    </message>
    <message>
        <source>1 Album</source>
        <translation>1 album</translation>
    </message>
    <message>
        <source>%1 Alben</source>
        <translation>%1 albums</translation>
    </message>
    <message>
        <source>1 Künstler</source>
        <translation>1 artist</translation>
    </message>
    <message>
        <source>%1 Künstler</source>
        <translation>%1 artists</translation>
    </message>
    <message>
        <source>1 Compilation</source>
        <translation>1 compilation</translation>
    </message>
    <message>
        <source>%1 Compilations</source>
        <translation>%1 compilations</translation>
    </message>
    <message>
        <source>1 FLAC-Datei</source>
        <translation>1 FLAC file</translation>
    </message>
    <message>
        <source>%1 FLAC-Dateien</source>
        <translation>%1 FLAC files</translation>
    </message>
    <message>
        <source>%1 Byte</source>
        <translation>%1 bytes</translation>
    </message>
    <message>
        <source>1 MusicBrainz-Vorschlag</source>
        <translation>1 MusicBrainz suggestion</translation>
    </message>
    <message>
        <source>%1 MusicBrainz-Vorschläge</source>
        <translation>%1 MusicBrainz suggestions</translation>
    </message>
</context>
<context>
    <name>MainMenuBar</name>
    <message>
        <source>Über Orvane</source>
        <translation>About Orvane</translation>
    </message>
    <message>
        <source>Änderungen</source>
        <translation>Changes</translation>
    </message>
    <message>
        <source>Open-Source-Lizenzen</source>
        <translation>Open-Source Licences</translation>
    </message>
    <message>
        <source>&amp;Datei</source>
        <translation>&amp;File</translation>
    </message>
    <message>
        <source>Orvane &amp;beenden</source>
        <translation>&amp;Quit Orvane</translation>
    </message>
    <message>
        <source>&amp;Hilfe</source>
        <translation>&amp;Help</translation>
    </message>
    <message>
        <source>Audiodateien prüfen</source>
        <translation>Check Audio Files</translation>
    </message>
    <message>
        <source>&amp;Werkzeuge</source>
        <translation>&amp;Tools</translation>
    </message>
    <message>
        <source>Audiodateien prüfen …</source>
        <translation>Check Audio Files…</translation>
    </message>
    <message>
        <source>&amp;Vorlagen</source>
        <translation>Te&amp;mplates</translation>
    </message>
    <message>
        <source>MiniDisc-Vorlagen verwalten …</source>
        <translation>Manage MiniDisc Templates…</translation>
    </message>
</context>
<context>
    <name>MainWindow</name>
    <message>
        <source>Weitermachen</source>
        <translation>Keep Going</translation>
    </message>
    <message>
        <source>Trotzdem beenden?</source>
        <translation>Quit Anyway?</translation>
    </message>
    <message>
        <source>Trotzdem beenden</source>
        <translation>Quit Anyway</translation>
    </message>
</context>
<context>
    <name>ManufacturerSettings</name>
    <message>
        <source>MiniDisc-Hersteller</source>
        <translation>MiniDisc Manufacturers</translation>
    </message>
    <message>
        <source>Im Label Studio werden nur aktivierte Hersteller und deren Serien angeboten.</source>
        <translation>Label Studio offers only activated manufacturers and their series.</translation>
    </message>
</context>
<context>
    <name>MediaAlbumDetailView</name>
    <message>
        <source>Album auswählen</source>
        <translation>Select an Album</translation>
    </message>
    <message>
        <source>MiniDisc-Kompatibilität</source>
        <translation>MiniDisc Compatibility</translation>
    </message>
    <message>
        <source>Vorschau für eine 80-Minuten-MiniDisc</source>
        <translation>Preview for an 80-minute MiniDisc</translation>
    </message>
    <message>
        <source>Speicherort</source>
        <translation>Location</translation>
    </message>
    <message>
        <source>Im Dateimanager zeigen</source>
        <translation>Show in File Manager</translation>
    </message>
    <message>
        <source>Auf MiniDisc übertragen</source>
        <translation>Transfer to MiniDisc</translation>
    </message>
    <message>
        <source>Metadaten bearbeiten</source>
        <translation>Edit Metadata</translation>
    </message>
</context>
<context>
    <name>MediaLibraryRepository</name>
    <message>
        <source>Der Musikordner „%1“ ist nicht erreichbar.</source>
        <translation>The music folder “%1” cannot be reached.</translation>
    </message>
    <message>
        <source>Der Musikordner „%1“ liegt auf einem anderen Datenträger als bisher. Ist sein Laufwerk verbunden?</source>
        <translation>The music folder “%1” is on a different drive than before. Is its own drive connected?</translation>
    </message>
    <message>
        <source>Der Musikordner „%1“ ist plötzlich leer. Sein Index bleibt erhalten; wenn die Musik wirklich gelöscht ist, entferne die Musikquelle.</source>
        <translation>The music folder “%1” is suddenly empty. Its index is kept; if the music has really been deleted, remove the music folder from the list.</translation>
    </message>
    <message>
        <source>Nicht verfügbar</source>
        <translation>Not available</translation>
    </message>
    <message>
        <source>Mehrere Speicherorte</source>
        <translation>Several locations</translation>
    </message>
    <message>
        <source>Die Musikquelle dieses Albums ist nicht mehr verfügbar.</source>
        <translation>The music folder of this album is no longer available.</translation>
    </message>
</context>
<context>
    <name>MediaLibraryScanner</name>
    <message>
        <source>Übersprungen: %1 – %2</source>
        <translation>Skipped: %1 – %2</translation>
    </message>
    <message>
        <source>Der Ordner „%1“ konnte nicht gelesen werden: %2</source>
        <translation>The folder “%1” could not be read: %2</translation>
    </message>
    <message>
        <source>Der Name ist nicht in UTF-8 geschrieben.</source>
        <translation>The name is not written in UTF-8.</translation>
    </message>
</context>
<context>
    <name>MediaTrackDetailView</name>
    <message>
        <source>Titel auswählen</source>
        <translation>Select a Track</translation>
    </message>
    <message>
        <source>Dateipfad</source>
        <translation>File Path</translation>
    </message>
</context>
<context>
    <name>MediumSection</name>
    <message>
        <source>MiniDisc-Medium</source>
        <translation>MiniDisc Medium</translation>
    </message>
    <message>
        <source>Hersteller</source>
        <translation>Maker</translation>
    </message>
    <message>
        <source>Serie</source>
        <translation>Series</translation>
    </message>
    <message>
        <source>Labeltyp</source>
        <translation>Label</translation>
    </message>
</context>
<context>
    <name>MetadataEditorDocument</name>
    <message>
        <source>Audio-CD</source>
        <translation>Audio CD</translation>
    </message>
    <message>
        <source>Musikbibliothek</source>
        <translation>Music Library</translation>
    </message>
</context>
<context>
    <name>MetadataEditorView</name>
    <message>
        <source>Keine Metadatenquelle geöffnet</source>
        <translation>No Metadata Source Open</translation>
    </message>
    <message>
        <source>Öffne ein Album aus Musik oder die eingelegte Audio-CD im Metadaten-Editor.</source>
        <translation>Open an album from Music or the inserted audio CD in the metadata editor.</translation>
    </message>
    <message>
        <source>Metadaten bearbeiten</source>
        <translation>Edit Metadata</translation>
    </message>
    <message>
        <source>Metadaten</source>
        <translation>Metadata</translation>
    </message>
    <message>
        <source>Lokale Metadaten ↔ MusicBrainz</source>
        <translation>Local metadata ↔ MusicBrainz</translation>
    </message>
    <message>
        <source>Alles übernehmen</source>
        <translation>Apply All</translation>
    </message>
    <message>
        <source>Track auswählen</source>
        <translation>Select a Track</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Schließen</source>
        <translation>Close</translation>
    </message>
    <message>
        <source>Verwerfen</source>
        <translation>Discard</translation>
    </message>
    <message>
        <source>Speichern</source>
        <translation>Save</translation>
    </message>
    <message>
        <source>Änderungen verwerfen?</source>
        <translation>Discard Changes?</translation>
    </message>
    <message>
        <source>Die Änderungen an „%1“ sind noch nicht gespeichert.</source>
        <translation>The changes to “%1” have not been saved yet.</translation>
    </message>
    <message>
        <source>Weiter bearbeiten</source>
        <translation>Keep Editing</translation>
    </message>
</context>
<context>
    <name>MetadataEditorWindow</name>
    <message>
        <source>Metadaten bearbeiten</source>
        <translation>Edit Metadata</translation>
    </message>
</context>
<context>
    <name>MetadataEditorWriteError</name>
    <message>
        <source>Das Format %1 wird in dieser Version nur lesend unterstützt.</source>
        <translation>The format %1 can only be read in this version.</translation>
    </message>
    <message>
        <source>Im Metadaten-Editor ist keine Quelle geöffnet.</source>
        <translation>No source is open in the metadata editor.</translation>
    </message>
</context>
<context>
    <name>MiniDisc</name>
    <message>
        <source>Ohne Titel</source>
        <translation>Untitled</translation>
    </message>
    <message>
        <source>Unbekannt</source>
        <translation>Unknown</translation>
    </message>
    <message>
        <source>Transparent</source>
        <translation>Clear</translation>
    </message>
    <message>
        <source>Schwarz</source>
        <translation>Black</translation>
    </message>
    <message>
        <source>Weiß</source>
        <translation>White</translation>
    </message>
    <message>
        <source>Blau</source>
        <translation>Blue</translation>
    </message>
    <message>
        <source>Grün</source>
        <translation>Green</translation>
    </message>
    <message>
        <source>Rot</source>
        <translation>Red</translation>
    </message>
    <message>
        <source>Orange</source>
        <translation>Orange</translation>
    </message>
    <message>
        <source>Gelb</source>
        <translation>Yellow</translation>
    </message>
    <message>
        <source>Violett</source>
        <translation>Violet</translation>
    </message>
    <message>
        <source>Silber</source>
        <translation>Silver</translation>
    </message>
    <message>
        <source>Andere</source>
        <translation>Other</translation>
    </message>
</context>
<context>
    <name>MiniDiscTemplateManagerView</name>
    <message>
        <source>Standardvorlage bearbeiten</source>
        <translation>Edit Built-in Template</translation>
    </message>
    <message>
        <source>Eigene MiniDisc-Vorlage</source>
        <translation>Custom MiniDisc Template</translation>
    </message>
    <message>
        <source>Hersteller</source>
        <translation>Manufacturer</translation>
    </message>
    <message>
        <source>Name</source>
        <translation>Name</translation>
    </message>
    <message>
        <source>Speichern</source>
        <translation>Save</translation>
    </message>
</context>
<context>
    <name>MiniDiscTemplatesWindow</name>
    <message>
        <source>MiniDisc-Vorlagen</source>
        <translation>MiniDisc Templates</translation>
    </message>
</context>
<context>
    <name>MiniDiscView</name>
    <message>
        <source>Label erstellen</source>
        <translation>Create Label</translation>
    </message>
    <message>
        <source>Bearbeiten</source>
        <translation>Edit</translation>
    </message>
    <message>
        <source>Neu einlesen</source>
        <translation>Read Again</translation>
    </message>
    <message>
        <source>Disc umbenennen …</source>
        <translation>Rename Disc…</translation>
    </message>
    <message>
        <source>MiniDisc löschen …</source>
        <translation>Erase MiniDisc…</translation>
    </message>
    <message>
        <source>Diese MiniDisc ist leer</source>
        <translation>This MiniDisc Is Empty</translation>
    </message>
    <message>
        <source>Unter „Transfer“ nimmst du Musik darauf auf.</source>
        <translation>Record music onto it under “Transfer”.</translation>
    </message>
    <message>
        <source>Ganze MiniDisc löschen?</source>
        <translation>Erase the Whole MiniDisc?</translation>
    </message>
    <message>
        <source>MiniDisc löschen</source>
        <translation>Erase MiniDisc</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Track löschen?</source>
        <translation>Delete Track?</translation>
    </message>
    <message>
        <source>Track löschen</source>
        <translation>Delete Track</translation>
    </message>
    <message>
        <source>Diese MiniDisc wird gerade aufgenommen</source>
        <translation>This MiniDisc Is Being Recorded</translation>
    </message>
    <message>
        <source>Die Tracks erscheinen hier, sobald die Aufnahme fertig ist.</source>
        <translation>The tracks will appear here once the recording is finished.</translation>
    </message>
</context>
<context>
    <name>ModuleStores</name>
    <message>
        <source>Die Audio-CD, zu der diese Metadaten gehören, liegt nicht mehr im Laufwerk.</source>
        <translation>The audio CD that this metadata belongs to is no longer in the drive.</translation>
    </message>
    <message>
        <source>Der laufende Workflow verwendet noch die bisherigen.</source>
        <translation>The workflow in progress still uses the previous metadata.</translation>
    </message>
    <message>
        <source>Der laufende Rip verwendet noch die bisherigen.</source>
        <translation>The rip in progress still uses the previous metadata.</translation>
    </message>
</context>
<context>
    <name>MusicAlbumGrid</name>
    <message>
        <source>Alben</source>
        <translation>Albums</translation>
    </message>
    <message>
        <source>Auf MiniDisc übertragen</source>
        <translation>Transfer to MiniDisc</translation>
    </message>
    <message>
        <source>Metadaten bearbeiten</source>
        <translation>Edit Metadata</translation>
    </message>
    <message>
        <source>In Studio abspielen</source>
        <translation>Play in Studio</translation>
    </message>
</context>
<context>
    <name>MusicArtistTable</name>
    <message>
        <source>Künstler</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Alben</source>
        <translation>Albums</translation>
    </message>
    <message>
        <source>Titel</source>
        <translation>Tracks</translation>
    </message>
</context>
<context>
    <name>MusicBrainzError</name>
    <message>
        <source>Der Metadatenserver hat mit HTTP %1 geantwortet.</source>
        <translation>The metadata server answered with HTTP %1.</translation>
    </message>
    <message>
        <source>Der Cover-Dienst hat mit HTTP %1 geantwortet.</source>
        <translation>The cover service answered with HTTP %1.</translation>
    </message>
    <message>
        <source>%1 antwortet nicht.</source>
        <translation>%1 does not answer.</translation>
    </message>
    <message>
        <source>Die MusicBrainz-Anfrage konnte nicht erstellt werden.</source>
        <translation>The MusicBrainz request could not be created.</translation>
    </message>
    <message>
        <source>MusicBrainz hat keine gültige Antwort geliefert.</source>
        <translation>MusicBrainz gave no valid answer.</translation>
    </message>
    <message>
        <source>Das Coverbild hat ein nicht unterstütztes Format.</source>
        <translation>The cover image has an unsupported format.</translation>
    </message>
    <message>
        <source>Bitte mindestens einen Suchbegriff eingeben.</source>
        <translation>Please enter at least one search term.</translation>
    </message>
</context>
<context>
    <name>MusicBrainzRecords</name>
    <message>
        <source>Disc-ID</source>
        <translation>Disc ID</translation>
    </message>
    <message>
        <source>Artist</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Albumtitel</source>
        <translation>Album Title</translation>
    </message>
    <message>
        <source>Artist + Album</source>
        <translation>Artist + Album</translation>
    </message>
    <message>
        <source>Barcode</source>
        <translation>Barcode</translation>
    </message>
    <message>
        <source>Freie Suche</source>
        <translation>Free Search</translation>
    </message>
    <message>
        <source>Manuell</source>
        <translation>Manual</translation>
    </message>
    <message>
        <source>Fallback</source>
        <translation>Fallback</translation>
    </message>
    <message>
        <source>Weiteres Cover</source>
        <translation>Other Cover</translation>
    </message>
    <message>
        <source>Front Cover · %1</source>
        <translation>Front Cover · %1</translation>
    </message>
</context>
<context>
    <name>MusicBrainzResults</name>
    <message>
        <source>MusicBrainz-Ergebnisse</source>
        <translation>MusicBrainz Results</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Übernehmen</source>
        <translation>Apply</translation>
    </message>
    <message>
        <source>Wähle die passende Veröffentlichung aus. Die Daten werden erst mit „Übernehmen“ angewendet.</source>
        <translation>Choose the release that fits. Its data is used only once you press “Apply”.</translation>
    </message>
    <message>
        <source>Im Metadateneditor öffnen</source>
        <translation>Open in Metadata Editor</translation>
    </message>
</context>
<context>
    <name>MusicBrainzSearch</name>
    <message>
        <source>MusicBrainz-Suche</source>
        <translation>MusicBrainz Search</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Release übernehmen</source>
        <translation>Apply Release</translation>
    </message>
    <message>
        <source>Suchart</source>
        <translation>Search By</translation>
    </message>
    <message>
        <source>Artist</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Albumtitel</source>
        <translation>Album Title</translation>
    </message>
    <message>
        <source>Suchen</source>
        <translation>Search</translation>
    </message>
    <message>
        <source>Suchergebnisse</source>
        <translation>Results</translation>
    </message>
    <message>
        <source>Weitere Treffer laden</source>
        <translation>Load More Results</translation>
    </message>
    <message>
        <source>Medium auswählen</source>
        <translation>Choose a Disc</translation>
    </message>
    <message>
        <source>Release-Details werden geladen …</source>
        <translation>Loading release details…</translation>
    </message>
    <message>
        <source>Release auswählen</source>
        <translation>Choose a release</translation>
    </message>
    <message>
        <source>Trackanzahl stimmt nicht überein</source>
        <translation>The number of tracks differs</translation>
    </message>
</context>
<context>
    <name>MusicIndexing</name>
    <message>
        <source>Die gerippten Titel gehören nicht zum erwarteten Albumordner.</source>
        <translation>The ripped tracks do not belong to the expected album folder.</translation>
    </message>
    <message>
        <source>Der Rip-Zielordner ist für den Albumimport nicht erreichbar.</source>
        <translation>The rip destination cannot be reached for the album import.</translation>
    </message>
    <message>
        <source>Nur %1 von %2 Titeln konnten in die Musiksammlung übernommen werden.</source>
        <translation>Only %1 of %2 tracks could be added to the music library.</translation>
    </message>
</context>
<context>
    <name>MusicLibraryStore</name>
    <message>
        <source>Dieses Album enthält keine verfügbaren Tracks.</source>
        <translation>This album has no tracks that are available.</translation>
    </message>
    <message>
        <source>Unbekannter Künstler</source>
        <translation>Unknown Artist</translation>
    </message>
</context>
<context>
    <name>MusicScanStatus</name>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
</context>
<context>
    <name>MusicSourceBar</name>
    <message>
        <source>Noch keine Musikquelle</source>
        <translation>No music folder yet</translation>
    </message>
    <message>
        <source>Ordner hinzufügen …</source>
        <translation>Add Folder…</translation>
    </message>
    <message>
        <source>Musikquellen</source>
        <translation>Music Folders</translation>
    </message>
</context>
<context>
    <name>MusicSourceList</name>
    <message>
        <source>Musikquellen</source>
        <translation>Music Folders</translation>
    </message>
    <message>
        <source>Noch keine Quellen</source>
        <translation>No folders yet</translation>
    </message>
    <message>
        <source>Höhe des Quellenbereichs anpassen</source>
        <translation>Change the height of the folder list</translation>
    </message>
</context>
<context>
    <name>MusicSourceMenu</name>
    <message>
        <source>Deaktivieren</source>
        <translation>Deactivate</translation>
    </message>
    <message>
        <source>Aktivieren</source>
        <translation>Activate</translation>
    </message>
    <message>
        <source>Diese Quelle scannen</source>
        <translation>Scan this folder</translation>
    </message>
    <message>
        <source>Quelle und Index entfernen</source>
        <translation>Remove the folder and its index</translation>
    </message>
</context>
<context>
    <name>MusicTrackTable</name>
    <message>
        <source>Track</source>
        <translation>Track</translation>
    </message>
    <message>
        <source>Titel</source>
        <translation>Title</translation>
    </message>
    <message>
        <source>Interpret</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Album</source>
        <translation>Album</translation>
    </message>
    <message>
        <source>Jahr</source>
        <translation>Year</translation>
    </message>
    <message>
        <source>Dauer</source>
        <translation>Duration</translation>
    </message>
    <message>
        <source>Codec</source>
        <translation>Codec</translation>
    </message>
    <message>
        <source>Bitrate</source>
        <translation>Bit Rate</translation>
    </message>
    <message>
        <source>Auf MiniDisc übertragen</source>
        <translation>Transfer to MiniDisc</translation>
    </message>
    <message>
        <source>In Studio abspielen</source>
        <translation>Play in Studio</translation>
    </message>
</context>
<context>
    <name>MusicView</name>
    <message>
        <source>Musik</source>
        <translation>Music</translation>
    </message>
    <message>
        <source>Musikordner hinzufügen</source>
        <translation>Add Music Folder</translation>
    </message>
    <message>
        <source>Neu scannen</source>
        <translation>Scan Again</translation>
    </message>
    <message>
        <source>Musikquellen neu scannen</source>
        <translation>Scan the music folders again</translation>
    </message>
    <message>
        <source>Musikbibliothek neu indizieren</source>
        <translation>Rebuild the Music Index</translation>
    </message>
    <message>
        <source>Auf MiniDisc übertragen</source>
        <translation>Transfer to MiniDisc</translation>
    </message>
    <message>
        <source>Ausgewählte Titel übertragen</source>
        <translation>Transfer the selected tracks</translation>
    </message>
    <message>
        <source>Titel, Künstler, Album oder Genre</source>
        <translation>Title, artist, album or genre</translation>
    </message>
    <message>
        <source>Ansicht</source>
        <translation>View</translation>
    </message>
    <message>
        <source>Liste</source>
        <translation>List</translation>
    </message>
    <message>
        <source>Alben</source>
        <translation>Albums</translation>
    </message>
    <message>
        <source>Künstler</source>
        <translation>Artists</translation>
    </message>
    <message>
        <source>Sortierung</source>
        <translation>Sort Order</translation>
    </message>
    <message>
        <source>Titelliste sortieren</source>
        <translation>Sort the tracks</translation>
    </message>
    <message>
        <source>Bibliotheksstatistik: %1</source>
        <translation>Library statistics: %1</translation>
    </message>
    <message>
        <source>Weitere Ergebnisse laden</source>
        <translation>Load More Results</translation>
    </message>
    <message>
        <source>Keine Titel</source>
        <translation>No Tracks</translation>
    </message>
    <message>
        <source>Musikbibliothek neu indizieren?</source>
        <translation>Rebuild the Music Index?</translation>
    </message>
    <message>
        <source>Nur der Medienindex wird neu aufgebaut. Musikdateien und die MiniDisc-Sammlung bleiben unverändert.</source>
        <translation>Only the index is built anew. Music files and the MiniDisc collection stay as they are.</translation>
    </message>
    <message>
        <source>Neu indizieren</source>
        <translation>Rebuild</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Musikbibliothek</source>
        <translation>Music Library</translation>
    </message>
</context>
<context>
    <name>NativeCDSectorDiagnostic</name>
    <message>
        <source>Audio</source>
        <translation>Audio</translation>
    </message>
    <message>
        <source>Daten</source>
        <translation>Data</translation>
    </message>
</context>
<context>
    <name>NativeCDSectorReaderError</name>
    <message>
        <source>Das Laufwerk %1 wurde nicht als MMC-kompatibles optisches Gerät erkannt.</source>
        <translation>The drive %1 was not recognised as an MMC-compatible optical device.</translation>
    </message>
    <message>
        <source>Der native Zugriff auf das optische Laufwerk wurde vom System verweigert.</source>
        <translation>The system refused native access to the optical drive.</translation>
    </message>
    <message>
        <source>Das optische Laufwerk wird momentan von einem anderen Prozess verwendet.</source>
        <translation>Another process is using the optical drive at the moment.</translation>
    </message>
    <message>
        <source>Im nativen optischen Laufwerk wurde kein lesbares Medium gefunden.</source>
        <translation>No readable disc was found in the native optical drive.</translation>
    </message>
    <message>
        <source>Das optische Laufwerk hat nicht rechtzeitig geantwortet.</source>
        <translation>The optical drive did not answer in time.</translation>
    </message>
    <message>
        <source>Der native CDDA-Befehl ist fehlgeschlagen: %1</source>
        <translation>The native CDDA command failed: %1</translation>
    </message>
    <message>
        <source>Im optischen Laufwerk liegt inzwischen eine andere Disc.</source>
        <translation>A different disc is now in the optical drive.</translation>
    </message>
    <message>
        <source>READ CD lieferte nur %1 von %2 erwarteten Bytes.</source>
        <translation>READ CD delivered only %1 of %2 expected bytes.</translation>
    </message>
    <message>
        <source>Kein natives optisches Laufwerk gefunden.</source>
        <translation>No native optical drive found.</translation>
    </message>
    <message>
        <source>Die native TOC enthält keinen lesbaren Audio-Track.</source>
        <translation>The native TOC holds no readable audio track.</translation>
    </message>
    <message>
        <source>Der erste Audio-Track ist für den zweiten Diagnoseblock zu kurz.</source>
        <translation>The first audio track is too short for the second diagnostic block.</translation>
    </message>
    <message>
        <source>Der angeforderte CDDA-LBA-Bereich ist ungültig.</source>
        <translation>The requested CDDA LBA range is invalid.</translation>
    </message>
</context>
<context>
    <name>NetMDDiscReader</name>
    <message>
        <source>Disc-Status wird geprüft …</source>
        <translation>Checking the disc…</translation>
    </message>
    <message>
        <source>Titel %1 von %2: Name</source>
        <translation>Track %1 of %2: name</translation>
    </message>
    <message>
        <source>Titel %1 von %2: Dauer</source>
        <translation>Track %1 of %2: length</translation>
    </message>
    <message>
        <source>Titel %1 von %2: Aufnahmeformat</source>
        <translation>Track %1 of %2: recording format</translation>
    </message>
    <message>
        <source>MiniDisc vollständig eingelesen</source>
        <translation>MiniDisc read completely</translation>
    </message>
    <message>
        <source>Leerer Disc-Titel-Chunk ohne Fortschritt</source>
        <translation>Empty part of the disc title without progress</translation>
    </message>
</context>
<context>
    <name>NetMDError</name>
    <message>
        <source>Die USB-Bibliothek konnte nicht gestartet werden.</source>
        <translation>The USB library could not be started.</translation>
    </message>
    <message>
        <source>Das NetMD-Gerät konnte nicht geöffnet werden.</source>
        <translation>The NetMD device could not be opened.</translation>
    </message>
    <message>
        <source>Die USB-Konfiguration konnte nicht aktiviert werden.</source>
        <translation>The USB configuration could not be activated.</translation>
    </message>
    <message>
        <source>Das NetMD-USB-Interface konnte nicht reserviert werden.</source>
        <translation>The NetMD USB interface could not be claimed.</translation>
    </message>
    <message>
        <source>USB-Fehler bei „%1“.</source>
        <translation>USB error during “%1”.</translation>
    </message>
    <message>
        <source>Kein NetMD-Gerät verbunden.</source>
        <translation>No NetMD device connected.</translation>
    </message>
    <message>
        <source>Im NetMD-Gerät ist keine MiniDisc eingelegt.</source>
        <translation>There is no MiniDisc in the NetMD device.</translation>
    </message>
    <message>
        <source>Im NetMD-Gerät ist eine andere MiniDisc als zuletzt eingelesen. Es wurde nichts verändert.</source>
        <translation>The MiniDisc in the NetMD device is not the one last read. Nothing was changed.</translation>
    </message>
    <message>
        <source>Der USB-Zugriff wurde vom System verweigert.</source>
        <translation>The system refused access to the USB device.</translation>
    </message>
    <message>
        <source>Die USB-Verbindung hat nicht rechtzeitig geantwortet.</source>
        <translation>The USB connection did not answer in time.</translation>
    </message>
    <message>
        <source>Das NetMD-Gerät wurde getrennt.</source>
        <translation>The NetMD device was disconnected.</translation>
    </message>
    <message>
        <source>Das NetMD-Gerät hat die Leseabfrage „%1“ abgelehnt.</source>
        <translation>The NetMD device rejected the query “%1”.</translation>
    </message>
    <message>
        <source>Das NetMD-Gerät unterstützt die Leseabfrage „%1“ nicht.</source>
        <translation>The NetMD device does not support the query “%1”.</translation>
    </message>
    <message>
        <source>Unbekannter NetMD-Status 0x%1 bei „%2“.</source>
        <translation>Unknown NetMD status 0x%1 for “%2”.</translation>
    </message>
    <message>
        <source>Die NetMD-Antwort ist ungültig: %1</source>
        <translation>The NetMD reply is invalid: %1</translation>
    </message>
    <message>
        <source>Das NetMD-Gerät wird gerade von einem anderen Vorgang verwendet.</source>
        <translation>The NetMD device is being used by another operation.</translation>
    </message>
    <message>
        <source>Die Audiokonvertierung ist fehlgeschlagen: %1</source>
        <translation>The audio conversion failed: %1</translation>
    </message>
    <message>
        <source>Der Titel kann nicht auf die MiniDisc geschrieben werden: %1</source>
        <translation>The title cannot be written to the MiniDisc: %1</translation>
    </message>
    <message>
        <source>Nicht genügend Platz: benötigt %1, frei %2.</source>
        <translation>Not enough space: %1 needed, %2 free.</translation>
    </message>
    <message>
        <source>Die eingelegte MiniDisc ist schreibgeschützt.</source>
        <translation>The inserted MiniDisc is write-protected.</translation>
    </message>
</context>
<context>
    <name>NetMDGroupHeader</name>
    <message>
        <source>enthält das nicht unterstützte Zeichen „%1“ (%2)</source>
        <translation>it contains the unsupported character “%1” (%2)</translation>
    </message>
    <message>
        <source>enthält Zeichen außerhalb von Shift-JIS</source>
        <translation>it contains characters outside Shift-JIS</translation>
    </message>
    <message>
        <source>ist mit %1 Bytes länger als die zulässigen %2 Bytes</source>
        <translation>it has %1 bytes, more than the permitted %2 bytes</translation>
    </message>
    <message>
        <source>enthält „//“, das auf der MiniDisc Gruppen trennt</source>
        <translation>it contains “//”, which separates groups on the MiniDisc</translation>
    </message>
    <message>
        <source>endet mit „/“, was auf einer MiniDisc mit Gruppen nicht geht</source>
        <translation>it ends in “/”, which is not possible on a MiniDisc with groups</translation>
    </message>
    <message>
        <source>ist bei einer Gruppe leer</source>
        <translation>it is empty for a group</translation>
    </message>
</context>
<context>
    <name>NetMDRecordingKeys</name>
    <message>
        <source>Sie wird unter „Einstellungen“ bei „Aufnahme auf MiniDisc“ gewählt.</source>
        <translation>It is chosen in “Settings” under “Recording to MiniDisc”.</translation>
    </message>
    <message>
        <source>Für Aufnahmen auf MiniDisc fehlt die Schlüsseldatei des NetMD-Geräts.</source>
        <translation>The NetMD device’s key file, needed for recording to MiniDisc, is missing.</translation>
    </message>
    <message>
        <source>Die Schlüsseldatei „%1“ gibt es nicht.</source>
        <translation>The key file “%1” does not exist.</translation>
    </message>
    <message>
        <source>Die Schlüsseldatei „%1“ ist auch für andere Benutzer lesbar. Erlaube den Zugriff nur dir selbst.</source>
        <translation>The key file “%1” can also be read by other users. Allow access only to yourself.</translation>
    </message>
    <message>
        <source>Die Schlüsseldatei „%1“ ist unvollständig oder beschädigt.</source>
        <translation>The key file “%1” is incomplete or damaged.</translation>
    </message>
</context>
<context>
    <name>NetMDReplyParser</name>
    <message>
        <source>Antwort endet unerwartet</source>
        <translation>Reply ends unexpectedly</translation>
    </message>
    <message>
        <source>Ungültiger BCD-Wert</source>
        <translation>Invalid BCD value</translation>
    </message>
    <message>
        <source>Antwort hat ein unbekanntes Format</source>
        <translation>Reply has an unknown format</translation>
    </message>
    <message>
        <source>Disc-Status: %1; Rohdaten: %2</source>
        <translation>Disc status: %1; raw data: %2</translation>
    </message>
    <message>
        <source>Disc-Status ist zu kurz</source>
        <translation>Disc status is too short</translation>
    </message>
    <message>
        <source>Track-Anzahl hat ein unbekanntes Format</source>
        <translation>Track count has an unknown format</translation>
    </message>
    <message>
        <source>Gruppe ohne Namen</source>
        <translation>Group without a name</translation>
    </message>
    <message>
        <source>Ungültiger Gruppenbereich „%1“</source>
        <translation>Invalid group range “%1”</translation>
    </message>
    <message>
        <source>Titel %1 ist mehreren Gruppen zugeordnet</source>
        <translation>Track %1 belongs to several groups</translation>
    </message>
</context>
<context>
    <name>NetMDService</name>
    <message>
        <source>%1 von %2 Tracks wurden vollständig aufgenommen, „%3“ nicht mehr.</source>
        <translation>Tracks recorded completely: %1 of %2. “%3” is not among them.</translation>
    </message>
    <message>
        <source>„%1“ wurde ohne Titel aufgenommen.</source>
        <translation>“%1” was recorded without its title.</translation>
    </message>
    <message>
        <source>%1 von %2 Tracks wurden vollständig aufgenommen. Ob „%3“ noch fertig wurde, zeigt sich beim nächsten Einlesen.</source>
        <translation>Tracks recorded completely: %1 of %2. Whether “%3” was finished, too, will show when the disc is read again.</translation>
    </message>
    <message>
        <source>Der Disc-Titel wurde vielleicht nicht geändert.</source>
        <translation>The disc title may not have been changed.</translation>
    </message>
    <message>
        <source>Alle Tracks sind aufgenommen.</source>
        <translation>All tracks are recorded.</translation>
    </message>
</context>
<context>
    <name>NetMDTrackEncoding</name>
    <message>
        <source>Unbekannt (%1)</source>
        <translation>Unknown (%1)</translation>
    </message>
</context>
<context>
    <name>NetMDTransport</name>
    <message>
        <source>enterSecureSession-Antwort hat %1 statt %2 Bytes</source>
        <translation>enterSecureSession reply has %1 bytes instead of %2</translation>
    </message>
    <message>
        <source>enterSecureSession-Antwort besitzt einen ungültigen Header</source>
        <translation>enterSecureSession reply has an invalid header</translation>
    </message>
    <message>
        <source>enterSecureSession-SUCCESS besitzt einen ungültigen Payload</source>
        <translation>enterSecureSession SUCCESS has an invalid payload</translation>
    </message>
    <message>
        <source>USB-Bulktransfer hat keine Daten übertragen</source>
        <translation>The USB bulk transfer moved no data</translation>
    </message>
    <message>
        <source>ist länger, als das NetMD-Gerät annimmt</source>
        <translation>it is longer than the NetMD device accepts</translation>
    </message>
    <message>
        <source>Vor „%1“ warteten bereits %2 Antwortbytes</source>
        <translation>%2 reply bytes were already waiting before “%1”</translation>
    </message>
    <message>
        <source>Kommando „%1“ wurde nur teilweise übertragen</source>
        <translation>Command “%1” was transmitted only in part</translation>
    </message>
    <message>
        <source>Antwortstatus hat %1 statt 4 Bytes</source>
        <translation>Reply status has %1 bytes instead of 4</translation>
    </message>
    <message>
        <source>Leere Antwort auf „%1“</source>
        <translation>Empty reply to “%1”</translation>
    </message>
</context>
<context>
    <name>NewTrackRow</name>
    <message>
        <source>Tracktitel</source>
        <translation>Track Title</translation>
    </message>
    <message>
        <source>Gut</source>
        <translation>Good</translation>
    </message>
    <message>
        <source>Warnung</source>
        <translation>Warning</translation>
    </message>
    <message>
        <source>Track nach oben</source>
        <translation>Move Track Up</translation>
    </message>
    <message>
        <source>Track nach unten</source>
        <translation>Move Track Down</translation>
    </message>
    <message>
        <source>Track entfernen</source>
        <translation>Remove Track</translation>
    </message>
    <message>
        <source>Wird aufgenommen</source>
        <translation>Recording</translation>
    </message>
    <message>
        <source>Aufgenommen</source>
        <translation>Recorded</translation>
    </message>
</context>
<context>
    <name>NoAnswerWindow</name>
    <message>
        <source>Schließen</source>
        <translation>Close</translation>
    </message>
</context>
<context>
    <name>NumberOfTotal</name>
    <message>
        <source>Nr.</source>
        <translation>No.</translation>
    </message>
    <message>
        <source>von</source>
        <translation>of</translation>
    </message>
    <message>
        <source>Gesamt</source>
        <translation>Total</translation>
    </message>
</context>
<context>
    <name>OpenSourceLicensesView</name>
    <message>
        <source>Übersicht</source>
        <translation>Overview</translation>
    </message>
</context>
<context>
    <name>Orvane::AboutProgram</name>
    <message>
        <source>Lizenztext konnte nicht geladen werden.</source>
        <translation>The licence text could not be loaded.</translation>
    </message>
    <message>
        <source>Version %1 · Build %2</source>
        <translation>Version %1 · Build %2</translation>
    </message>
</context>
<context>
    <name>Orvane::AudioCDBackupStore</name>
    <message>
        <source>Wählen Sie zuerst einen Backup-Stammordner aus.</source>
        <translation>Choose a backup root folder first.</translation>
    </message>
    <message>
        <source>Der Backup-Ordner wird geprüft …</source>
        <translation>Checking the backup folder…</translation>
    </message>
    <message>
        <source>Das optische Laufwerk ist gerade beschäftigt.</source>
        <translation>The optical drive is busy at the moment.</translation>
    </message>
    <message>
        <source>Der gewählte Zielordner ist nicht erreichbar.</source>
        <translation>The chosen destination folder is not available.</translation>
    </message>
    <message>
        <source>Das Audio-CD-Backup wird derzeit von einem aktiven Workflow verwendet.</source>
        <translation>The audio CD backup is being used by an active workflow.</translation>
    </message>
    <message>
        <source>Sichere Audio-CD</source>
        <translation>Backing Up Audio CD</translation>
    </message>
    <message>
        <source>Audio-CD-Backup erfolgreich</source>
        <translation>Audio CD Backup Successful</translation>
    </message>
    <message>
        <source>Backup fehlgeschlagen</source>
        <translation>Backup failed</translation>
    </message>
    <message>
        <source>Audio-CD-Backup abgebrochen</source>
        <translation>Audio CD backup cancelled</translation>
    </message>
    <message>
        <source>Audio-CD-Backup wird abgebrochen …</source>
        <translation>Cancelling audio CD backup…</translation>
    </message>
    <message>
        <source>Die Audio-CD konnte nicht ausgeworfen werden.</source>
        <translation>The audio CD could not be ejected.</translation>
    </message>
    <message>
        <source>Die wiederholte Sektorlesung lieferte unterschiedliche Daten.</source>
        <translation>Reading the same sectors again gave different data.</translation>
    </message>
    <message>
        <source>Das Backup wurde mit dem Verlassen dieser Seite abgebrochen.</source>
        <translation>The backup was cancelled because you left this page.</translation>
    </message>
    <message>
        <source>Mit dem Verlassen dieser Seite wird das Backup abgebrochen.</source>
        <translation>Leaving this page cancels the backup.</translation>
    </message>
</context>
<context>
    <name>Orvane::AudioCDWorkflowRun</name>
    <message>
        <source>Workflow abgeschlossen</source>
        <translation>Workflow finished</translation>
    </message>
    <message>
        <source>Die eingelegte MiniDisc ist schreibgeschützt.</source>
        <translation>The inserted MiniDisc is write-protected.</translation>
    </message>
    <message>
        <source>Die MiniDisc enthält nach dem Löschen weiterhin Titel.</source>
        <translation>The MiniDisc still holds tracks after erasing.</translation>
    </message>
    <message>
        <source>CD-Backup erstellt</source>
        <translation>CD backup created</translation>
    </message>
    <message>
        <source>CD gerippt</source>
        <translation>CD ripped</translation>
    </message>
    <message>
        <source>CD-Rip wird in die Musiksammlung übernommen …</source>
        <translation>Adding the CD rip to the music library…</translation>
    </message>
    <message>
        <source>Album in Musiksammlung übernommen · %1 Titel</source>
        <translation>Album added to music library · Tracks: %1</translation>
    </message>
    <message>
        <source>CD wurde erfolgreich gerippt, konnte aber nicht in die Musiksammlung übernommen werden.</source>
        <translation>The CD was ripped, but could not be added to the music library.</translation>
    </message>
    <message>
        <source>Nicht alle CD-Titel konnten für den MiniDisc-Transfer vorbereitet werden.</source>
        <translation>Not all CD tracks could be prepared for the MiniDisc transfer.</translation>
    </message>
    <message>
        <source>Titel auf MiniDisc übertragen</source>
        <translation>Tracks transferred</translation>
    </message>
    <message>
        <source>Transfer abgeschlossen, MiniDisc-Inhalt konnte nicht neu eingelesen werden.</source>
        <translation>Transfer finished, but the MiniDisc could not be read again.</translation>
    </message>
    <message>
        <source>MiniDisc in Sammlung übernommen</source>
        <translation>MiniDisc added to collection</translation>
    </message>
    <message>
        <source>Transfer abgeschlossen, MiniDisc konnte aber nicht in die Sammlung übernommen werden.</source>
        <translation>Transfer finished, but the MiniDisc could not be added to the collection.</translation>
    </message>
    <message>
        <source>Workflow wird abgebrochen …</source>
        <translation>Cancelling workflow…</translation>
    </message>
    <message>
        <source>Workflow abgebrochen; MiniDisc-Inhalt konnte nicht neu eingelesen werden.</source>
        <translation>Workflow cancelled; the MiniDisc could not be read again.</translation>
    </message>
    <message>
        <source>Audio-CD wird geprüft …</source>
        <translation>Checking the audio CD …</translation>
    </message>
    <message>
        <source>Die MiniDisc wurde nicht gelöscht.</source>
        <translation>The MiniDisc was not erased.</translation>
    </message>
</context>
<context>
    <name>Orvane::AudioCDWorkflowScreen</name>
    <message>
        <source>Track %1 von %2 · %3</source>
        <translation>Track %1 of %2 · %3</translation>
    </message>
    <message>
        <source>Keine lesbare Audio-CD erkannt</source>
        <translation>No readable audio CD detected</translation>
    </message>
    <message>
        <source>Bereit</source>
        <translation>Ready</translation>
    </message>
    <message>
        <source>Backup bereits vorhanden.</source>
        <translation>There already is a backup.</translation>
    </message>
    <message>
        <source>Backup im aktuellen Workflow erstellt.</source>
        <translation>Backup created in this workflow.</translation>
    </message>
    <message>
        <source>Unvollständiges Backup vorhanden.</source>
        <translation>There is an incomplete backup.</translation>
    </message>
    <message>
        <source>Backup wird erstellt …</source>
        <translation>Creating backup…</translation>
    </message>
    <message>
        <source>Backup verifiziert</source>
        <translation>Backup verified</translation>
    </message>
    <message>
        <source>Fehler</source>
        <translation>Error</translation>
    </message>
    <message>
        <source>Kein NetMD-Gerät verbunden</source>
        <translation>No NetMD device connected</translation>
    </message>
    <message>
        <source>%1 Titel</source>
        <translation>Tracks: %1</translation>
    </message>
    <message>
        <source>schreibgeschützt</source>
        <translation>write-protected</translation>
    </message>
    <message>
        <source>MiniDisc leer</source>
        <translation>MiniDisc empty</translation>
    </message>
    <message>
        <source>MiniDisc wird neu eingelesen …</source>
        <translation>Reading MiniDisc again…</translation>
    </message>
    <message>
        <source>Transfer läuft</source>
        <translation>Transferring</translation>
    </message>
    <message>
        <source>Nicht bereit</source>
        <translation>Not ready</translation>
    </message>
    <message>
        <source>Abgebrochen</source>
        <translation>Cancelled</translation>
    </message>
    <message>
        <source>Nicht ausgeführt</source>
        <translation>Not run</translation>
    </message>
    <message>
        <source>Ausstehend</source>
        <translation>Pending</translation>
    </message>
    <message>
        <source>%1 von %1 Tracks</source>
        <translation>Tracks: %1 of %1</translation>
    </message>
    <message>
        <source>CD-Rip wird vorbereitet …</source>
        <translation>Preparing CD rip…</translation>
    </message>
    <message>
        <source>Transfer wird vorbereitet …</source>
        <translation>Preparing transfer…</translation>
    </message>
    <message>
        <source>Medium wird vorbereitet …</source>
        <translation>Preparing disc…</translation>
    </message>
    <message>
        <source>Workflow starten</source>
        <translation>Start Workflow</translation>
    </message>
    <message>
        <source>Die eingelegte MiniDisc enthält %1 Titel. Für den vollständigen CD-Transfer muss sie gelöscht werden.</source>
        <translation>The inserted MiniDisc already holds music (tracks: %1). It must be erased to take the whole CD.</translation>
    </message>
</context>
<context>
    <name>Orvane::AudioCDWorkflowStore</name>
    <message>
        <source>Ein ausgewähltes Modul wird bereits verwendet.</source>
        <translation>A module that this workflow needs is already in use.</translation>
    </message>
    <message>
        <source>Keine lesbare Audio-CD mit Trackliste vorhanden.</source>
        <translation>There is no readable audio CD with a track list.</translation>
    </message>
    <message>
        <source>Die Audio-CD wurde gewechselt. Bitte unter „CD Ripper“ und „Audio-CD Backup“ neu einlesen.</source>
        <translation>The audio CD was changed. Please read it again in CD Ripper and in Audio CD Backup.</translation>
    </message>
    <message>
        <source>Für den MiniDisc-Transfer ist kein NetMD-Gerät verbunden.</source>
        <translation>No NetMD device is connected for the MiniDisc transfer.</translation>
    </message>
    <message>
        <source>Das verbundene NetMD-Gerät unterstützt den ausgewählten Transfermodus nicht.</source>
        <translation>The connected NetMD device does not support the chosen transfer mode.</translation>
    </message>
    <message>
        <source>Der gewählte Backup-Ordner ist nicht erreichbar.</source>
        <translation>The chosen backup folder is not available.</translation>
    </message>
    <message>
        <source>Das Audio-CD-Backup ist derzeit nicht verfügbar.</source>
        <translation>Audio CD backup is not available at the moment.</translation>
    </message>
    <message>
        <source>Bitte zuerst einen Zielordner für den CD-Rip auswählen.</source>
        <translation>Please choose a destination for the CD rip first.</translation>
    </message>
    <message>
        <source>Der gewählte Zielordner ist nicht erreichbar.</source>
        <translation>The chosen destination folder is not available.</translation>
    </message>
    <message>
        <source>Die CD-Metadaten konnten für den Workflow nicht vorbereitet werden.</source>
        <translation>The CD’s metadata could not be prepared for the workflow.</translation>
    </message>
    <message>
        <source>Workflow fehlgeschlagen</source>
        <translation>Workflow failed</translation>
    </message>
    <message>
        <source>Die Audio-CD konnte nicht ausgeworfen werden.</source>
        <translation>The audio CD could not be ejected.</translation>
    </message>
    <message>
        <source>Keine Audio-CD erkannt</source>
        <translation>No audio CD detected</translation>
    </message>
</context>
<context>
    <name>Orvane::AudioFileCheckStore</name>
    <message>
        <source>Noch keine Audiodateien geprüft</source>
        <translation>No audio files checked yet</translation>
    </message>
    <message>
        <source>Audiodateien</source>
        <translation>Audio files</translation>
    </message>
    <message>
        <source>Geprüft: %1 · OK: %2 · Hinweise: %3 · Warnungen: %4 · Fehler: %5</source>
        <translation>Checked: %1 · OK: %2 · Notes: %3 · Warnings: %4 · Errors: %5</translation>
    </message>
    <message>
        <source>Audiodateien werden geprüft …</source>
        <translation>Checking audio files…</translation>
    </message>
    <message>
        <source>Ordner wird nach Audiodateien durchsucht …</source>
        <translation>Looking for audio files in the folder…</translation>
    </message>
    <message>
        <source>Abbruch nach der aktuellen Datei …</source>
        <translation>Stopping after the current file…</translation>
    </message>
    <message>
        <source>Prüfung abgebrochen</source>
        <translation>Check cancelled</translation>
    </message>
    <message>
        <source>Keine unterstützten Audiodateien gefunden</source>
        <translation>No supported audio files found</translation>
    </message>
    <message>
        <source>Prüfung abgeschlossen</source>
        <translation>Check finished</translation>
    </message>
</context>
<context>
    <name>Orvane::BackupDisc</name>
    <message>
        <source>Audio-CD wird gelesen …</source>
        <translation>Reading audio CD…</translation>
    </message>
    <message>
        <source>Keine Audio-CD eingelegt</source>
        <translation>No audio CD inserted</translation>
    </message>
    <message>
        <source>Der native CDDA-Sektorzugriff ist nicht verfügbar.</source>
        <translation>Native CDDA sector access is not available.</translation>
    </message>
    <message>
        <source>Audio-CD erkannt</source>
        <translation>Audio CD detected</translation>
    </message>
    <message>
        <source>Audio-CD erkannt, Zugriff erforderlich.</source>
        <translation>Audio CD detected, access required.</translation>
    </message>
    <message>
        <source>Dieses Modul unterstützt ausschließlich Audio-CDs.</source>
        <translation>This module supports audio CDs only.</translation>
    </message>
    <message>
        <source>Audio-CD konnte nicht gelesen werden.</source>
        <translation>The audio CD could not be read.</translation>
    </message>
    <message>
        <source>CD wird ausgeworfen …</source>
        <translation>Ejecting CD…</translation>
    </message>
    <message>
        <source>Daten-CDs, Mixed-Mode-Medien, DVDs und Blu-rays werden nicht gesichert.</source>
        <translation>Data CDs, mixed-mode media, DVDs and Blu-rays are not backed up.</translation>
    </message>
    <message>
        <source>Die eingelegte Disc wird geprüft.</source>
        <translation>The inserted disc is being checked.</translation>
    </message>
    <message>
        <source>Das optische Medium wird ausgeworfen.</source>
        <translation>The disc is being ejected.</translation>
    </message>
    <message>
        <source>Legen Sie eine normale Audio-CD ein.</source>
        <translation>Insert an ordinary audio CD.</translation>
    </message>
</context>
<context>
    <name>Orvane::BetaDiagnosticsStore</name>
    <message>
        <source>Keines</source>
        <translation>None</translation>
    </message>
    <message>
        <source>Das Diagnosepaket wurde erstellt. Bitte sende die ZIP-Datei manuell an %1.</source>
        <translation>The diagnostics package has been created. Please send the ZIP file to %1 yourself.</translation>
    </message>
</context>
<context>
    <name>Orvane::CDRipperStore</name>
    <message>
        <source>Bitte zuerst einen Zielordner auswählen.</source>
        <translation>Please choose a destination first.</translation>
    </message>
    <message>
        <source>Bitte mindestens einen Track auswählen.</source>
        <translation>Please choose at least one track.</translation>
    </message>
    <message>
        <source>Das optische Medium wird ausgeworfen.</source>
        <translation>The disc is being ejected.</translation>
    </message>
    <message>
        <source>Eine Audio-CD einlegen und anschließend neu einlesen.</source>
        <translation>Insert an audio CD, then read it again.</translation>
    </message>
    <message>
        <source>Daten-CDs werden nicht als Audio-CD angezeigt.</source>
        <translation>Data CDs are not shown as audio CDs.</translation>
    </message>
    <message>
        <source>Das Medium konnte nicht als lesbare Audio-CD geöffnet werden. Es kann weiterhin ausgeworfen oder manuell neu eingelesen werden.</source>
        <translation>The disc could not be opened as a readable audio CD. You can still eject it or read it again.</translation>
    </message>
    <message>
        <source>Die Audio-CD konnte nicht ausgeworfen werden.</source>
        <translation>The audio CD could not be ejected.</translation>
    </message>
    <message>
        <source>Der CD-Ripper wird derzeit von einem aktiven Workflow verwendet.</source>
        <translation>A running workflow is using the CD ripper.</translation>
    </message>
    <message>
        <source>Rip abgeschlossen · %1</source>
        <translation>Rip finished · %1</translation>
    </message>
    <message>
        <source>Rip fehlgeschlagen · %1 Tracks abgeschlossen</source>
        <translation>Rip failed · Tracks finished: %1</translation>
    </message>
    <message>
        <source>Rip abgebrochen · %1 Tracks abgeschlossen</source>
        <translation>Rip cancelled · Tracks finished: %1</translation>
    </message>
    <message>
        <source>Rip wird abgebrochen …</source>
        <translation>Cancelling the rip…</translation>
    </message>
    <message>
        <source>Cover wird geladen …</source>
        <translation>Loading cover…</translation>
    </message>
</context>
<context>
    <name>Orvane::DiscDetails</name>
    <message>
        <source>Ohne Titel</source>
        <translation>Untitled</translation>
    </message>
    <message>
        <source>Unbekannter Interpret</source>
        <translation>Unknown Artist</translation>
    </message>
    <message>
        <source>Album</source>
        <translation>Album</translation>
    </message>
    <message>
        <source>Jahr</source>
        <translation>Year</translation>
    </message>
    <message>
        <source>Genre</source>
        <translation>Genre</translation>
    </message>
    <message>
        <source>Modus</source>
        <translation>Mode</translation>
    </message>
    <message>
        <source>Typ</source>
        <translation>Type</translation>
    </message>
    <message>
        <source>Hersteller</source>
        <translation>Manufacturer</translation>
    </message>
    <message>
        <source>Farbe</source>
        <translation>Colour</translation>
    </message>
    <message>
        <source>Laufzeit</source>
        <translation>Playing Time</translation>
    </message>
    <message>
        <source>Gruppen</source>
        <translation>Groups</translation>
    </message>
</context>
<context>
    <name>Orvane::DiscLibraryStore</name>
    <message>
        <source>%1 wurde inzwischen neu aufgenommen. Die neuen Tracks bleiben, wie sie sind; alle anderen Änderungen sind gesichert.</source>
        <translation>%1 has been recorded anew in the meantime. The new tracks stay as they are; all other changes are saved.</translation>
    </message>
    <message>
        <source>„%1“ lässt sich nicht als Bild lesen.</source>
        <translation>“%1” cannot be read as an image.</translation>
    </message>
    <message>
        <source>%1 – %2 wird nur aus Orvane entfernt. Die physische MiniDisc bleibt unverändert.</source>
        <translation>%1 – %2 is only removed from Orvane. The physical MiniDisc stays unchanged.</translation>
    </message>
    <message>
        <source>%1 wurde angelegt.</source>
        <translation>%1 was added.</translation>
    </message>
    <message>
        <source>%1 wurde aktualisiert.</source>
        <translation>%1 was updated.</translation>
    </message>
</context>
<context>
    <name>Orvane::DiscSession</name>
    <message>
        <source>Keine Audio-CD eingelegt</source>
        <translation>No audio CD inserted</translation>
    </message>
    <message>
        <source>Audio-CD wird gelesen …</source>
        <translation>Reading audio CD…</translation>
    </message>
    <message>
        <source>Optisches Medium erkannt, aber keine Audio-CD.</source>
        <translation>The inserted disc is not an audio CD.</translation>
    </message>
    <message>
        <source>Audio-CD erkannt, Zugriff erforderlich.</source>
        <translation>Audio CD detected, access required.</translation>
    </message>
    <message>
        <source>Das optische Medium konnte nicht gelesen werden.</source>
        <translation>The disc could not be read.</translation>
    </message>
    <message>
        <source>Audio-CD-Erkennung fehlgeschlagen.</source>
        <translation>The audio CD could not be recognised.</translation>
    </message>
    <message>
        <source>Die Audio-CD konnte wiederholt nicht gelesen werden. Automatische Leseversuche wurden pausiert.</source>
        <translation>The audio CD could not be read after several attempts. Automatic retries are paused.</translation>
    </message>
    <message>
        <source>CD wird ausgeworfen …</source>
        <translation>Ejecting CD…</translation>
    </message>
</context>
<context>
    <name>Orvane::LabelCanvas</name>
    <message>
        <source>Text</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>Symbol</source>
        <translation>Symbol</translation>
    </message>
    <message>
        <source>Linie</source>
        <translation>Line</translation>
    </message>
    <message>
        <source>Rahmen</source>
        <translation>Frame</translation>
    </message>
    <message>
        <source>Rechteck</source>
        <translation>Rectangle</translation>
    </message>
    <message>
        <source>Bild</source>
        <translation>Image</translation>
    </message>
</context>
<context>
    <name>Orvane::LabelDesignerStore</name>
    <message>
        <source>Vorlagen konnten nicht geladen werden: %1</source>
        <translation>The templates could not be loaded: %1</translation>
    </message>
    <message>
        <source>Label-Sets konnten nicht geladen werden: %1</source>
        <translation>The label sets could not be loaded: %1</translation>
    </message>
    <message>
        <source>Bitte einen Namen für die Vorlage eingeben.</source>
        <translation>Please enter a name for the template.</translation>
    </message>
    <message>
        <source>Vorlage „%1“ gespeichert.</source>
        <translation>Template “%1” saved.</translation>
    </message>
    <message>
        <source>Bitte zuerst eine bestehende Vorlage laden.</source>
        <translation>Please load an existing template first.</translation>
    </message>
    <message>
        <source>Vorlage „%1“ aktualisiert.</source>
        <translation>Template “%1” updated.</translation>
    </message>
    <message>
        <source>Vorlage „%1“ geladen.</source>
        <translation>Template “%1” loaded.</translation>
    </message>
    <message>
        <source>Vorlage „%1“ gelöscht.</source>
        <translation>Template “%1” deleted.</translation>
    </message>
    <message>
        <source>Vorlagen konnten nicht gespeichert werden: %1</source>
        <translation>The templates could not be saved: %1</translation>
    </message>
    <message>
        <source>Bitte einen Namen für das Label-Set eingeben.</source>
        <translation>Please enter a name for the label set.</translation>
    </message>
    <message>
        <source>Label-Set „%1“ gespeichert.</source>
        <translation>Label set “%1” saved.</translation>
    </message>
    <message>
        <source>Bitte zuerst ein bestehendes Label-Set laden.</source>
        <translation>Please load an existing label set first.</translation>
    </message>
    <message>
        <source>Label-Set „%1“ aktualisiert.</source>
        <translation>Label set “%1” updated.</translation>
    </message>
    <message>
        <source>Label-Set „%1“ geladen.</source>
        <translation>Label set “%1” loaded.</translation>
    </message>
    <message>
        <source>Label-Set „%1“ gelöscht.</source>
        <translation>Label set “%1” deleted.</translation>
    </message>
    <message>
        <source>Label-Sets konnten nicht gespeichert werden: %1</source>
        <translation>The label sets could not be saved: %1</translation>
    </message>
    <message>
        <source>Für dieses Label-Set ist keine Trackliste vorhanden.</source>
        <translation>This label set has no track list.</translation>
    </message>
</context>
<context>
    <name>Orvane::LabelElementProperties</name>
    <message>
        <source>Keine</source>
        <translation>None</translation>
    </message>
</context>
<context>
    <name>Orvane::LabelStudioScreen</name>
    <message>
        <source>Inzwischen wird ein anderes Label bearbeitet.</source>
        <translation>Another label is now being edited.</translation>
    </message>
    <message>
        <source>Bild konnte nicht importiert werden: %1</source>
        <translation>The image could not be imported: %1</translation>
    </message>
    <message>
        <source>Cover konnte nicht importiert werden: %1</source>
        <translation>The cover could not be imported: %1</translation>
    </message>
    <message>
        <source>PNG-Set gespeichert: %1</source>
        <translation>PNG set saved: %1</translation>
    </message>
    <message>
        <source>PDF-Set gespeichert: %1</source>
        <translation>PDF set saved: %1</translation>
    </message>
    <message>
        <source>Label-Set an „%1“ übergeben.</source>
        <translation>Label set sent to “%1”.</translation>
    </message>
    <message>
        <source>Das Medienprofil des Label-Sets ist nicht mehr verfügbar.</source>
        <translation>The label set’s media profile is no longer available.</translation>
    </message>
    <message>
        <source>Die gelöschte Benutzer-Vorlage wurde durch ein verfügbares Standardprofil ersetzt.</source>
        <translation>The custom template was deleted; a built-in template takes its place.</translation>
    </message>
    <message>
        <source>Das angefangene Label-Set ist noch nicht gespeichert. Seine Änderungen gehen verloren.</source>
        <translation>The unfinished label set has not been saved yet. Its changes will be lost.</translation>
    </message>
    <message>
        <source>Das Label-Set „%1“ ist noch nicht gespeichert. Seine Änderungen gehen verloren.</source>
        <translation>The label set “%1” has not been saved yet. Its changes will be lost.</translation>
    </message>
    <message>
        <source>Das vorhandene Label-Set wurde geöffnet.</source>
        <translation>The existing label set was opened.</translation>
    </message>
</context>
<context>
    <name>Orvane::ManualMetadataSearch</name>
    <message>
        <source>MusicBrainz wird durchsucht …</source>
        <translation>Searching MusicBrainz…</translation>
    </message>
    <message>
        <source>%1 von %2 Treffern geladen.</source>
        <translation>Results loaded: %1 of %2</translation>
    </message>
    <message>
        <source>MusicBrainz-Suche fehlgeschlagen. Vorhandene Metadaten bleiben unverändert.</source>
        <translation>The MusicBrainz search failed. The metadata stays as it is.</translation>
    </message>
    <message>
        <source>Release-Details geladen.</source>
        <translation>Release details loaded.</translation>
    </message>
    <message>
        <source>Disc %1 von %2</source>
        <translation>Disc %1 of %2</translation>
    </message>
</context>
<context>
    <name>Orvane::ManualUpdateCheck</name>
    <message>
        <source>Neue Version verfügbar</source>
        <translation>New Version Available</translation>
    </message>
    <message>
        <source>Updates</source>
        <translation>Updates</translation>
    </message>
    <message>
        <source>Orvane ist aktuell.</source>
        <translation>Orvane is up to date.</translation>
    </message>
    <message>
        <source>Updateprüfung fehlgeschlagen</source>
        <translation>Update Check Failed</translation>
    </message>
    <message>
        <source>Update</source>
        <translation>Update</translation>
    </message>
    <message>
        <source>Update fehlgeschlagen</source>
        <translation>Update Failed</translation>
    </message>
</context>
<context>
    <name>Orvane::MetadataEditorStore</name>
    <message>
        <source>Gespeichert. Eine nicht schreibbare Datei blieb unverändert.</source>
        <translation>Saved. One file that cannot be written to was left unchanged.</translation>
    </message>
    <message>
        <source>Gespeichert. %1 nicht schreibbare Dateien blieben unverändert.</source>
        <translation>Saved. %1 files that cannot be written to were left unchanged.</translation>
    </message>
    <message>
        <source>Die ausgewählte Datei ist kein unterstütztes JPEG- oder PNG-Bild.</source>
        <translation>The selected file is not a supported JPEG or PNG image.</translation>
    </message>
    <message>
        <source>Änderungen verworfen.</source>
        <translation>Changes discarded.</translation>
    </message>
    <message>
        <source>Die Dateien sind gespeichert, aber die Musikbibliothek weiß noch nichts davon: %1</source>
        <translation>The files are saved, but the music library does not know of it yet: %1</translation>
    </message>
    <message>
        <source>unbekannt</source>
        <translation>unknown</translation>
    </message>
    <message>
        <source>Datei %1 von %2 wird gespeichert …</source>
        <translation>Saving file %1 of %2…</translation>
    </message>
    <message>
        <source>Keine Datei wurde geändert.</source>
        <translation>No file was changed.</translation>
    </message>
    <message>
        <source>%1 von %2 Dateien sind schon gespeichert, die letzte davon ist „%3“. Alle anderen blieben unverändert.</source>
        <translation>Files already saved: %1 of %2; the last of them is “%3”. All others were left unchanged.</translation>
    </message>
    <message>
        <source>Metadaten gespeichert.</source>
        <translation>Metadata saved.</translation>
    </message>
    <message>
        <source>„%1“ konnte nicht gespeichert werden: %2</source>
        <translation>“%1” could not be saved: %2</translation>
    </message>
</context>
<context>
    <name>Orvane::MiniDiscScreen</name>
    <message>
        <source>MiniDisc</source>
        <translation>MiniDisc</translation>
    </message>
    <message>
        <source>Unbenannte MiniDisc</source>
        <translation>Untitled MiniDisc</translation>
    </message>
    <message>
        <source>1 Gruppe</source>
        <translation>1 group</translation>
    </message>
    <message>
        <source>%1 Gruppen</source>
        <translation>%1 groups</translation>
    </message>
    <message>
        <source>schreibgeschützt</source>
        <translation>write-protected</translation>
    </message>
    <message>
        <source>%1 frei von %2</source>
        <translation>%1 free of %2</translation>
    </message>
    <message>
        <source>Kein NetMD-Gerät</source>
        <translation>No NetMD Device</translation>
    </message>
    <message>
        <source>Mehrere NetMD-Geräte</source>
        <translation>Several NetMD Devices</translation>
    </message>
    <message>
        <source>%1 wird verbunden …</source>
        <translation>Connecting to %1…</translation>
    </message>
    <message>
        <source>%1 ist nicht erreichbar</source>
        <translation>%1 Cannot Be Reached</translation>
    </message>
    <message>
        <source>MiniDisc wird eingelesen</source>
        <translation>Reading MiniDisc</translation>
    </message>
    <message>
        <source>Keine MiniDisc eingelesen</source>
        <translation>No MiniDisc Read</translation>
    </message>
    <message>
        <source>Schließe ein NetMD-Gerät über USB an und schalte es ein. Es wird von selbst erkannt.</source>
        <translation>Connect a NetMD device over USB and switch it on. It is detected automatically.</translation>
    </message>
    <message>
        <source>%1 NetMD-Geräte sind angeschlossen. Lass nur das angeschlossen, mit dem du arbeiten möchtest.</source>
        <translation>%1 NetMD devices are connected. Leave only the one you want to work with connected.</translation>
    </message>
    <message>
        <source>Linux gibt NetMD-Geräte erst frei, wenn Orvanes Regel für USB-Geräte installiert ist. Führe dazu diesen Befehl im Orvane-Ordner aus:</source>
        <translation>Linux only gives access to NetMD devices once Orvane’s rule for USB devices is installed. To install it, run this command in the Orvane folder:</translation>
    </message>
    <message>
        <source>Lege eine MiniDisc ein und lies sie ein.</source>
        <translation>Insert a MiniDisc, then read it.</translation>
    </message>
    <message>
        <source>Von „%1“ gehen %2 mit einer Laufzeit von %3 für immer verloren, dazu alle Titel und Gruppen.</source>
        <translation>“%1” will lose %2 with a playing time of %3 for ever, along with all titles and groups.</translation>
    </message>
    <message>
        <source>Track %1, „%2“ (%3), geht für immer verloren.</source>
        <translation>Track %1, “%2” (%3), will be lost for ever.</translation>
    </message>
</context>
<context>
    <name>Orvane::MiniDiscTemplateStore</name>
    <message>
        <source>Eigener Hersteller</source>
        <translation>Custom Manufacturer</translation>
    </message>
    <message>
        <source>Neue MiniDisc-Vorlage</source>
        <translation>New MiniDisc Template</translation>
    </message>
    <message>
        <source>Disc Label</source>
        <translation>Disc Label</translation>
    </message>
    <message>
        <source>Case / Inlay</source>
        <translation>Case / Inlay</translation>
    </message>
    <message>
        <source>Disc Spine</source>
        <translation>Disc Spine</translation>
    </message>
    <message>
        <source>Case Spine</source>
        <translation>Case Spine</translation>
    </message>
    <message>
        <source> – Kopie</source>
        <translation> – Copy</translation>
    </message>
</context>
<context>
    <name>Orvane::MusicLibraryStore</name>
    <message>
        <source>Der Albumordner ist nicht mehr vorhanden.</source>
        <translation>The album’s folder is no longer there.</translation>
    </message>
</context>
<context>
    <name>Orvane::MusicPreferences</name>
    <message>
        <source>Sidebar</source>
        <translation>Sidebar</translation>
    </message>
    <message>
        <source>Oben</source>
        <translation>Top</translation>
    </message>
    <message>
        <source>Beides</source>
        <translation>Both</translation>
    </message>
    <message>
        <source>Ausgeblendet</source>
        <translation>Hidden</translation>
    </message>
    <message>
        <source>Liste</source>
        <translation>List</translation>
    </message>
    <message>
        <source>Alben</source>
        <translation>Albums</translation>
    </message>
    <message>
        <source>Künstler</source>
        <translation>Artists</translation>
    </message>
</context>
<context>
    <name>Orvane::MusicScreen</name>
    <message>
        <source>Titel</source>
        <translation>Title</translation>
    </message>
    <message>
        <source>Künstler</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Album</source>
        <translation>Album</translation>
    </message>
    <message>
        <source>Jahr</source>
        <translation>Year</translation>
    </message>
    <message>
        <source>Dauer</source>
        <translation>Duration</translation>
    </message>
    <message>
        <source>Füge zuerst einen Musikordner hinzu.</source>
        <translation>Add a music folder first.</translation>
    </message>
    <message>
        <source>Der Index enthält keine passenden Titel.</source>
        <translation>The index holds no matching tracks.</translation>
    </message>
    <message>
        <source>%1 Audiodateien gefunden</source>
        <translation>Audio files found: %1</translation>
    </message>
    <message>
        <source>%1 neu</source>
        <translation>%1 new</translation>
    </message>
    <message>
        <source>%1 geändert</source>
        <translation>%1 changed</translation>
    </message>
    <message>
        <source>%1 unverändert</source>
        <translation>%1 unchanged</translation>
    </message>
    <message>
        <source>1 Datei oder Ordner war nicht lesbar.</source>
        <translation>1 file or folder could not be read.</translation>
    </message>
    <message>
        <source>%1 Dateien und Ordner waren nicht lesbar.</source>
        <translation>%1 files and folders could not be read.</translation>
    </message>
    <message>
        <source>„Audiodateien prüfen“ im Menü „Werkzeuge“ zeigt beschädigte Dateien.</source>
        <translation>“Check Audio Files” in the Tools menu shows damaged files.</translation>
    </message>
    <message>
        <source>… und %1 weitere</source>
        <translation>… and %1 more</translation>
    </message>
    <message>
        <source>Interpret</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Tracks</source>
        <translation>Tracks</translation>
    </message>
    <message>
        <source>Laufzeit</source>
        <translation>Playing Time</translation>
    </message>
    <message>
        <source>Compilation</source>
        <translation>Compilation</translation>
    </message>
    <message>
        <source>Ja</source>
        <translation>Yes</translation>
    </message>
    <message>
        <source>Nein</source>
        <translation>No</translation>
    </message>
    <message>
        <source>passt zeitlich</source>
        <translation>fits</translation>
    </message>
    <message>
        <source>zu lang</source>
        <translation>too long</translation>
    </message>
    <message>
        <source>%1 · kein Gerät erkannt</source>
        <translation>%1 · no device found</translation>
    </message>
    <message>
        <source>%1 · Gerät unterstützt %2</source>
        <translation>%1 · device supports %2</translation>
    </message>
    <message>
        <source>%1 · Gerät unterstützt %2 nicht</source>
        <translation>%1 · device does not support %2</translation>
    </message>
    <message>
        <source>%1 · Gerätefähigkeit unbekannt</source>
        <translation>%1 · device capabilities unknown</translation>
    </message>
    <message>
        <source>Album Artist</source>
        <translation>Album Artist</translation>
    </message>
    <message>
        <source>Genre</source>
        <translation>Genre</translation>
    </message>
    <message>
        <source>Codec</source>
        <translation>Codec</translation>
    </message>
    <message>
        <source>Bitrate</source>
        <translation>Bit Rate</translation>
    </message>
    <message>
        <source>Sample Rate</source>
        <translation>Sample Rate</translation>
    </message>
    <message>
        <source>Kanäle</source>
        <translation>Channels</translation>
    </message>
    <message>
        <source>Dateigröße</source>
        <translation>File Size</translation>
    </message>
</context>
<context>
    <name>Orvane::NetMDStore</name>
    <message>
        <source>MiniDisc wird vorbereitet …</source>
        <translation>Preparing MiniDisc…</translation>
    </message>
    <message>
        <source>MiniDisc wird gelöscht …</source>
        <translation>Erasing MiniDisc…</translation>
    </message>
    <message>
        <source>Die MiniDisc wurde gelöscht.</source>
        <translation>The MiniDisc was erased.</translation>
    </message>
    <message>
        <source>Disc-Titel wird geschrieben …</source>
        <translation>Writing disc title…</translation>
    </message>
    <message>
        <source>Der Disc-Titel wurde geändert.</source>
        <translation>The disc title was changed.</translation>
    </message>
    <message>
        <source>Tracktitel wird geschrieben …</source>
        <translation>Writing track title…</translation>
    </message>
    <message>
        <source>Der Tracktitel wurde geändert.</source>
        <translation>The track title was changed.</translation>
    </message>
    <message>
        <source>Track wird verschoben …</source>
        <translation>Moving track…</translation>
    </message>
    <message>
        <source>Der Track wurde verschoben.</source>
        <translation>The track was moved.</translation>
    </message>
    <message>
        <source>Track wird gelöscht …</source>
        <translation>Deleting track…</translation>
    </message>
    <message>
        <source>Der Track wurde gelöscht.</source>
        <translation>The track was deleted.</translation>
    </message>
    <message>
        <source>Gruppen werden geschrieben …</source>
        <translation>Writing groups…</translation>
    </message>
    <message>
        <source>Die Gruppen wurden geändert.</source>
        <translation>The groups were changed.</translation>
    </message>
    <message>
        <source>MiniDisc wird aufgenommen …</source>
        <translation>Recording MiniDisc…</translation>
    </message>
    <message>
        <source>Audiotransfer abgeschlossen.</source>
        <translation>Audio transfer finished.</translation>
    </message>
    <message>
        <source>Ob die letzte Änderung noch auf die MiniDisc kam, zeigt sich beim nächsten Einlesen.</source>
        <translation>Read the MiniDisc again to see whether the last change reached it.</translation>
    </message>
    <message>
        <source>MiniDisc wird erneut eingelesen …</source>
        <translation>Reading MiniDisc again…</translation>
    </message>
    <message>
        <source>Danach ließ sich die MiniDisc nicht einlesen: %1</source>
        <translation>Afterwards the MiniDisc could not be read: %1</translation>
    </message>
</context>
<context>
    <name>Orvane::ReleaseListModel</name>
    <message>
        <source>Disc</source>
        <translation>Disc</translation>
    </message>
    <message>
        <source>EAN</source>
        <translation>EAN</translation>
    </message>
    <message>
        <source>%1 Disc(s)</source>
        <translation>Discs: %1</translation>
    </message>
    <message>
        <source>Cover vorhanden</source>
        <translation>Has cover</translation>
    </message>
    <message>
        <source>Kein Cover</source>
        <translation>No cover</translation>
    </message>
</context>
<context>
    <name>Orvane::ReleaseLookup</name>
    <message>
        <source>%1 von %2 Treffern geladen.</source>
        <translation>Results loaded: %1 of %2</translation>
    </message>
    <message>
        <source>MusicBrainz-Suche fehlgeschlagen. Lokale Metadaten bleiben unverändert.</source>
        <translation>The MusicBrainz search failed. Local metadata stays unchanged.</translation>
    </message>
    <message>
        <source>MusicBrainz wird durchsucht …</source>
        <translation>Searching MusicBrainz…</translation>
    </message>
</context>
<context>
    <name>Orvane::ReleaseSearch</name>
    <message>
        <source>Für diese Quelle ist keine MusicBrainz-Disc-ID verfügbar.</source>
        <translation>There is no MusicBrainz disc ID for this source.</translation>
    </message>
</context>
<context>
    <name>Orvane::RipperMetadata</name>
    <message>
        <source>Manuell gewählter MusicBrainz-Release ist aktiv.</source>
        <translation>The MusicBrainz release that you chose is in use.</translation>
    </message>
    <message>
        <source>Unbekanntes Album</source>
        <translation>Unknown Album</translation>
    </message>
    <message>
        <source>Unbekannter Interpret</source>
        <translation>Unknown Artist</translation>
    </message>
    <message>
        <source>Kein Release ausgewählt</source>
        <translation>No release chosen</translation>
    </message>
    <message>
        <source>Cover wird geladen …</source>
        <translation>Loading cover…</translation>
    </message>
    <message>
        <source>Cover</source>
        <translation>Cover</translation>
    </message>
    <message>
        <source>Kein Cover verfügbar</source>
        <translation>No cover available</translation>
    </message>
    <message>
        <source>Metadaten werden gesucht …</source>
        <translation>Looking for metadata…</translation>
    </message>
    <message>
        <source>MusicBrainz ist momentan nicht erreichbar. Vorhandene Metadaten bleiben aktiv.</source>
        <translation>MusicBrainz cannot be reached at the moment. The metadata stays in use.</translation>
    </message>
    <message>
        <source>MusicBrainz ist momentan nicht erreichbar. Vorhandene Disc-Metadaten bleiben aktiv.</source>
        <translation>MusicBrainz cannot be reached at the moment. The disc’s own metadata stays in use.</translation>
    </message>
    <message>
        <source>Keine passenden MusicBrainz-Ergebnisse gefunden.</source>
        <translation>No matching MusicBrainz results.</translation>
    </message>
    <message>
        <source>Treffer auswählen und übernehmen.</source>
        <translation>Choose one and apply it.</translation>
    </message>
    <message>
        <source>MusicBrainz kennt nicht alle Titel dieses Releases.</source>
        <translation>MusicBrainz does not know all titles of this release.</translation>
    </message>
    <message>
        <source>Der ausgewählte Release enthält %1 Tracks, die eingelegte CD jedoch %2.</source>
        <translation>The number of tracks differs: %1 in the chosen release, %2 on the CD.</translation>
    </message>
    <message>
        <source>MusicBrainz-Metadaten übernommen.</source>
        <translation>MusicBrainz metadata applied.</translation>
    </message>
    <message>
        <source>Audio-CD</source>
        <translation>Audio CD</translation>
    </message>
</context>
<context>
    <name>Orvane::RootStore</name>
    <message>
        <source>Gerade wird auf eine MiniDisc aufgenommen. Fertige Tracks bleiben auf der Disc, der laufende geht verloren.</source>
        <translation>A MiniDisc is being recorded. Finished tracks are kept on the disc; the current one will be lost.</translation>
    </message>
    <message>
        <source>Gerade wird eine Audio-CD gerippt. Fertige Tracks bleiben erhalten, der laufende geht verloren.</source>
        <translation>An audio CD is being ripped. Finished tracks are kept; the current one will be lost.</translation>
    </message>
    <message>
        <source>Die Änderungen an der geöffneten MiniDisc sind noch nicht gesichert und gehen verloren.</source>
        <translation>The changes to the MiniDisc you are editing have not been saved and will be lost.</translation>
    </message>
    <message>
        <source>Die Änderungen an den Metadaten der Audio-CD sind noch nicht gespeichert.</source>
        <translation>The changes to the audio CD’s metadata have not been saved yet.</translation>
    </message>
    <message>
        <source>Gerade wird eine Audio-CD gesichert. Das angefangene Backup geht verloren.</source>
        <translation>An audio CD is being backed up. The unfinished backup will be lost.</translation>
    </message>
    <message>
        <source>Der Audio-CD-Workflow liest gerade die CD für die MiniDisc ein. Die MiniDisc bleibt dann leer.</source>
        <translation>The audio CD workflow is reading the CD for the MiniDisc. The MiniDisc will stay empty.</translation>
    </message>
    <message>
        <source>Der Audio-CD-Workflow ist noch nicht fertig. Was er bis jetzt geschafft hat, bleibt erhalten.</source>
        <translation>The audio CD workflow has not finished yet. What it has done so far will be kept.</translation>
    </message>
    <message>
        <source>Die Änderungen am geöffneten Label-Set sind noch nicht gespeichert.</source>
        <translation>The changes to the open label set have not been saved yet.</translation>
    </message>
    <message>
        <source>Gerade wird ein Label-Set gedruckt. Der angefangene Druck geht verloren.</source>
        <translation>A label set is being printed. The unfinished print will be lost.</translation>
    </message>
    <message>
        <source>Die Eingaben unter „MiniDisc-Vorlagen“ sind noch nicht gespeichert.</source>
        <translation>What you entered under “MiniDisc Templates” has not been saved yet.</translation>
    </message>
</context>
<context>
    <name>Orvane::Settings</name>
    <message>
        <source>Einstellungen lassen sich zurzeit nicht speichern. Was du änderst, gilt, bis du Orvane beendest; dann wird es noch einmal versucht.</source>
        <translation>Settings cannot be saved at the moment. What you change applies until you quit Orvane; saving is then tried again.</translation>
    </message>
</context>
<context>
    <name>Orvane::StartupStore</name>
    <message>
        <source>Die Orvane-Datenbank konnte nicht geöffnet werden: %1</source>
        <translation>The Orvane database could not be opened: %1</translation>
    </message>
</context>
<context>
    <name>Orvane::StudioStore</name>
    <message>
        <source>Bereit</source>
        <translation>Ready</translation>
    </message>
    <message>
        <source>Kein Album gewählt</source>
        <translation>No album chosen</translation>
    </message>
    <message>
        <source>Musiksammlung</source>
        <translation>Music Library</translation>
    </message>
    <message>
        <source>Unbekannter Künstler</source>
        <translation>Unknown Artist</translation>
    </message>
    <message>
        <source>Keine Wiedergabe</source>
        <translation>Nothing playing</translation>
    </message>
    <message>
        <source>Mono</source>
        <translation>Mono</translation>
    </message>
    <message>
        <source>Stereo</source>
        <translation>Stereo</translation>
    </message>
</context>
<context>
    <name>Orvane::TrackDraftModel</name>
    <message>
        <source>Gesamt: %1</source>
        <translation>Total: %1</translation>
    </message>
</context>
<context>
    <name>Orvane::TransferJob</name>
    <message>
        <source>Die Gerätefähigkeit für %1 ist unbekannt. Der Modus wird aus Sicherheitsgründen nicht freigegeben.</source>
        <translation>Whether %1 can record in this mode is unknown. To be safe, the mode is not offered.</translation>
    </message>
    <message>
        <source>Das angeschlossene Gerät unterstützt %1 nicht.</source>
        <translation>The connected device does not support %1.</translation>
    </message>
    <message>
        <source>Titel werden geprüft …</source>
        <translation>Checking titles…</translation>
    </message>
    <message>
        <source>MiniDisc wird vorbereitet …</source>
        <translation>Preparing MiniDisc…</translation>
    </message>
    <message>
        <source>Audiodateien werden geprüft …</source>
        <translation>Checking audio files…</translation>
    </message>
    <message>
        <source>Audiodateien werden geprüft … Track %1 von %2</source>
        <translation>Checking audio files… track %1 of %2</translation>
    </message>
    <message>
        <source>Audiodateien werden vorbereitet … Track %1 von %2</source>
        <translation>Preparing audio files… track %1 of %2</translation>
    </message>
    <message>
        <source>Transfer wird gestartet …</source>
        <translation>Starting transfer…</translation>
    </message>
    <message>
        <source>Übertragung läuft …</source>
        <translation>Transferring…</translation>
    </message>
    <message>
        <source>Tracktitel wird geschrieben …</source>
        <translation>Writing track title…</translation>
    </message>
    <message>
        <source>MiniDisc wird abgeschlossen …</source>
        <translation>Finishing MiniDisc…</translation>
    </message>
    <message>
        <source>Transfer abgeschlossen</source>
        <translation>Transfer finished</translation>
    </message>
</context>
<context>
    <name>Orvane::TransferListModel</name>
    <message>
        <source>%1 kbit/s</source>
        <translation>%1 kbit/s</translation>
    </message>
    <message>
        <source>Bestehende Tracks</source>
        <translation>Existing Tracks</translation>
    </message>
    <message>
        <source>Neue Tracks</source>
        <translation>New Tracks</translation>
    </message>
    <message>
        <source>Noch keine ausgewählt</source>
        <translation>None chosen yet</translation>
    </message>
    <message>
        <source>Ziel ab Track %1</source>
        <translation>From track %1</translation>
    </message>
    <message>
        <source>Wähle einzelne Audiodateien oder einen Ordner, um neue Tracks anzuhängen.</source>
        <translation>Choose individual audio files or a folder to add new tracks.</translation>
    </message>
</context>
<context>
    <name>Orvane::TransferScreen</name>
    <message>
        <source>%1 %</source>
        <translation>%1%</translation>
    </message>
    <message>
        <source>Audiodateien</source>
        <translation>Audio files</translation>
    </message>
    <message>
        <source>Auswahl zu groß für den gewählten Transfermodus.</source>
        <translation>The selection is too large for the chosen transfer mode.</translation>
    </message>
    <message>
        <source>%1 Datei(en) nicht lesbar</source>
        <translation>Unreadable files: %1</translation>
    </message>
    <message>
        <source>Kein NetMD-Gerät</source>
        <translation>No NetMD Device</translation>
    </message>
    <message>
        <source>MiniDisc noch nicht eingelesen</source>
        <translation>MiniDisc not read yet</translation>
    </message>
    <message>
        <source>Unbenannte MiniDisc</source>
        <translation>Untitled MiniDisc</translation>
    </message>
    <message>
        <source>Für %1 liegt noch kein geprüftes MDLP-Capability-Profil vor. LP2 und LP4 bleiben deaktiviert.</source>
        <translation>There is no tested MDLP capability profile for %1 yet. LP2 and LP4 stay disabled.</translation>
    </message>
    <message>
        <source>%1 neue Titel</source>
        <translation>New tracks: %1</translation>
    </message>
    <message>
        <source>Die Quelle ist bereits stark komprimiert oder technisch auffällig. Durch die erneute ATRAC-Konvertierung kann die Qualität weiter sinken.</source>
        <translation>The source is already heavily compressed or technically unusual. Converting it to ATRAC can lower the quality further.</translation>
    </message>
    <message>
        <source>· Track %1 von %2</source>
        <translation>· Track %1 of %2</translation>
    </message>
    <message>
        <source>Ersetzt den Disc-Titel „%1“.</source>
        <translation>Replaces the disc title “%1”.</translation>
    </message>
    <message>
        <source>Es sind noch keine Titel ausgewählt.</source>
        <translation>No tracks are selected yet.</translation>
    </message>
    <message>
        <source>Die MiniDisc wird gerade eingelesen.</source>
        <translation>The MiniDisc is being read.</translation>
    </message>
    <message>
        <source>Die MiniDisc wird gerade beschrieben.</source>
        <translation>The MiniDisc is being written to.</translation>
    </message>
    <message>
        <source>Es ist keine MiniDisc eingelesen.</source>
        <translation>No MiniDisc has been read.</translation>
    </message>
    <message>
        <source>Die MiniDisc ist schreibgeschützt.</source>
        <translation>The MiniDisc is write-protected.</translation>
    </message>
    <message>
        <source>Diese Titel sind schon auf der MiniDisc.</source>
        <translation>These tracks are already on the MiniDisc.</translation>
    </message>
    <message>
        <source>%1 zu lang für diese MiniDisc.</source>
        <translation>%1 too long for this MiniDisc.</translation>
    </message>
    <message>
        <source>Es sind mehrere NetMD-Geräte angeschlossen.</source>
        <translation>Several NetMD devices are connected.</translation>
    </message>
    <message>
        <source>Es ist kein NetMD-Gerät verbunden.</source>
        <translation>No NetMD device is connected.</translation>
    </message>
    <message>
        <source>Das NetMD-Gerät nimmt nicht in %1 auf.</source>
        <translation>The NetMD device does not record in %1.</translation>
    </message>
</context>
<context>
    <name>Orvane::TransferStore</name>
    <message>
        <source>Dateien oder einen Ordner auswählen.</source>
        <translation>Choose files or a folder.</translation>
    </message>
    <message>
        <source>Der MiniDisc-Transfer wird derzeit von einem aktiven Workflow verwendet.</source>
        <translation>MiniDisc transfer is currently used by an active workflow.</translation>
    </message>
    <message>
        <source>Audioquellen werden analysiert …</source>
        <translation>Analysing audio sources…</translation>
    </message>
    <message>
        <source>Einlesen abgebrochen.</source>
        <translation>Reading cancelled.</translation>
    </message>
    <message>
        <source>Audioquellen konnten nicht eingelesen werden.</source>
        <translation>The audio sources could not be read.</translation>
    </message>
    <message>
        <source>Auswahl zu groß für den gewählten Transfermodus.</source>
        <translation>The selection is too large for the chosen transfer mode.</translation>
    </message>
    <message>
        <source>Im Modus %1 können maximal etwa %2 Minuten übertragen werden. Das Einlesen wurde abgebrochen.</source>
        <translation>In %1 mode at most about %2 minutes can be transferred. Reading was stopped.</translation>
    </message>
    <message>
        <source>Keine unterstützten Audiodateien gefunden.</source>
        <translation>No supported audio files found.</translation>
    </message>
    <message>
        <source>%1 Titel vorbereitet.</source>
        <translation>Tracks prepared: %1</translation>
    </message>
    <message>
        <source>Bitte einen kleineren Ordner oder eine andere Auswahl wählen.</source>
        <translation>Please choose a smaller folder or another selection.</translation>
    </message>
    <message>
        <source>Transfer nicht gestartet</source>
        <translation>Transfer not started</translation>
    </message>
    <message>
        <source>Transfer abgebrochen. Die NetMD-Session wurde geschlossen.</source>
        <translation>Transfer cancelled. The NetMD session was closed.</translation>
    </message>
    <message>
        <source>Transfer fehlgeschlagen</source>
        <translation>Transfer failed</translation>
    </message>
    <message>
        <source>Transfer abgeschlossen</source>
        <translation>Transfer finished</translation>
    </message>
    <message>
        <source>%1 von %1 Tracks erfolgreich übertragen.</source>
        <translation>Tracks transferred: %1 of %1</translation>
    </message>
    <message>
        <source>Während einer Aufnahme kann keine andere Auswahl übernommen werden.</source>
        <translation>The selection cannot be replaced during a recording.</translation>
    </message>
    <message>
        <source>Alle Tracks sind aufgenommen. Der Disc-Titel „%1“ fehlt noch.</source>
        <translation>All tracks are recorded. The disc title “%1” is still missing.</translation>
    </message>
</context>
<context>
    <name>Orvane::UpdateStore</name>
    <message>
        <source>Noch nicht ermittelt</source>
        <translation>Not checked yet</translation>
    </message>
    <message>
        <source>Orvane %1 ist verfügbar.
Installiert ist %2.</source>
        <translation>Orvane %1 is available.
%2 is installed.</translation>
    </message>
    <message>
        <source>Eine Updateprüfung läuft bereits.</source>
        <translation>An update check is already running.</translation>
    </message>
    <message>
        <source>Es wird bereits ein Update heruntergeladen.</source>
        <translation>An update is already being downloaded.</translation>
    </message>
    <message>
        <source>Der Download wurde abgebrochen.</source>
        <translation>The download was cancelled.</translation>
    </message>
    <message>
        <source>Update wurde heruntergeladen und verifiziert.</source>
        <translation>The update was downloaded and verified.</translation>
    </message>
</context>
<context>
    <name>OrvaneChangelog</name>
    <message>
        <source>Orvane verlässt die Betaphase und erscheint als Version 1.0.</source>
        <translation>Orvane leaves beta and is released as version 1.0.</translation>
    </message>
    <message>
        <source>Erweiterte Diagnoseprotokollierung kann jetzt in den Einstellungen ein- und ausgeschaltet werden.</source>
        <translation>Extended diagnostics logging can now be switched on and off in the settings.</translation>
    </message>
    <message>
        <source>Neues Studio für die Wiedergabe der Musiksammlung.</source>
        <translation>Added the Studio for playing the music library.</translation>
    </message>
    <message>
        <source>Historisches Changelog bis Version 0.14.1 erweitert.</source>
        <translation>Extended the history of changes back to version 0.14.1.</translation>
    </message>
    <message>
        <source>Erneutes Einlesen bestehender Musikquellen deutlich beschleunigt; nur neue, geänderte und entfernte Dateien werden neu verarbeitet.</source>
        <translation>Made rereading existing music folders much faster; only new, changed and removed files are processed.</translation>
    </message>
    <message>
        <source>Absturz in den Einstellungen der FLAC-Kompressionsstufe behoben.</source>
        <translation>Fixed a crash in the settings of the FLAC compression level.</translation>
    </message>
    <message>
        <source>Grundeinstellungen für den CD-Ripper ergänzt.</source>
        <translation>Added basic settings for the CD ripper.</translation>
    </message>
    <message>
        <source>Label-Set-Druck und Symbolauswahl erweitert.</source>
        <translation>Extended label-set printing and the choice of symbols.</translation>
    </message>
    <message>
        <source>Lesezugriff auf eingelegte Audio-CDs unter Linux ermöglicht.</source>
        <translation>Made inserted audio CDs readable on Linux.</translation>
    </message>
    <message>
        <source>Wiederholte Berechtigungsfehler im Diagnoseprotokoll reduziert.</source>
        <translation>Reduced repeated permission errors in the diagnostics log.</translation>
    </message>
    <message>
        <source>Hinzugefügt</source>
        <translation>Added</translation>
    </message>
    <message>
        <source>Geändert</source>
        <translation>Changed</translation>
    </message>
    <message>
        <source>Behoben</source>
        <translation>Fixed</translation>
    </message>
    <message>
        <source>Entfernt</source>
        <translation>Removed</translation>
    </message>
</context>
<context>
    <name>OrvaneChangelogView</name>
    <message>
        <source>Änderungen</source>
        <translation>Changes</translation>
    </message>
    <message>
        <source>Schließen</source>
        <translation>Close</translation>
    </message>
</context>
<context>
    <name>OrvaneDatabase</name>
    <message>
        <source>Sie wurde von einer neueren Orvane-Version angelegt. Bitte Orvane aktualisieren.</source>
        <translation>It was created by a newer version of Orvane. Please update Orvane.</translation>
    </message>
    <message>
        <source>Die Datei ist keine Orvane-Datenbank.</source>
        <translation>The file is not an Orvane database.</translation>
    </message>
</context>
<context>
    <name>PrintComponentTile</name>
    <message>
        <source>Leer</source>
        <translation>Empty</translation>
    </message>
</context>
<context>
    <name>PrintOutputSection</name>
    <message>
        <source>Druckausgabe</source>
        <translation>Print</translation>
    </message>
    <message>
        <source>Brother QL-560 · 300 dpi · max. 62 mm</source>
        <translation>Brother QL-560 · 300 dpi · max. 62 mm</translation>
    </message>
    <message>
        <source>Schnittmarken drucken</source>
        <translation>Print crop marks</translation>
    </message>
    <message>
        <source>Komponentenabstand</source>
        <translation>Label Spacing</translation>
    </message>
    <message>
        <source>Set drucken</source>
        <translation>Print Set</translation>
    </message>
    <message>
        <source>PNG-Set …</source>
        <translation>PNG Set…</translation>
    </message>
    <message>
        <source>PDF-Set …</source>
        <translation>PDF Set…</translation>
    </message>
    <message>
        <source>Das Label-Set wird exportiert …</source>
        <translation>Exporting the label set…</translation>
    </message>
    <message>
        <source>Auf den Labels ist noch nichts, was gedruckt werden kann.</source>
        <translation>There is nothing on the labels yet that can be printed.</translation>
    </message>
    <message>
        <source>Zielordner für Label-Set wählen</source>
        <translation>Choose Destination for the Label Set</translation>
    </message>
    <message>
        <source>%1 mm</source>
        <translation>%1 mm</translation>
    </message>
</context>
<context>
    <name>PrinterStatus</name>
    <message>
        <source>Kein DK-Medium eingelegt.</source>
        <translation>No DK roll inserted.</translation>
    </message>
    <message>
        <source>Das vorgestanzte DK-Medium ist aufgebraucht.</source>
        <translation>The roll of die-cut DK labels has run out.</translation>
    </message>
    <message>
        <source>Der Vollschneider ist blockiert.</source>
        <translation>The cutter is jammed.</translation>
    </message>
    <message>
        <source>Das eingelegte DK-Medium entspricht nicht dem Druckauftrag.</source>
        <translation>The inserted DK roll does not match the print job.</translation>
    </message>
    <message>
        <source>Der QL-560 meldet einen Übertragungsfehler.</source>
        <translation>The QL-560 reports a transmission error.</translation>
    </message>
    <message>
        <source>Die Abdeckung des QL-560 ist geöffnet.</source>
        <translation>The cover of the QL-560 is open.</translation>
    </message>
    <message>
        <source>Das DK-Medium kann nicht transportiert werden.</source>
        <translation>The DK roll cannot be fed.</translation>
    </message>
    <message>
        <source>Druckerstatus</source>
        <translation>Printer status</translation>
    </message>
    <message>
        <source>Der QL-560 meldet einen Gerätefehler (%1/%2).</source>
        <translation>The QL-560 reports a device error (%1/%2).</translation>
    </message>
    <message>
        <source>kein Medium</source>
        <translation>no roll</translation>
    </message>
    <message>
        <source>%1 × %2 mm vorgestanzt</source>
        <translation>%1 × %2 mm die-cut</translation>
    </message>
    <message>
        <source>%1 mm Endlosetikett</source>
        <translation>%1 mm continuous tape</translation>
    </message>
    <message>
        <source>unbekanntes Medium (Typ %1)</source>
        <translation>unknown roll (type %1)</translation>
    </message>
</context>
<context>
    <name>PropertiesPanel</name>
    <message>
        <source>Kein Element ausgewählt</source>
        <translation>No Element Selected</translation>
    </message>
    <message>
        <source>Wähle ein Element oder füge links ein neues hinzu.</source>
        <translation>Select an element or add a new one on the left.</translation>
    </message>
</context>
<context>
    <name>RecorderStatus</name>
    <message>
        <source>Kein NetMD-Gerät</source>
        <translation>No NetMD Device</translation>
    </message>
    <message>
        <source>Verbunden</source>
        <translation>Connected</translation>
    </message>
    <message>
        <source>USB-Geräteerkennung aktiv</source>
        <translation>Looking for USB devices</translation>
    </message>
</context>
<context>
    <name>RecordingKeySettings</name>
    <message>
        <source>Aufnahme auf MiniDisc</source>
        <translation>Recording to MiniDisc</translation>
    </message>
    <message>
        <source>NetMD-Geräte nehmen nur auf, wenn man ihnen ihre Schlüssel vorweist. Orvane bringt keine mit. Zum Lesen und Bearbeiten einer MiniDisc braucht es sie nicht.</source>
        <translation>NetMD devices only record when shown their keys. Orvane does not come with any. Reading and editing a MiniDisc works without them.</translation>
    </message>
    <message>
        <source>Keine Schlüsseldatei</source>
        <translation>No key file</translation>
    </message>
    <message>
        <source>Auswählen …</source>
        <translation>Choose…</translation>
    </message>
    <message>
        <source>Schlüsseldatei wählen</source>
        <translation>Choose Key File</translation>
    </message>
    <message>
        <source>Alle Dateien</source>
        <translation>All files</translation>
    </message>
    <message>
        <source>Solange ein Workflow das NetMD-Gerät benutzt, lässt sich keine andere Schlüsseldatei wählen.</source>
        <translation>No other key file can be chosen while a workflow is using the NetMD device.</translation>
    </message>
</context>
<context>
    <name>ReleasePane</name>
    <message>
        <source>Suchart</source>
        <translation>Search By</translation>
    </message>
    <message>
        <source>Keine Disc-ID verfügbar</source>
        <translation>No disc ID available</translation>
    </message>
    <message>
        <source>Artist</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Albumtitel</source>
        <translation>Album Title</translation>
    </message>
    <message>
        <source>Barcode</source>
        <translation>Barcode</translation>
    </message>
    <message>
        <source>Freie Suche</source>
        <translation>Free Search</translation>
    </message>
    <message>
        <source>Suchen</source>
        <translation>Search</translation>
    </message>
    <message>
        <source>Treffer (%1/%2)</source>
        <translation>Results (%1/%2)</translation>
    </message>
    <message>
        <source>Suchergebnisse</source>
        <translation>Search results</translation>
    </message>
    <message>
        <source>Weitere Treffer laden</source>
        <translation>Load More Results</translation>
    </message>
    <message>
        <source>Release-Details werden geladen …</source>
        <translation>Loading release details…</translation>
    </message>
    <message>
        <source>Tracks</source>
        <translation>Tracks</translation>
    </message>
</context>
<context>
    <name>RenameSheet</name>
    <message>
        <source>Track %1 umbenennen</source>
        <translation>Rename Track %1</translation>
    </message>
    <message>
        <source>Disc umbenennen</source>
        <translation>Rename Disc</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Umbenennen</source>
        <translation>Rename</translation>
    </message>
    <message>
        <source>Titel</source>
        <translation>Title</translation>
    </message>
    <message>
        <source>NetMD-Geräte zeigen keine Umlaute: Aus „ü“ wird „ue“.</source>
        <translation>NetMD devices cannot show umlauts: “ü” becomes “ue”.</translation>
    </message>
</context>
<context>
    <name>RepositoryError</name>
    <message>
        <source>Die MiniDisc wurde nicht gefunden.</source>
        <translation>The MiniDisc was not found.</translation>
    </message>
    <message>
        <source>Bitte eine MD-Nummer eingeben.</source>
        <translation>Please enter an MD number.</translation>
    </message>
    <message>
        <source>Diese MD-Nummer ist bereits vergeben.</source>
        <translation>This MD number is already taken.</translation>
    </message>
</context>
<context>
    <name>RipFooter</name>
    <message>
        <source>Zielordner</source>
        <translation>Destination</translation>
    </message>
    <message>
        <source>Noch nicht ausgewählt</source>
        <translation>Not chosen yet</translation>
    </message>
    <message>
        <source>Auswählen …</source>
        <translation>Choose…</translation>
    </message>
    <message>
        <source>Erweiterte FLAC-Kompression verwenden</source>
        <translation>Use advanced FLAC compression</translation>
    </message>
    <message>
        <source>Erweiterte FLAC-Kompression verwendet einen separaten Encoder und kann mehr Rechenzeit benötigen.</source>
        <translation>Advanced FLAC compression makes smaller files and may take longer.</translation>
    </message>
    <message>
        <source>Standard: bewährter Encoder</source>
        <translation>Standard: the proven encoder</translation>
    </message>
    <message>
        <source>FLAC-Kompressionsstufe</source>
        <translation>FLAC compression level</translation>
    </message>
    <message>
        <source>Stufe %1</source>
        <translation>Level %1</translation>
    </message>
    <message>
        <source>CD nach erfolgreichem Rip auswerfen</source>
        <translation>Eject the CD after a successful rip</translation>
    </message>
    <message>
        <source>Als FLAC rippen</source>
        <translation>Rip to FLAC</translation>
    </message>
    <message>
        <source>Nach dem Rip in Musik übernehmen</source>
        <translation>Add to Music after the rip</translation>
    </message>
    <message>
        <source>In Musik anzeigen</source>
        <translation>Show in Music</translation>
    </message>
</context>
<context>
    <name>RipHeader</name>
    <message>
        <source>Albumcover</source>
        <translation>Album cover</translation>
    </message>
    <message>
        <source>Metadatenquelle: %1</source>
        <translation>Metadata from: %1</translation>
    </message>
</context>
<context>
    <name>RipJob</name>
    <message>
        <source>Die gerippte Tracklänge weicht von der CD-TOC ab.</source>
        <translation>The ripped track’s length differs from the CD’s table of contents.</translation>
    </message>
</context>
<context>
    <name>RipLayout</name>
    <message>
        <source>Unbekannter Interpret</source>
        <translation>Unknown Artist</translation>
    </message>
    <message>
        <source>Unbekanntes Album</source>
        <translation>Unknown Album</translation>
    </message>
</context>
<context>
    <name>RipProgress</name>
    <message>
        <source>Track %1: %2</source>
        <translation>Track %1: %2</translation>
    </message>
    <message>
        <source>Rip wird vorbereitet …</source>
        <translation>Preparing the rip…</translation>
    </message>
    <message>
        <source>Fortschritt des Tracks</source>
        <translation>Progress of the track</translation>
    </message>
    <message>
        <source>Gesamt: %1 von %2</source>
        <translation>Total: %1 of %2</translation>
    </message>
    <message>
        <source>Vergangen: %1</source>
        <translation>Elapsed: %1</translation>
    </message>
    <message>
        <source>Fortschritt des Rips</source>
        <translation>Progress of the rip</translation>
    </message>
</context>
<context>
    <name>RipTrackList</name>
    <message>
        <source>Alle Tracks</source>
        <translation>All Tracks</translation>
    </message>
    <message>
        <source>Ausgewählt: %1 · %2</source>
        <translation>Selected: %1 · %2</translation>
    </message>
    <message>
        <source>Nr.</source>
        <translation>No.</translation>
    </message>
    <message>
        <source>Titel</source>
        <translation>Title</translation>
    </message>
    <message>
        <source>Interpret</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Dauer</source>
        <translation>Duration</translation>
    </message>
    <message>
        <source>Tracks</source>
        <translation>Tracks</translation>
    </message>
    <message>
        <source>Track %1 auswählen</source>
        <translation>Select track %1</translation>
    </message>
</context>
<context>
    <name>SearchField</name>
    <message>
        <source>Suchen</source>
        <translation>Search</translation>
    </message>
    <message>
        <source>Suche leeren</source>
        <translation>Clear Search</translation>
    </message>
</context>
<context>
    <name>SectorBlock</name>
    <message>
        <source>Vollständiger Nullblock</source>
        <translation>All zeros</translation>
    </message>
    <message>
        <source>Enthält nicht-null Audiodaten</source>
        <translation>Contains audio data other than zeros</translation>
    </message>
    <message>
        <source>Erste 32 Byte</source>
        <translation>First 32 bytes</translation>
    </message>
</context>
<context>
    <name>SectorDiagnostic</name>
    <message>
        <source>Kein natives optisches Laufwerk verfügbar</source>
        <translation>No native optical drive available</translation>
    </message>
    <message>
        <source>Hersteller</source>
        <translation>Manufacturer</translation>
    </message>
    <message>
        <source>Produkt</source>
        <translation>Product</translation>
    </message>
    <message>
        <source>Revision</source>
        <translation>Revision</translation>
    </message>
    <message>
        <source>MMC-kompatibles optisches Gerät erkannt</source>
        <translation>MMC-compatible optical device detected</translation>
    </message>
    <message>
        <source>Gerät ist nicht als MMC-kompatibel ausgewiesen</source>
        <translation>The device does not say that it is MMC-compatible</translation>
    </message>
    <message>
        <source>Native CDDA-Sektorprüfung erfolgreich</source>
        <translation>Native CDDA sector check successful</translation>
    </message>
    <message>
        <source>Native CDDA-Sektorprüfung fehlgeschlagen</source>
        <translation>Native CDDA sector check failed</translation>
    </message>
    <message>
        <source>Audio-Track</source>
        <translation>Audio Track</translation>
    </message>
    <message>
        <source>First Track</source>
        <translation>First Track</translation>
    </message>
    <message>
        <source>Last Track</source>
        <translation>Last Track</translation>
    </message>
    <message>
        <source>Tracks</source>
        <translation>Tracks</translation>
    </message>
    <message>
        <source>Track 1 Start-LBA</source>
        <translation>Track 1 Start LBA</translation>
    </message>
    <message>
        <source>TOC Lead-Out LBA</source>
        <translation>TOC Lead-Out LBA</translation>
    </message>
    <message>
        <source>Reproduzierbarkeit</source>
        <translation>Reproducibility</translation>
    </message>
    <message>
        <source>Bestätigt</source>
        <translation>Confirmed</translation>
    </message>
    <message>
        <source>Fehlgeschlagen</source>
        <translation>Failed</translation>
    </message>
    <message>
        <source>Native TOC</source>
        <translation>Native TOC</translation>
    </message>
    <message>
        <source>Native Sektorprüfung</source>
        <translation>Native Sector Check</translation>
    </message>
    <message>
        <source>Liest zwei CDDA-Diagnoseblöcke und Block B zur Reproduzierbarkeitsprüfung erneut.</source>
        <translation>Reads two CDDA blocks, and block B once more to check that it reads the same.</translation>
    </message>
</context>
<context>
    <name>SettingsView</name>
    <message>
        <source>Einstellungen</source>
        <translation>Settings</translation>
    </message>
    <message>
        <source>Allgemein</source>
        <translation>General</translation>
    </message>
    <message>
        <source>Sprache</source>
        <translation>Language</translation>
    </message>
    <message>
        <source>Darstellung</source>
        <translation>Appearance</translation>
    </message>
    <message>
        <source>Farbschema</source>
        <translation>Colour Scheme</translation>
    </message>
    <message>
        <source>Dunkel</source>
        <translation>Dark</translation>
    </message>
    <message>
        <source>Datenbank</source>
        <translation>Database</translation>
    </message>
    <message>
        <source>Deine Sammlung liegt in einer Datenbank auf diesem Computer und nirgends sonst.</source>
        <translation>Your collection is kept in a database on this computer and nowhere else.</translation>
    </message>
    <message>
        <source>Schema</source>
        <translation>Schema</translation>
    </message>
    <message>
        <source>Sprache geändert</source>
        <translation>Language Changed</translation>
    </message>
    <message>
        <source>Die neue Sprache wird nach einem Neustart von Orvane vollständig angewendet.</source>
        <translation>The new language is fully applied after Orvane is restarted.</translation>
    </message>
    <message>
        <source>Quellen anzeigen</source>
        <translation>Show Music Folders</translation>
    </message>
    <message>
        <source>Quellen nur im Modul Musik anzeigen</source>
        <translation>Show Music Folders Only in the Music Library</translation>
    </message>
    <message>
        <source>Standardansicht Musik</source>
        <translation>Music Library Opens With</translation>
    </message>
    <message>
        <source>Gilt ab dem nächsten Start.</source>
        <translation>Takes effect at the next start.</translation>
    </message>
    <message>
        <source>Datei</source>
        <translation>File</translation>
    </message>
</context>
<context>
    <name>SharedDataSection</name>
    <message>
        <source>Gemeinsame Daten</source>
        <translation>Shared Data</translation>
    </message>
    <message>
        <source>Titel / Album</source>
        <translation>Title / Album</translation>
    </message>
    <message>
        <source>Interpret</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Jahr</source>
        <translation>Year</translation>
    </message>
    <message>
        <source>Trackanzahl</source>
        <translation>Track Count</translation>
    </message>
    <message>
        <source>Disc-Nummer</source>
        <translation>Disc Number</translation>
    </message>
    <message>
        <source>Modus</source>
        <translation>Mode</translation>
    </message>
    <message>
        <source>Notizen</source>
        <translation>Notes</translation>
    </message>
    <message>
        <source>Cover auswählen …</source>
        <translation>Choose Cover…</translation>
    </message>
    <message>
        <source>Entfernen</source>
        <translation>Remove</translation>
    </message>
    <message>
        <source>Cover auswählen</source>
        <translation>Choose Cover</translation>
    </message>
    <message>
        <source>Bilder</source>
        <translation>Images</translation>
    </message>
</context>
<context>
    <name>Sidebar</name>
    <message>
        <source>Bereiche</source>
        <translation>Sections</translation>
    </message>
</context>
<context>
    <name>SourcePane</name>
    <message>
        <source>Unbekannter Interpret</source>
        <translation>Unknown Artist</translation>
    </message>
    <message>
        <source>Tracks</source>
        <translation>Tracks</translation>
    </message>
    <message>
        <source>Unbenannter Track</source>
        <translation>Untitled Track</translation>
    </message>
    <message>
        <source>Nur lesbar</source>
        <translation>Read only</translation>
    </message>
</context>
<context>
    <name>StandardTemplateBox</name>
    <message>
        <source>Werkseitige Vorlagen</source>
        <translation>Built-in Templates</translation>
    </message>
    <message>
        <source>Vorlage</source>
        <translation>Template</translation>
    </message>
    <message>
        <source>Bearbeiten</source>
        <translation>Edit</translation>
    </message>
    <message>
        <source>Duplizieren</source>
        <translation>Duplicate</translation>
    </message>
    <message>
        <source>Benutzer-Override aktiv</source>
        <translation>Your own settings are in use</translation>
    </message>
    <message>
        <source>Werkseinstellungen aktiv</source>
        <translation>Default settings are in use</translation>
    </message>
    <message>
        <source>Auf Werkseinstellungen zurücksetzen</source>
        <translation>Reset to Defaults</translation>
    </message>
</context>
<context>
    <name>StartButton</name>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
</context>
<context>
    <name>StartupWindow</name>
    <message>
        <source>Orvane wird geöffnet …</source>
        <translation>Opening Orvane…</translation>
    </message>
</context>
<context>
    <name>StepCard</name>
    <message>
        <source>%1 %</source>
        <translation>%1%</translation>
    </message>
</context>
<context>
    <name>StudioAlbumStrip</name>
    <message>
        <source>Alben</source>
        <translation>Albums</translation>
    </message>
    <message>
        <source>Weitere Alben</source>
        <translation>More Albums</translation>
    </message>
</context>
<context>
    <name>StudioAmplifier</name>
    <message>
        <source>INTEGRATED AMPLIFIER</source>
        <translation>INTEGRATED AMPLIFIER</translation>
    </message>
    <message>
        <source>REFERENCE AUDIO</source>
        <translation>REFERENCE AUDIO</translation>
    </message>
    <message>
        <source>POWER</source>
        <translation>POWER</translation>
    </message>
    <message>
        <source>INPUT</source>
        <translation>INPUT</translation>
    </message>
    <message>
        <source>MUSIC LIBRARY</source>
        <translation>MUSIC LIBRARY</translation>
    </message>
    <message>
        <source>VOLUME  (%1) dB</source>
        <translation>VOLUME  (%1) dB</translation>
    </message>
</context>
<context>
    <name>StudioAnalyzerPage</name>
    <message>
        <source>POST-DSP ANALYSIS  ·  20 Hz — 20 kHz</source>
        <translation>POST-DSP ANALYSIS  ·  20 Hz — 20 kHz</translation>
    </message>
</context>
<context>
    <name>StudioCDPlayer</name>
    <message>
        <source>CD PLAYER</source>
        <translation>CD PLAYER</translation>
    </message>
    <message>
        <source>PRECISION DISC TRANSPORT</source>
        <translation>PRECISION DISC TRANSPORT</translation>
    </message>
    <message>
        <source>COMPACT DISC  •  DIGITAL AUDIO</source>
        <translation>COMPACT DISC  •  DIGITAL AUDIO</translation>
    </message>
    <message>
        <source>Vorheriger Titel</source>
        <translation>Previous Track</translation>
    </message>
    <message>
        <source>Pause</source>
        <translation>Pause</translation>
    </message>
    <message>
        <source>Wiedergabe</source>
        <translation>Play</translation>
    </message>
    <message>
        <source>Stopp</source>
        <translation>Stop</translation>
    </message>
    <message>
        <source>Nächster Titel</source>
        <translation>Next Track</translation>
    </message>
</context>
<context>
    <name>StudioDSPDisplay</name>
    <message>
        <source>DSP-Bedienansicht öffnen</source>
        <translation>Open DSP Controls</translation>
    </message>
    <message>
        <source>DSP</source>
        <translation>DSP</translation>
    </message>
    <message>
        <source>PROCESSING</source>
        <translation>PROCESSING</translation>
    </message>
    <message>
        <source>DIRECT</source>
        <translation>DIRECT</translation>
    </message>
</context>
<context>
    <name>StudioDecorativeDeckButton</name>
    <message>
        <source>Dekoratives Bedienelement</source>
        <translation>Decorative control</translation>
    </message>
</context>
<context>
    <name>StudioEqualizerPage</name>
    <message>
        <source>10-BAND GRAPHIC EQ</source>
        <translation>10-BAND GRAPHIC EQ</translation>
    </message>
</context>
<context>
    <name>StudioFilterPage</name>
    <message>
        <source>FILTER  ·  NATIVE EQ STAGES</source>
        <translation>FILTER  ·  NATIVE EQ STAGES</translation>
    </message>
</context>
<context>
    <name>StudioFormatIndicators</name>
    <message>
        <source>Audioformat</source>
        <translation>Audio format</translation>
    </message>
</context>
<context>
    <name>StudioLibrarySheet</name>
    <message>
        <source>Musikbibliothek</source>
        <translation>Music Library</translation>
    </message>
    <message>
        <source>Album auswählen und direkt im Studio wiedergeben</source>
        <translation>Choose an album and play it in the Studio right away</translation>
    </message>
    <message>
        <source>Schließen</source>
        <translation>Close</translation>
    </message>
    <message>
        <source>MUSIKBIBLIOTHEK</source>
        <translation>MUSIC LIBRARY</translation>
    </message>
    <message>
        <source>SOURCE SELECTOR</source>
        <translation>SOURCE SELECTOR</translation>
    </message>
    <message>
        <source>Album suchen</source>
        <translation>Search Albums</translation>
    </message>
    <message>
        <source>Keine Alben</source>
        <translation>No Albums</translation>
    </message>
    <message>
        <source>Füge der Musiksammlung zuerst Musikquellen hinzu.</source>
        <translation>Add music folders to the music library first.</translation>
    </message>
    <message>
        <source>Für diese Suche wurde nichts gefunden.</source>
        <translation>Nothing matches this search.</translation>
    </message>
    <message>
        <source>Album auswählen</source>
        <translation>Select an Album</translation>
    </message>
    <message>
        <source>Album abspielen</source>
        <translation>Play Album</translation>
    </message>
    <message>
        <source>Album ab erstem Titel wiedergeben</source>
        <translation>Play the album from its first track</translation>
    </message>
</context>
<context>
    <name>StudioMiniDiscDeck</name>
    <message>
        <source>MINIDISC DECK</source>
        <translation>MINIDISC DECK</translation>
    </message>
    <message>
        <source>DIGITAL AUDIO RECORDER</source>
        <translation>DIGITAL AUDIO RECORDER</translation>
    </message>
    <message>
        <source>MD</source>
        <translation>MD</translation>
    </message>
    <message>
        <source>MINIDISC</source>
        <translation>MINIDISC</translation>
    </message>
    <message>
        <source>STANDBY</source>
        <translation>STANDBY</translation>
    </message>
    <message>
        <source>NO DISC</source>
        <translation>NO DISC</translation>
    </message>
    <message>
        <source>STUDIO READY  ·  VISUAL DECK</source>
        <translation>STUDIO READY  ·  VISUAL DECK</translation>
    </message>
</context>
<context>
    <name>StudioOutputError</name>
    <message>
        <source>Die Tonausgabe lässt sich nicht öffnen: %1</source>
        <translation>The sound output cannot be opened: %1</translation>
    </message>
    <message>
        <source>Die Tonausgabe ist abgebrochen. „Wiedergabe“ versucht es erneut.</source>
        <translation>The sound output stopped. “Play” tries again.</translation>
    </message>
</context>
<context>
    <name>StudioParametricPage</name>
    <message>
        <source>PARAMETRIC EQ</source>
        <translation>PARAMETRIC EQ</translation>
    </message>
</context>
<context>
    <name>StudioPlaybackError</name>
    <message>
        <source>Die Audiodatei ist nicht verfügbar oder kann nicht gelesen werden.</source>
        <translation>The audio file is not available or cannot be read.</translation>
    </message>
</context>
<context>
    <name>StudioPlaybackState</name>
    <message>
        <source>Gestoppt</source>
        <translation>Stopped</translation>
    </message>
    <message>
        <source>Wiedergabe</source>
        <translation>Playing</translation>
    </message>
    <message>
        <source>Pause</source>
        <translation>Paused</translation>
    </message>
</context>
<context>
    <name>StudioPresetPage</name>
    <message>
        <source>DSP PRESETS  ·  ANALYZER SETTINGS EXCLUDED</source>
        <translation>DSP PRESETS  ·  ANALYZER SETTINGS EXCLUDED</translation>
    </message>
</context>
<context>
    <name>StudioScrubber</name>
    <message>
        <source>Wiedergabeposition</source>
        <translation>Playback position</translation>
    </message>
</context>
<context>
    <name>StudioSignalProcessor</name>
    <message>
        <source>DIGITAL SIGNAL PROCESSOR</source>
        <translation>DIGITAL SIGNAL PROCESSOR</translation>
    </message>
    <message>
        <source>SPECTRUM ANALYZER</source>
        <translation>SPECTRUM ANALYZER</translation>
    </message>
    <message>
        <source>REAL-TIME ANALYSIS</source>
        <translation>REAL-TIME ANALYSIS</translation>
    </message>
    <message>
        <source>ANALYZER</source>
        <translation>ANALYZER</translation>
    </message>
    <message>
        <source>FFT 4096  ·  %1 BAND</source>
        <translation>FFT 4096  ·  %1 BAND</translation>
    </message>
    <message>
        <source>READY  ·  SIGNAL WAIT</source>
        <translation>READY  ·  SIGNAL WAIT</translation>
    </message>
    <message>
        <source>20 Hz</source>
        <translation>20 Hz</translation>
    </message>
    <message>
        <source>20 kHz</source>
        <translation>20 kHz</translation>
    </message>
</context>
<context>
    <name>StudioSpectrumView</name>
    <message>
        <source>Spectrum Analyzer</source>
        <translation>Spectrum Analyzer</translation>
    </message>
    <message>
        <source>Aktiv</source>
        <translation>Active</translation>
    </message>
    <message>
        <source>Bereit</source>
        <translation>Ready</translation>
    </message>
    <message>
        <source>SPECTRUM  ·  LOG FREQUENCY</source>
        <translation>SPECTRUM  ·  LOG FREQUENCY</translation>
    </message>
</context>
<context>
    <name>StudioTonePage</name>
    <message>
        <source>TONE CONTROL</source>
        <translation>TONE CONTROL</translation>
    </message>
</context>
<context>
    <name>StudioTrackList</name>
    <message>
        <source>Titel</source>
        <translation>Tracks</translation>
    </message>
    <message>
        <source>Titel wiedergeben</source>
        <translation>Play Track</translation>
    </message>
    <message>
        <source>Keine Titel</source>
        <translation>No Tracks</translation>
    </message>
</context>
<context>
    <name>StudioVUView</name>
    <message>
        <source>%1 %</source>
        <translation>%1%</translation>
    </message>
    <message>
        <source>Pegel %1</source>
        <translation>Level %1</translation>
    </message>
</context>
<context>
    <name>StudioView</name>
    <message>
        <source>Studio</source>
        <translation>Studio</translation>
    </message>
    <message>
        <source>Musik auswählen</source>
        <translation>Choose Music</translation>
    </message>
    <message>
        <source>Musikbibliothek für die Studio-Wiedergabe öffnen</source>
        <translation>Open the music library to play in the Studio</translation>
    </message>
    <message>
        <source>ORVANE</source>
        <translation>ORVANE</translation>
    </message>
    <message>
        <source>REFERENCE AUDIO STUDIO</source>
        <translation>REFERENCE AUDIO STUDIO</translation>
    </message>
    <message>
        <source>Musikbibliothek öffnen</source>
        <translation>Open Music Library</translation>
    </message>
</context>
<context>
    <name>StudioVolumeKnob</name>
    <message>
        <source>Lautstärke</source>
        <translation>Volume</translation>
    </message>
    <message>
        <source>−30 dB</source>
        <translation>−30 dB</translation>
    </message>
    <message>
        <source>−60</source>
        <translation>−60</translation>
    </message>
    <message>
        <source>0 dB</source>
        <translation>0 dB</translation>
    </message>
    <message>
        <source>Lautstärke durch Ziehen einstellen</source>
        <translation>Drag to set the volume</translation>
    </message>
</context>
<context>
    <name>SymbolCatalogue</name>
    <message>
        <source>Audio / Musik</source>
        <translation>Audio / Music</translation>
    </message>
    <message>
        <source>Musik</source>
        <translation>Music</translation>
    </message>
    <message>
        <source>Trackliste</source>
        <translation>Track List</translation>
    </message>
    <message>
        <source>Wellenform</source>
        <translation>Waveform</translation>
    </message>
    <message>
        <source>Stereo</source>
        <translation>Stereo</translation>
    </message>
    <message>
        <source>Mono</source>
        <translation>Mono</translation>
    </message>
    <message>
        <source>MiniDisc / Medien</source>
        <translation>MiniDisc / Media</translation>
    </message>
    <message>
        <source>MiniDisc</source>
        <translation>MiniDisc</translation>
    </message>
    <message>
        <source>SP</source>
        <translation>SP</translation>
    </message>
    <message>
        <source>LP2</source>
        <translation>LP2</translation>
    </message>
    <message>
        <source>LP4</source>
        <translation>LP4</translation>
    </message>
    <message>
        <source>Disc</source>
        <translation>Disc</translation>
    </message>
    <message>
        <source>Medium</source>
        <translation>Storage</translation>
    </message>
    <message>
        <source>Compilation</source>
        <translation>Compilation</translation>
    </message>
    <message>
        <source>Wiedergabe / Aufnahme</source>
        <translation>Playback / Recording</translation>
    </message>
    <message>
        <source>Abspielen</source>
        <translation>Play</translation>
    </message>
    <message>
        <source>Pause</source>
        <translation>Pause</translation>
    </message>
    <message>
        <source>Aufnahme</source>
        <translation>Record</translation>
    </message>
    <message>
        <source>Mikrofon</source>
        <translation>Microphone</translation>
    </message>
    <message>
        <source>Kopfhörer</source>
        <translation>Headphones</translation>
    </message>
    <message>
        <source>Lautsprecher</source>
        <translation>Speaker</translation>
    </message>
    <message>
        <source>Nächster Track</source>
        <translation>Next Track</translation>
    </message>
    <message>
        <source>Navigation / Pfeile</source>
        <translation>Navigation / Arrows</translation>
    </message>
    <message>
        <source>Pfeil rechts</source>
        <translation>Right Arrow</translation>
    </message>
    <message>
        <source>Pfeil links</source>
        <translation>Left Arrow</translation>
    </message>
    <message>
        <source>Pfeil hoch</source>
        <translation>Up Arrow</translation>
    </message>
    <message>
        <source>Pfeil runter</source>
        <translation>Down Arrow</translation>
    </message>
    <message>
        <source>Weiter</source>
        <translation>Next</translation>
    </message>
    <message>
        <source>Sterne / Bewertung</source>
        <translation>Stars / Rating</translation>
    </message>
    <message>
        <source>Stern</source>
        <translation>Star</translation>
    </message>
    <message>
        <source>Stern gefüllt</source>
        <translation>Filled Star</translation>
    </message>
    <message>
        <source>Funkeln</source>
        <translation>Sparkles</translation>
    </message>
    <message>
        <source>Warnung / Hinweis</source>
        <translation>Warning / Note</translation>
    </message>
    <message>
        <source>Warnung</source>
        <translation>Warning</translation>
    </message>
    <message>
        <source>Information</source>
        <translation>Information</translation>
    </message>
    <message>
        <source>Erledigt</source>
        <translation>Done</translation>
    </message>
    <message>
        <source>Fehler</source>
        <translation>Error</translation>
    </message>
    <message>
        <source>Allgemein / geometrisch</source>
        <translation>General / Geometric</translation>
    </message>
    <message>
        <source>Kreis</source>
        <translation>Circle</translation>
    </message>
    <message>
        <source>Quadrat</source>
        <translation>Square</translation>
    </message>
    <message>
        <source>Dreieck</source>
        <translation>Triangle</translation>
    </message>
    <message>
        <source>Raute</source>
        <translation>Diamond</translation>
    </message>
</context>
<context>
    <name>SymbolSection</name>
    <message>
        <source>Symbol</source>
        <translation>Symbol</translation>
    </message>
    <message>
        <source>Motiv</source>
        <translation>Motif</translation>
    </message>
    <message>
        <source>Symbolname</source>
        <translation>Symbol Name</translation>
    </message>
    <message>
        <source>Name eines verfügbaren Symbols</source>
        <translation>Name of an available symbol</translation>
    </message>
</context>
<context>
    <name>TemplatesSection</name>
    <message>
        <source>Vorlagen</source>
        <translation>Templates</translation>
    </message>
    <message>
        <source>Vorlagenname</source>
        <translation>Template Name</translation>
    </message>
    <message>
        <source>Speichern</source>
        <translation>Save</translation>
    </message>
    <message>
        <source>Bitte zuerst eine bestehende Vorlage laden.</source>
        <translation>Please load an existing template first.</translation>
    </message>
    <message>
        <source>Als neu speichern</source>
        <translation>Save as New</translation>
    </message>
    <message>
        <source>Für dieses Labelprofil sind noch keine Vorlagen gespeichert.</source>
        <translation>No templates have been saved for this label profile yet.</translation>
    </message>
    <message>
        <source>Vorlage löschen</source>
        <translation>Delete Template</translation>
    </message>
</context>
<context>
    <name>TextSection</name>
    <message>
        <source>Text</source>
        <translation>Text</translation>
    </message>
    <message>
        <source>Inhalt</source>
        <translation>Content</translation>
    </message>
    <message>
        <source>Größe</source>
        <translation>Size</translation>
    </message>
    <message>
        <source>%1 pt</source>
        <translation>%1 pt</translation>
    </message>
    <message>
        <source>Orientierung</source>
        <translation>Orientation</translation>
    </message>
    <message>
        <source>Rahmen anzeigen</source>
        <translation>Show border</translation>
    </message>
    <message>
        <source>Datenbindung</source>
        <translation>Linked To</translation>
    </message>
    <message>
        <source>Schrift</source>
        <translation>Font</translation>
    </message>
    <message>
        <source>Fett</source>
        <translation>Bold</translation>
    </message>
    <message>
        <source>Kursiv</source>
        <translation>Italic</translation>
    </message>
    <message>
        <source>Ausrichtung</source>
        <translation>Alignment</translation>
    </message>
</context>
<context>
    <name>TrackDraftList</name>
    <message>
        <source>Nr.</source>
        <translation>No.</translation>
    </message>
    <message>
        <source>Titel</source>
        <translation>Title</translation>
    </message>
    <message>
        <source>Interpret</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Sek.</source>
        <translation>Sec.</translation>
    </message>
    <message>
        <source>Modus</source>
        <translation>Mode</translation>
    </message>
    <message>
        <source>Gruppe</source>
        <translation>Group</translation>
    </message>
    <message>
        <source>Tracks</source>
        <translation>Tracks</translation>
    </message>
</context>
<context>
    <name>TrackDraftRow</name>
    <message>
        <source>Tracktitel</source>
        <translation>Track Title</translation>
    </message>
    <message>
        <source>Interpret</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Sekunden</source>
        <translation>Seconds</translation>
    </message>
    <message>
        <source>Modus</source>
        <translation>Mode</translation>
    </message>
    <message>
        <source>Gruppe</source>
        <translation>Group</translation>
    </message>
</context>
<context>
    <name>TrackFields</name>
    <message>
        <source>Trackfelder</source>
        <translation>Track fields</translation>
    </message>
    <message>
        <source>Schreibbar · %1</source>
        <translation>Writable · %1</translation>
    </message>
    <message>
        <source>Nur lesen · %1</source>
        <translation>Read only · %1</translation>
    </message>
    <message>
        <source>Track übernehmen</source>
        <translation>Apply Track</translation>
    </message>
    <message>
        <source>Titel</source>
        <translation>Title</translation>
    </message>
    <message>
        <source>Artist</source>
        <translation>Artist</translation>
    </message>
    <message>
        <source>Track</source>
        <translation>Track</translation>
    </message>
    <message>
        <source>MB: %1</source>
        <translation>MB: %1</translation>
    </message>
    <message>
        <source>Disc</source>
        <translation>Disc</translation>
    </message>
    <message>
        <source>Track-Kommentar</source>
        <translation>Track Comment</translation>
    </message>
</context>
<context>
    <name>TrackFolders</name>
    <message>
        <source>Die Musikquelle für %1 ist nicht mehr verfügbar.</source>
        <translation>The music folder of %1 is no longer available.</translation>
    </message>
</context>
<context>
    <name>TransferAudioAnalyzer</name>
    <message>
        <source>MP3 unter 128 kbit/s</source>
        <translation>MP3 below 128 kbit/s</translation>
    </message>
    <message>
        <source>AAC unter 96 kbit/s</source>
        <translation>AAC below 96 kbit/s</translation>
    </message>
    <message>
        <source>niedrige Sample-Rate</source>
        <translation>low sample rate</translation>
    </message>
    <message>
        <source>Mono-Quelle</source>
        <translation>mono source</translation>
    </message>
</context>
<context>
    <name>TransferAudioConverter</name>
    <message>
        <source>Die SP-PCM-Ausgabe ist leer.</source>
        <translation>The SP PCM output is empty.</translation>
    </message>
    <message>
        <source>Der %1-Encoder lieferte keine vollständigen ATRAC3-Frames.</source>
        <translation>The %1 encoder delivered no complete ATRAC3 frames.</translation>
    </message>
</context>
<context>
    <name>TransferEditor</name>
    <message>
        <source>Disc-Titel nach Transfer</source>
        <translation>Disc title after transfer</translation>
    </message>
    <message>
        <source>Zielmodus</source>
        <translation>Target Mode</translation>
    </message>
    <message>
        <source>Tracknummer vor Titel schreiben</source>
        <translation>Write track number before title</translation>
    </message>
    <message>
        <source>Tracks</source>
        <translation>Tracks</translation>
    </message>
</context>
<context>
    <name>TransferFooter</name>
    <message>
        <source>Belegt</source>
        <translation>Used</translation>
    </message>
    <message>
        <source>Frei</source>
        <translation>Free</translation>
    </message>
    <message>
        <source>Benötigt</source>
        <translation>Needed</translation>
    </message>
    <message>
        <source>MiniDisc einlesen</source>
        <translation>Read MiniDisc</translation>
    </message>
    <message>
        <source>Auf MiniDisc übertragen</source>
        <translation>Transfer to MiniDisc</translation>
    </message>
    <message>
        <source>Label-Set erstellen</source>
        <translation>Create Label Set</translation>
    </message>
    <message>
        <source>MiniDisc in Sammlung übernehmen</source>
        <translation>Add MiniDisc to Collection</translation>
    </message>
</context>
<context>
    <name>TransferMeter</name>
    <message>
        <source>Gesamtfortschritt</source>
        <translation>Overall Progress</translation>
    </message>
    <message>
        <source>Aktueller Track</source>
        <translation>Current Track</translation>
    </message>
</context>
<context>
    <name>TransferModels</name>
    <message>
        <source>SP Stereo – maximale Kompatibilität</source>
        <translation>SP Stereo – maximum compatibility</translation>
    </message>
    <message>
        <source>LP2 – MDLP, längere Spielzeit</source>
        <translation>LP2 – MDLP, longer playing time</translation>
    </message>
    <message>
        <source>LP4 – maximale Laufzeit, geringere Klangqualität</source>
        <translation>LP4 – maximum playing time, lower sound quality</translation>
    </message>
    <message>
        <source>SP Stereo ist mit klassischen MiniDisc-Geräten kompatibel.</source>
        <translation>SP Stereo is compatible with classic MiniDisc devices.</translation>
    </message>
    <message>
        <source>LP2 kann nur auf MDLP-kompatiblen Geräten abgespielt werden.</source>
        <translation>LP2 can only be played on MDLP-compatible devices.</translation>
    </message>
    <message>
        <source>LP4 – maximale Laufzeit, geringere Klangqualität. Nur auf MDLP-kompatiblen Geräten abspielbar.</source>
        <translation>LP4 – maximum playing time, lower sound quality. Can only be played on MDLP-compatible devices.</translation>
    </message>
    <message>
        <source>Gut</source>
        <translation>Good</translation>
    </message>
    <message>
        <source>Warnung</source>
        <translation>Warning</translation>
    </message>
</context>
<context>
    <name>TransferTitles</name>
    <message>
        <source>Track %1: „%2“</source>
        <translation>Track %1: “%2”</translation>
    </message>
</context>
<context>
    <name>TransferView</name>
    <message>
        <source>Transfer</source>
        <translation>Transfer</translation>
    </message>
    <message>
        <source>Dateien auswählen …</source>
        <translation>Choose Files…</translation>
    </message>
    <message>
        <source>Ordner öffnen …</source>
        <translation>Open Folder…</translation>
    </message>
    <message>
        <source>Audioquellen werden analysiert …</source>
        <translation>Analysing audio sources…</translation>
    </message>
    <message>
        <source>Abbrechen</source>
        <translation>Cancel</translation>
    </message>
    <message>
        <source>Noch keine Transferliste</source>
        <translation>No Transfer List Yet</translation>
    </message>
    <message>
        <source>Wähle einzelne Audiodateien oder einen Ordner. Vor dem Transfer wird immer die vollständige Trackliste angezeigt.</source>
        <translation>Choose individual audio files or a folder. You always see the complete track list before the transfer.</translation>
    </message>
    <message>
        <source>Dateien auswählen</source>
        <translation>Choose Files</translation>
    </message>
    <message>
        <source>Ordner öffnen</source>
        <translation>Open Folder</translation>
    </message>
    <message>
        <source>Der gewählte Ordner enthält sehr viele Unterordner und scheint kein einzelnes Album zu sein.</source>
        <translation>The chosen folder has a great many subfolders and does not look like a single album.</translation>
    </message>
    <message>
        <source>Möchtest du ihn wirklich vollständig einlesen?</source>
        <translation>Do you really want to read it all?</translation>
    </message>
    <message>
        <source>Trotzdem einlesen</source>
        <translation>Read Anyway</translation>
    </message>
    <message>
        <source>Noch einmal aufnehmen?</source>
        <translation>Record Again?</translation>
    </message>
    <message>
        <source>Diese Titel wurden gerade aufgenommen. Sie stünden dann zweimal auf der MiniDisc.</source>
        <translation>These tracks have just been recorded. The MiniDisc would then hold them twice.</translation>
    </message>
    <message>
        <source>Noch einmal aufnehmen</source>
        <translation>Record Again</translation>
    </message>
</context>
<context>
    <name>UpdateAlert</name>
    <message>
        <source>Update herunterladen</source>
        <translation>Download Update</translation>
    </message>
    <message>
        <source>Später</source>
        <translation>Later</translation>
    </message>
</context>
<context>
    <name>UpdateAlerts</name>
    <message>
        <source>Neue Version verfügbar</source>
        <translation>New Version Available</translation>
    </message>
    <message>
        <source>Updates</source>
        <translation>Updates</translation>
    </message>
</context>
<context>
    <name>UpdateCheckButton</name>
    <message>
        <source>Nach Updates suchen</source>
        <translation>Check for Updates</translation>
    </message>
</context>
<context>
    <name>UpdateFolderDialog</name>
    <message>
        <source>Update-ZIP sichern</source>
        <translation>Save Update ZIP</translation>
    </message>
</context>
<context>
    <name>UpdateService</name>
    <message>
        <source>Das Update konnte nicht gespeichert werden: %1</source>
        <translation>The update could not be saved: %1</translation>
    </message>
    <message>
        <source>Der Update-Server antwortet nicht.</source>
        <translation>The update server is not responding.</translation>
    </message>
</context>
<context>
    <name>UpdateServiceError</name>
    <message>
        <source>Der Update-Server antwortete mit HTTP-Status %1.</source>
        <translation>The update server answered with HTTP status %1.</translation>
    </message>
    <message>
        <source>Das Update-Manifest ist ungültig.</source>
        <translation>The update manifest is invalid.</translation>
    </message>
    <message>
        <source>Das Update-Manifest enthält keine gültige Version.</source>
        <translation>The update manifest contains no valid version.</translation>
    </message>
    <message>
        <source>Das Update-Manifest enthält keinen gültigen Dateinamen.</source>
        <translation>The update manifest contains no valid file name.</translation>
    </message>
    <message>
        <source>Das Update-Manifest enthält keine gültige SHA-256-Prüfsumme.</source>
        <translation>The update manifest contains no valid SHA-256 checksum.</translation>
    </message>
    <message>
        <source>Die heruntergeladene Datei konnte nicht verifiziert werden.</source>
        <translation>The downloaded file could not be verified.</translation>
    </message>
</context>
<context>
    <name>UpdateSettings</name>
    <message>
        <source>Updates</source>
        <translation>Updates</translation>
    </message>
    <message>
        <source>Installierte Version</source>
        <translation>Installed Version</translation>
    </message>
    <message>
        <source>Serverstand dieser Sitzung</source>
        <translation>Latest Version</translation>
    </message>
</context>
<context>
    <name>UserTemplateList</name>
    <message>
        <source>Eigene Vorlagen</source>
        <translation>Custom Templates</translation>
    </message>
    <message>
        <source>Noch keine. Was du rechts eingibst und speicherst, steht danach hier und im Label Studio.</source>
        <translation>None yet. What you enter on the right and save will appear here and in Label Studio.</translation>
    </message>
    <message>
        <source>Neu</source>
        <translation>New</translation>
    </message>
    <message>
        <source>Löschen</source>
        <translation>Delete</translation>
    </message>
</context>
<context>
    <name>WorkflowActions</name>
    <message>
        <source>CD auswerfen</source>
        <translation>Eject CD</translation>
    </message>
</context>
<context>
    <name>WorkflowProgress</name>
    <message>
        <source>Fortschritt des Workflows</source>
        <translation>Progress of the workflow</translation>
    </message>
    <message>
        <source>%1 %</source>
        <translation>%1%</translation>
    </message>
</context>
<context>
    <name>WorkflowRequirements</name>
    <message>
        <source>Audio-CD</source>
        <translation>Audio CD</translation>
    </message>
    <message>
        <source>Erneut versuchen</source>
        <translation>Try Again</translation>
    </message>
    <message>
        <source>CD-Backup</source>
        <translation>CD Backup</translation>
    </message>
    <message>
        <source>Backup-Ziel</source>
        <translation>Backup Destination</translation>
    </message>
    <message>
        <source>Rip-Ziel</source>
        <translation>Rip Destination</translation>
    </message>
    <message>
        <source>NetMD</source>
        <translation>NetMD</translation>
    </message>
</context>
<context>
    <name>WorkflowSelection</name>
    <message>
        <source>CD sichern</source>
        <translation>Back up CD</translation>
    </message>
    <message>
        <source>CD rippen</source>
        <translation>Rip CD</translation>
    </message>
    <message>
        <source>CD-Rip in Musiksammlung übernehmen</source>
        <translation>Add CD rip to music library</translation>
    </message>
    <message>
        <source>CD auf MiniDisc übertragen</source>
        <translation>Transfer CD to MiniDisc</translation>
    </message>
    <message>
        <source>MiniDisc-Modus</source>
        <translation>MiniDisc Mode</translation>
    </message>
    <message>
        <source>MiniDisc vor Transfer automatisch löschen</source>
        <translation>Erase MiniDisc automatically before transfer</translation>
    </message>
    <message>
        <source>MiniDisc in MiniDisc-Sammlung übernehmen</source>
        <translation>Add MiniDisc to MiniDisc collection</translation>
    </message>
</context>
<context>
    <name>Workspace</name>
    <message>
        <source>Kein Labelprofil</source>
        <translation>No Label Profile</translation>
    </message>
</context>
<context>
    <name>WorkspaceToolbar</name>
    <message>
        <source>Raster</source>
        <translation>Grid</translation>
    </message>
    <message>
        <source>Einrasten</source>
        <translation>Snap</translation>
    </message>
    <message>
        <source>Hilfslinien</source>
        <translation>Guides</translation>
    </message>
    <message>
        <source>Zoom</source>
        <translation>Zoom</translation>
    </message>
</context>
</TS>
