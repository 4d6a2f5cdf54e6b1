#pragma once

#include <QLocalServer>
#include <QLockFile>
#include <QObject>

namespace Orvane {

// At most one program per data folder: two would compete for the
// recorder and delete each other's diagnostics.
class SingleInstance : public QObject
{
    Q_OBJECT

public:
    enum class Claim { First, HandedOver, NoAnswer };

    explicit SingleInstance(const QString &dataFolder);

    // First: this program goes on. HandedOver: the running one has come to the front.
    // NoAnswer: it runs but hangs.
    Claim claim();

signals:
    // Another start was attempted.
    void raiseRequested();

private:
    bool askRunningProgramToRaise();

    QString m_socket;
    QLockFile m_lock;
    QLocalServer m_server;
};

} // namespace Orvane
