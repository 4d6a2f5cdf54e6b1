#pragma once

#include "audiocdworkflowstore.h"

#include "transfer/transferprogress.h"

#include <QUrl>

namespace Orvane {

// One line on how things stand with something.
struct AudioCDWorkflowFact
{
    Q_GADGET
    QML_VALUE_TYPE(audioCDWorkflowFact)
    Q_PROPERTY(QString text MEMBER text CONSTANT)
    Q_PROPERTY(QString symbol MEMBER symbol CONSTANT)
    // "success", "warning", "error", "active" or "info"
    Q_PROPERTY(QString kind MEMBER kind CONSTANT)

public:
    QString text;
    QString symbol;
    QString kind;
};

// How far one step is.
struct AudioCDWorkflowCard
{
    Q_GADGET
    QML_VALUE_TYPE(audioCDWorkflowCard)
    Q_PROPERTY(QString title MEMBER title CONSTANT)
    Q_PROPERTY(Orvane::AudioCDWorkflowFact state MEMBER state CONSTANT)
    Q_PROPERTY(bool isRunning MEMBER isRunning CONSTANT)
    Q_PROPERTY(double fraction MEMBER fraction CONSTANT)
    // Of the track that is being recorded, or was the last: "Track 3 von 12 · Intro". Empty before the first.
    Q_PROPERTY(QString track MEMBER track CONSTANT)
    Q_PROPERTY(double trackFraction MEMBER trackFraction CONSTANT)

public:
    // Empty for a step that isn't taken.
    QString title;
    AudioCDWorkflowFact state;
    bool isRunning = false;
    double fraction = 0;
    QString track;
    double trackFraction = 0;
};

// What the workflow's screen says and allows: the run seen together with the modules that it drives.
class AudioCDWorkflowScreen : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(Orvane::AudioCDWorkflowStore *store READ store CONSTANT)

    Q_PROPERTY(QStringList modes READ modes CONSTANT)
    Q_PROPERTY(int mode READ mode NOTIFY changed)

    Q_PROPERTY(Orvane::AudioCDWorkflowFact disc READ disc NOTIFY changed)
    // Why the drive can't be opened; empty when it can, or holds no disc.
    Q_PROPERTY(QString driveProblem READ driveProblem NOTIFY changed)
    Q_PROPERTY(Orvane::AudioCDWorkflowFact backup READ backup NOTIFY changed)
    Q_PROPERTY(Orvane::AudioCDWorkflowFact netMD READ netMD NOTIFY changed)
    // Empty when none is chosen.
    Q_PROPERTY(QString backupDestination READ backupDestination NOTIFY changed)
    Q_PROPERTY(QString ripDestination READ ripDestination NOTIFY changed)

    Q_PROPERTY(bool showsProgress READ showsProgress NOTIFY changed)
    Q_PROPERTY(QString statusText READ statusText NOTIFY changed)
    Q_PROPERTY(double fraction READ fraction NOTIFY progressChanged)
    Q_PROPERTY(Orvane::AudioCDWorkflowCard backupCard READ backupCard NOTIFY progressChanged)
    Q_PROPERTY(Orvane::AudioCDWorkflowCard ripCard READ ripCard NOTIFY progressChanged)
    Q_PROPERTY(Orvane::AudioCDWorkflowCard transferCard READ transferCard NOTIFY progressChanged)
    // Empty when nothing went wrong.
    Q_PROPERTY(QString errorMessage READ errorMessage NOTIFY changed)
    Q_PROPERTY(QStringList warnings READ warnings NOTIFY changed)
    Q_PROPERTY(QString ejectErrorMessage READ ejectErrorMessage NOTIFY changed)
    // What was done, once the run is over.
    Q_PROPERTY(QStringList summary READ summary NOTIFY changed)

    Q_PROPERTY(QString startText READ startText NOTIFY changed)
    Q_PROPERTY(bool canStart READ canStart NOTIFY changed)
    Q_PROPERTY(bool canEject READ canEject NOTIFY changed)

    // What would be lost; empty while nothing is asked.
    Q_PROPERTY(QString eraseQuestion READ eraseQuestion NOTIFY changed)

public:
    explicit AudioCDWorkflowScreen(AudioCDWorkflowStore &store);

    AudioCDWorkflowStore *store() { return m_store; }

    // While the screen is shown: the CD is followed as it comes and goes.
    Q_INVOKABLE void startMonitoring();
    Q_INVOKABLE void stopMonitoring();
    Q_INVOKABLE void readDiscAgain();

    static QStringList modes();
    int mode() const { return int(m_store->targetMode()); }
    Q_INVOKABLE void chooseMode(int mode);

    AudioCDWorkflowFact disc() const;
    QString driveProblem() const;
    AudioCDWorkflowFact backup() const;
    AudioCDWorkflowFact netMD() const;
    QString backupDestination() const;
    Q_INVOKABLE void setBackupDestination(const QUrl &folder);
    QString ripDestination() const;
    Q_INVOKABLE void setRipDestination(const QUrl &folder);

    bool showsProgress() const;
    QString statusText() const { return m_store->state().statusText; }
    double fraction() const;
    AudioCDWorkflowCard backupCard() const { return card(AudioCDWorkflowStep::Backup); }
    AudioCDWorkflowCard ripCard() const { return card(AudioCDWorkflowStep::Rip); }
    AudioCDWorkflowCard transferCard() const;
    QString errorMessage() const { return m_store->state().errorMessage; }
    QStringList warnings() const { return m_store->state().warningMessages; }
    QString ejectErrorMessage() const { return m_store->ejectErrorMessage(); }
    QStringList summary() const;

    QString startText() const;
    bool canStart() const;
    bool canEject() const { return m_store->canEjectCD(); }
    QString eraseQuestion() const;

signals:
    void changed();
    void progressChanged();

private:
    QString discDescription() const;
    AudioCDWorkflowFact miniDiscFact() const;
    // Of the run's transfer. What another one has left there counts as none.
    TransferProgress transferProgress() const;
    double fraction(AudioCDWorkflowStep step) const;
    AudioCDWorkflowCard card(AudioCDWorkflowStep step) const;
    QString completedDetail(AudioCDWorkflowStep step) const;
    QString runningDetail(AudioCDWorkflowStep step) const;

    AudioCDWorkflowStore *m_store;
    const AudioCDWorkflowModules m_modules;
    std::vector<QPropertyNotifier> m_notifiers;
};

} // namespace Orvane
