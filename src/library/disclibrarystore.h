#pragma once

#include "disclistmodel.h"
#include "minidiscrepository.h"

#include "base/job.h"
#include "base/serialqueue.h"

#include <QProperty>
#include <QUrl>

namespace Orvane {

struct NetMDDiscInfo;

// The MiniDisc collection as the screens see it: what is listed, selected, being edited and about to be
// removed. The recorder's and the transfer's screens enter discs through it as well.
class DiscLibraryStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(Orvane::DiscListModel *discs READ discs CONSTANT)
    Q_PROPERTY(QString searchText READ searchText WRITE setSearchText NOTIFY searchTextChanged)
    Q_PROPERTY(
        QString selectedDiscID READ selectedDiscID WRITE setSelectedDiscID NOTIFY selectedDiscIDChanged)
    Q_PROPERTY(bool hasSelectedDisc READ hasSelectedDisc NOTIFY selectedDiscChanged)
    Q_PROPERTY(bool isEditing READ isEditing NOTIFY presentedDraftChanged)
    Q_PROPERTY(QString removalQuestion READ removalQuestion NOTIFY pendingDeletionChanged)
    Q_PROPERTY(QString errorMessage READ errorMessage WRITE setErrorMessage BINDABLE bindableErrorMessage)

public:
    DiscLibraryStore();
    ~DiscLibraryStore() override;

    // Until then the collection is empty and nothing can be saved. Only the first one counts.
    void configure(std::unique_ptr<MiniDiscRepository> repository);

    // The discs that the search finds.
    DiscListModel *discs() { return &m_discs; }
    QString searchText() const { return m_searchText; }
    void setSearchText(const QString &text);
    Q_INVOKABLE void reload();

    // Empty when none is selected.
    QString selectedDiscID() const { return m_selectedDiscID; }
    void setSelectedDiscID(const QString &id);
    // Its signal also tells of a change to the selected disc itself.
    std::optional<MiniDisc> selectedDisc() const { return m_selectedDisc; }
    bool hasSelectedDisc() const { return m_selectedDisc.has_value(); }

    std::vector<MDTrack> tracks(const QString &discID);
    QByteArray artwork(const QString &discID);

    // The draft in the editor. Another id means another editing.
    const std::optional<DiscDraft> &presentedDraft() const { return m_presentedDraft; }
    bool isEditing() const { return m_presentedDraft.has_value(); }
    Q_INVOKABLE void newDisc();
    Q_INVOKABLE void editSelectedDisc();
    Q_INVOKABLE void cancelEditing();
    // False, with an error message, when it can't be saved; the editor then stays open.
    bool save(const DiscDraft &draft);
    // Reads the picture that the user chose; artworkRead hands it to the editor. One that can't be read gives
    // an error message instead, and the draft keeps the cover it has.
    Q_INVOKABLE void readArtwork(const QUrl &file);

    const std::optional<MiniDisc> &pendingDeletion() const { return m_pendingDeletion; }
    // Empty while none is to be removed.
    QString removalQuestion() const;
    Q_INVOKABLE void askForRemovalOfSelectedDisc();
    Q_INVOKABLE void cancelDeletion();
    Q_INVOKABLE void confirmDeletion();

    // Discs with the same title and tracks as the one in the recorder, among all of the collection.
    std::vector<MiniDisc> matchingDiscs(const NetMDDiscInfo &disc);
    // The new record's id, or none with an error message.
    std::optional<QString> importNetMDDiscAsNew(const NetMDDiscInfo &disc);
    // False when there is no such record, or with an error message.
    bool updateFromNetMD(const NetMDDiscInfo &disc, const QString &recordID);

    QString errorMessage() const { return m_errorMessage; }
    void setErrorMessage(const QString &text) { m_errorMessage = text; }
    QBindable<QString> bindableErrorMessage() { return &m_errorMessage; }

signals:
    void searchTextChanged();
    void selectedDiscIDChanged();
    void selectedDiscChanged();
    void presentedDraftChanged();
    void pendingDeletionChanged();
    void artworkRead(const QByteArray &data);

private:
    // Does it and says whether it worked; a failure becomes the error message.
    template <class Work>
    bool attempt(Work work);
    QCoro::Task<void> readArtworkFile(QString path, QString draftID, std::stop_token stop);
    void present(std::optional<DiscDraft> draft);
    DiscDraft draftOf(const MiniDisc &disc);
    // The saved disc's id.
    std::optional<QString> saveRecord(const DiscDraft &draft);
    void setPendingDeletion(std::optional<MiniDisc> disc);

    std::unique_ptr<MiniDiscRepository> m_repository;
    DiscListModel m_discs;
    QString m_searchText;
    QString m_selectedDiscID;
    std::optional<MiniDisc> m_selectedDisc;
    std::optional<DiscDraft> m_presentedDraft;
    std::optional<MiniDisc> m_pendingDeletion;
    Q_OBJECT_BINDABLE_PROPERTY(DiscLibraryStore, QString, m_errorMessage)

    SerialQueue m_queue;
    Job m_job;
};

} // namespace Orvane
