#pragma once

#include "updateservice.h"

#include "base/bindingroom.h"
#include "base/bindings.h"
#include "base/job.h"
#include "base/serialqueue.h"

#include <QDir>
#include <QObject>
#include <QObjectBindableProperty>
#include <QPointer>
#include <QtQmlIntegration>

namespace Orvane {

struct ManualUpdateResult
{
    enum class Outcome { UpdateAvailable, UpToDate, Failed };

    Outcome outcome;
    ReleaseManifest manifest {};
    QString failure {};
};

// Whether there is a newer release, and its download. One for the whole program.
class UpdateStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(QString installedVersion READ installedVersionText CONSTANT)
    // What the server offered last in this run.
    Q_PROPERTY(QString remoteVersion READ remoteVersion BINDABLE bindableRemoteVersion)
    // By hand; the check at launch goes unseen.
    Q_PROPERTY(bool isChecking READ isChecking BINDABLE bindableIsChecking)
    Q_PROPERTY(bool canCheck READ canCheck BINDABLE bindableCanCheck)
    // Asks whether to download what the check at launch found; empty when there is nothing to ask.
    Q_PROPERTY(QString automaticQuestion READ automaticQuestion BINDABLE bindableAutomaticQuestion)
    // How a download went whose asker is gone or was the check at launch.
    Q_PROPERTY(QString notice READ notice BINDABLE bindableNotice)
    // Who is to ask for a folder, since the one for downloads is missing or can't be written to; the store
    // itself for the check at launch, null when there is nothing to ask.
    Q_PROPERTY(QObject *folderAsker READ folderAsker BINDABLE bindableFolderAsker)

    Q_PROPERTY(QUrl homeFolder READ homeFolder CONSTANT)

public:
    explicit UpdateStore(UpdateService service = UpdateService(UpdateService::configuredManifestURL()));
    UpdateStore(UpdateService service, QString installedVersion, qint64 installedBuild);

    bool isNewer(const ReleaseManifest &manifest) const;
    QString question(const ReleaseManifest &manifest) const;
    static QString successText() { return tr("Update wurde heruntergeladen und verifiziert."); }

    // Does something only once in a run, and says nothing unless there is a newer release.
    Q_INVOKABLE void checkAutomatically();
    Q_INVOKABLE void downloadAutomaticUpdate();
    Q_INVOKABLE void dismissAutomaticUpdate();
    Q_INVOKABLE void clearNotice();

    // Each answers its asker, unless that is gone by then. The text is empty after a successful download.
    // An asker that goes away while it is to ask for a folder has to cancel that.
    void checkManually(QObject *asker, std::function<void(const ManualUpdateResult &)> answer);
    void download(
        const ReleaseManifest &manifest, QObject *asker, std::function<void(const QString &failure)> answer);

    // The answer to folderAsker; an empty address cancels the download.
    Q_INVOKABLE void chooseFolder(const QUrl &folder);

    static QUrl homeFolder() { return QUrl::fromLocalFile(QDir::homePath()); }
    QString installedVersionText() const;
    QString remoteVersion() const { return m_remoteVersion; }
    QBindable<QString> bindableRemoteVersion() { return &m_remoteVersion; }
    bool isChecking() const { return m_isChecking; }
    QBindable<bool> bindableIsChecking() { return &m_isChecking; }
    bool canCheck() const { return m_canCheck; }
    QBindable<bool> bindableCanCheck() { return &m_canCheck; }
    QString automaticQuestion() const { return m_automaticQuestion; }
    QBindable<QString> bindableAutomaticQuestion() { return &m_automaticQuestion; }
    QString notice() const { return m_notice; }
    QBindable<QString> bindableNotice() { return &m_notice; }
    QObject *folderAsker() const { return m_folderAsker; }
    QBindable<QObject *> bindableFolderAsker() { return &m_folderAsker; }

private:
    // The file that is wanted, and who is told when it is there.
    struct Download
    {
        ReleaseManifest manifest;
        QPointer<QObject> asker;
        std::function<void(const QString &)> answer;
    };

    using Answer = Outcome<ReleaseManifest>;

    QCoro::Task<void> runAutomaticCheck(std::stop_token stop);
    QCoro::Task<void> runManualCheck(QPointer<QObject> asker,
        std::function<void(const ManualUpdateResult &)> answer, std::stop_token stop);
    QCoro::Task<Answer> loadManifest(SerialQueue *queue, std::stop_token stop);
    void startDownload(const QString &folder);
    QCoro::Task<void> runDownload(QString folder, std::stop_token stop);
    void finishDownload(const QString &failure);
    void showNotice(const QString &failure);

    const UpdateService m_service;
    const QString m_installedVersion;
    const qint64 m_installedBuild;
    bool m_performedAutomaticCheck = false;
    ReleaseManifest m_automaticManifest;
    Download m_download;
    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY(UpdateStore, QString, m_remoteVersion)
    Q_OBJECT_BINDABLE_PROPERTY(UpdateStore, bool, m_isChecking)
    Q_OBJECT_BINDABLE_PROPERTY(UpdateStore, bool, m_isDownloading)
    Q_OBJECT_BINDABLE_PROPERTY(UpdateStore, bool, m_canCheck)
    Q_OBJECT_BINDABLE_PROPERTY(UpdateStore, QString, m_automaticQuestion)
    Q_OBJECT_BINDABLE_PROPERTY(UpdateStore, QString, m_notice)
    Q_OBJECT_BINDABLE_PROPERTY(UpdateStore, QObject *, m_folderAsker)
    Bindings m_bindings;

    // One each: a server that doesn't answer the check at launch must not keep the user waiting.
    SerialQueue m_automaticQueue;
    SerialQueue m_manualQueue;
    SerialQueue m_downloadQueue;
    Job m_automaticJob;
    Job m_manualJob;
    Job m_downloadJob;
};

} // namespace Orvane
