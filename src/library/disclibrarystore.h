#pragma once

#include "discdraft.h"
#include "disclistmodel.h"

#include "base/bindingroom.h"
#include "base/job.h"
#include "base/serialqueue.h"

#include <QProperty>
#include <QUrl>

#include <functional>

namespace Orvane {

class MiniDiscRepository;
class OrvaneDatabase;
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
    Q_PROPERTY(bool hasUnsavedChanges READ hasUnsavedChanges BINDABLE bindableHasUnsavedChanges)
    Q_PROPERTY(bool isSaving READ isSaving BINDABLE bindableIsSaving)
    Q_PROPERTY(bool isReadingArtwork READ isReadingArtwork NOTIFY isReadingArtworkChanged)
    Q_PROPERTY(QString removalQuestion READ removalQuestion NOTIFY pendingDeletionChanged)
    Q_PROPERTY(QString errorMessage READ errorMessage WRITE setErrorMessage BINDABLE bindableErrorMessage)

public:
    DiscLibraryStore();
    ~DiscLibraryStore() override;

    // Until then the collection is empty and nothing can be saved. Only the first one counts; it outlives the
    // store.
    void configure(const OrvaneDatabase &database);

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
    // Does nothing while the draft is being saved.
    Q_INVOKABLE void cancelEditing();
    // Whether what the user changed in the editor would be lost; the editor says so.
    bool hasUnsavedChanges() const { return m_hasUnsavedChanges; }
    void setHasUnsavedChanges(bool hasChanges) { m_hasUnsavedChanges = hasChanges; }
    QBindable<bool> bindableHasUnsavedChanges() { return &m_hasUnsavedChanges; }
    // Reads the picture that the user chose; artworkRead hands it to the editor. One that can't be shown gives
    // an error message instead, and the draft keeps the cover it has.
    Q_INVOKABLE void readArtwork(const QUrl &file);
    bool isReadingArtwork() const { return m_artwork.has_value(); }

    // The changes, up to replaceFromNetMD, are written one after the other, beside the main thread. Each gives
    // the record as it is now stored, or none with an error message.

    // The editor stays open until its draft is stored. A cover that is still being read is saved with it. Of a
    // disc that is there already, only what the user changed is written.
    QCoro::Task<std::optional<MiniDisc>> save(DiscDraft draft);
    // Whether the draft in the editor is being saved.
    bool isSaving() const { return m_isSaving; }
    QBindable<bool> bindableIsSaving() { return &m_isSaving; }

    // Empty while none is to be removed.
    QString removalQuestion() const;
    // For another screen to make them.
    Q_INVOKABLE void requestLabelsForSelectedDisc();
    Q_INVOKABLE void askForRemovalOfSelectedDisc();
    Q_INVOKABLE void cancelDeletion();
    Q_INVOKABLE void confirmDeletion();

    // The record as it is now; none once it is removed.
    std::optional<MiniDisc> findDisc(const QString &id);
    // Discs with the same title and tracks as the one in the recorder, among all of the collection.
    std::vector<MiniDisc> matchingDiscs(const NetMDDiscInfo &disc);
    // Updates the one record that matches, or makes a new one when none does or several do.
    QCoro::Task<std::optional<MiniDisc>> enterNetMDDisc(NetMDDiscInfo disc);
    QCoro::Task<std::optional<MiniDisc>> importNetMDDiscAsNew(NetMDDiscInfo disc);
    // None without an error message when there is no such record.
    QCoro::Task<std::optional<MiniDisc>> updateFromNetMD(NetMDDiscInfo disc, QString recordID);
    // The same for a disc that was erased and recorded anew. When its music isn't what it was, the record keeps
    // only what it says of the disc itself.
    QCoro::Task<std::optional<MiniDisc>> replaceFromNetMD(NetMDDiscInfo disc, QString recordID);
    // What became of a disc from a recorder: "MD-0007 wurde angelegt."
    static QString entryMessage(const MiniDisc &record);

    QString errorMessage() const { return m_errorMessage; }
    void setErrorMessage(const QString &text) { m_errorMessage = text; }
    QBindable<QString> bindableErrorMessage() { return &m_errorMessage; }

signals:
    void labelsRequested(const Orvane::MiniDisc &disc);
    void searchTextChanged();
    void selectedDiscIDChanged();
    void selectedDiscChanged();
    void presentedDraftChanged();
    void pendingDeletionChanged();
    void artworkRead(const QByteArray &data);
    void isReadingArtworkChanged();

private:
    // The record that is there afterwards, if any.
    using Change = std::function<std::optional<MiniDisc>(MiniDiscRepository &repository)>;

    // The value, if there is one; a failure becomes the error message.
    template <class Value>
    std::optional<Value> take(const Outcome<Value> &outcome);
    // What the main thread reads itself, within a moment: none as well until there is a database.
    template <class Reading>
    auto read(Reading reading);
    // The draft is the one that the change saves, if any.
    QCoro::Task<std::optional<MiniDisc>> write(Change change, QString draftID = {});
    QCoro::Task<void> takeArtwork(std::stop_token stop);
    bool isPresented(const QString &draftID) const;
    void present(std::optional<DiscDraft> draft);
    void setPendingDeletion(std::optional<MiniDisc> disc);

    const OrvaneDatabase *m_database = nullptr;
    // Only reads.
    std::unique_ptr<MiniDiscRepository> m_repository;
    DiscListModel m_discs;
    QString m_searchText;
    QString m_selectedDiscID;
    std::optional<MiniDisc> m_selectedDisc;
    std::optional<DiscDraft> m_presentedDraft;
    std::optional<MiniDisc> m_pendingDeletion;
    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY(DiscLibraryStore, bool, m_hasUnsavedChanges)
    Q_OBJECT_BINDABLE_PROPERTY(DiscLibraryStore, bool, m_isSaving)
    Q_OBJECT_BINDABLE_PROPERTY(DiscLibraryStore, QString, m_errorMessage)

    // The cover being read, until the editor has it.
    std::optional<QFuture<Outcome<QByteArray>>> m_artwork;
    // Covers may lie on a drive that sleeps, for which no change has to wait.
    SerialQueue m_reader;
    SerialQueue m_writer;
    Job m_job;
};

} // namespace Orvane
