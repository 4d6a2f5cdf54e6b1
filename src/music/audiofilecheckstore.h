/*
 * Offers a batch check of audio files to the screens: a list model with one row for each checked
 * file, and a store that runs the batch and publishes its progress. The store fills the model
 * while its job runs, and each change in the number of rows leads to summaryChanged. The remaining
 * state is held in bindable properties, which run and check update as files are finished.
 */
#pragma once

#include "audiofileintegritychecker.h"
#include "musiclistmodels.h"

#include "base/bindingroom.h"
#include "base/job.h"
#include "base/serialqueue.h"

#include <QProperty>
#include <QUrl>

namespace Orvane {

// Rows are appended one by one or cleared together; a result isn't changed once it is in the list.
class AudioFileCheckModel : public Orvane::MusicListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")

public:
    // In screens: fileName, diagnosis, format ("FLAC · 44,1 kHz · Stereo"), duration, status (an
    // AudioFileCheckStatus), statusTitle.
    enum Role { FileName = Qt::UserRole, Diagnosis, Format, Duration, Status, StatusTitle };

    // The reference shows the live list, and iterators into it don't survive add or clear.
    const std::vector<AudioFileCheckResult> &results() const { return m_results; }
    void add(const AudioFileCheckResult &result);
    void clear();
    // Goes through the whole list at each call. This overload would hide the base's count without
    // the using declaration that follows.
    int count(AudioFileCheckStatus status) const;
    using MusicListModel::count;

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

private:
    std::vector<AudioFileCheckResult> m_results;
};

// One check of many files, on all cores. Each window has its own.
class AudioFileCheckStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Orvane::AudioFileCheckModel *results READ results CONSTANT)
    Q_PROPERTY(bool isChecking READ isChecking BINDABLE bindableIsChecking)
    Q_PROPERTY(int completedCount READ completedCount BINDABLE bindableCompletedCount)
    Q_PROPERTY(int totalCount READ totalCount BINDABLE bindableTotalCount)
    // The folder that is searched, or the file that is waited for.
    Q_PROPERTY(QString currentFileName READ currentFileName BINDABLE bindableCurrentFileName)
    Q_PROPERTY(QString statusMessage READ statusMessage BINDABLE bindableStatusMessage)
    // "Geprüft: 3 · OK: 2 · …"
    Q_PROPERTY(QString summary READ summary NOTIFY summaryChanged)
    Q_PROPERTY(QString fileFilter READ fileFilter CONSTANT)

public:
    explicit AudioFileCheckStore(QObject *parent = nullptr);
    ~AudioFileCheckStore() override;

    // Both begin anew, whatever is under way.
    Q_INVOKABLE void checkFiles(const QList<QUrl> &files);
    Q_INVOKABLE void checkFolder(const QUrl &folder);
    // Asks for the end and returns at once; isChecking stays true until the job has wound up.
    Q_INVOKABLE void cancel();
    // Does nothing during a check, so a running batch has to be cancelled and finish first.
    Q_INVOKABLE void clear();

    AudioFileCheckModel *results() { return &m_results; }
    bool isChecking() const { return m_isChecking; }
    QBindable<bool> bindableIsChecking() { return &m_isChecking; }
    int completedCount() const { return m_completedCount; }
    QBindable<int> bindableCompletedCount() { return &m_completedCount; }
    int totalCount() const { return m_totalCount; }
    QBindable<int> bindableTotalCount() { return &m_totalCount; }
    QString currentFileName() const { return m_currentFileName; }
    QBindable<QString> bindableCurrentFileName() { return &m_currentFileName; }
    QString statusMessage() const { return m_statusMessage; }
    QBindable<QString> bindableStatusMessage() { return &m_statusMessage; }
    QString summary() const;
    static QString fileFilter();

signals:
    void summaryChanged();

private:
    void begin(const QString &name, const QString &message);
    // Without files, those in the folder.
    QCoro::Task<void> run(QStringList files, QString folder, std::stop_token stop);
    // Expects the paths sorted and free of duplicates, as run hands them over, and adds the
    // results in that order.
    QCoro::Task<void> check(QStringList files, std::stop_token stop);

    AudioFileCheckModel m_results;
    // Declared before the bindable properties, so it is built before them and destroyed after
    // them. Keep this place.
    const BindingRoom m_bindingRoom { this };
    // These properties have no change signal; bindings follow them through the bindable accessors
    // above.
    Q_OBJECT_BINDABLE_PROPERTY(AudioFileCheckStore, bool, m_isChecking)
    Q_OBJECT_BINDABLE_PROPERTY(AudioFileCheckStore, int, m_completedCount)
    Q_OBJECT_BINDABLE_PROPERTY(AudioFileCheckStore, int, m_totalCount)
    Q_OBJECT_BINDABLE_PROPERTY(AudioFileCheckStore, QString, m_currentFileName)
    Q_OBJECT_BINDABLE_PROPERTY(AudioFileCheckStore, QString, m_statusMessage)
    SerialQueue m_queue;
    // A pool of its own lets the checks run at low priority without taking threads from the global
    // pool. Members are destroyed in reverse order, so m_job goes first, and then the pool's
    // destructor waits for checks that still run.
    QThreadPool m_threads;
    Job m_job;
};

} // namespace Orvane
