#pragma once

#include "musicbrainzserver.h"
#include "simulateddiscservice.h"

#include <QtQmlIntegration>

namespace Orvane {

// The demo's CD drive, the discs that lie beside it, and the web service that knows one of them.
class DemoDrive : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The demo makes it.")

public:
    // With the album in it.
    DemoDrive();

    Scsi &scsi() { return m_scsi; }
    std::unique_ptr<DiscService> makeDiscService();
    std::unique_ptr<MusicBrainzServer> makeMusicBrainzServer() const;

    Q_INVOKABLE void insertAlbum();
    // Without titles on it, and nobody has told the web service of it.
    Q_INVOKABLE void insertUnknownDisc();
    Q_INVOKABLE void insertScratchedDisc();
    // For whoever has no time for an album.
    Q_INVOKABLE void insertSingle();
    Q_INVOKABLE void eject() { m_drive.eject(); }
    // Without the time that a drive takes, or with it.
    void setHurried(bool isHurried);
    // As on a computer where the user may not use the drive.
    void setAccessible(bool isAccessible);

private:
    SimulatedScsi m_scsi;
    SimulatedDrive m_drive;
};

} // namespace Orvane
