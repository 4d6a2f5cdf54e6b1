#pragma once

#include "netmdstore.h"
#include "netmdtrackmodel.h"

#include "library/disclibrarystore.h"
#include "library/labelsetworkflowdraft.h"

namespace Orvane {

// What the recorder's screen says, and what it asks before it changes a disc.
class MiniDiscScreen : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(Orvane::NetMDStore *store READ store CONSTANT)

    Q_PROPERTY(QString discTitle READ discTitle NOTIFY changed)
    // "12 Tracks · 2 Gruppen · LP2"
    Q_PROPERTY(QString summary READ summary NOTIFY changed)
    // Empty when the recorder doesn't tell.
    Q_PROPERTY(QString capacityText READ capacityText NOTIFY changed)
    Q_PROPERTY(double usedCapacity READ usedCapacity NOTIFY changed)
    Q_PROPERTY(bool hasGroups READ hasGroups NOTIFY changed)
    Q_PROPERTY(int trackCount READ trackCount NOTIFY changed)
    Q_PROPERTY(Orvane::NetMDTrackModel *tracks READ tracks CONSTANT)

    // What stands in place of the disc while there is none.
    Q_PROPERTY(QString placeholderTitle READ placeholderTitle NOTIFY changed)
    Q_PROPERTY(QString placeholderText READ placeholderText NOTIFY changed)
    // What gives the user access to the recorder, while it is missing.
    Q_PROPERTY(QString permissionCommand READ permissionCommand NOTIFY changed)

    // One line on how things stand with the disc, and its kind as a StatusLine takes it.
    Q_PROPERTY(QString statusText READ statusText NOTIFY changed)
    Q_PROPERTY(QString statusKind READ statusKind NOTIFY changed)

    // What is being asked; empty while nothing is.
    Q_PROPERTY(QString erasureQuestion READ erasureQuestion NOTIFY changed)
    Q_PROPERTY(QString deletionQuestion READ deletionQuestion NOTIFY changed)

    // Somebody makes labels.
    Q_PROPERTY(bool offersLabelSet READ offersLabelSet CONSTANT)

public:
    MiniDiscScreen(NetMDStore &store, DiscLibraryStore &library);

    NetMDStore *store() { return m_store; }

    QString discTitle() const;
    QString summary() const;
    QString capacityText() const;
    double usedCapacity() const;
    bool hasGroups() const;
    int trackCount() const { return m_tracks.rowCount(); }
    NetMDTrackModel *tracks() { return &m_tracks; }

    QString placeholderTitle() const;
    QString placeholderText() const;
    QString permissionCommand() const;
    Q_INVOKABLE void copyPermissionCommand() const;
    QString statusText() const;
    QString statusKind() const;

    // False when the disc can't be changed now. A track that is still being moved can go on from the place
    // where it will be: so no key press is lost while the disc is written.
    Q_INVOKABLE bool moveTrack(int from, int to);

    // Both questions name what will be lost. They end by themselves when the disc changes.
    QString erasureQuestion() const { return m_erasureQuestion; }
    Q_INVOKABLE void askForErasure();
    QString deletionQuestion() const { return m_deletionQuestion; }
    Q_INVOKABLE void askForDeletion(int track);
    Q_INVOKABLE void confirmDeletion();
    Q_INVOKABLE void dismissQuestions();

    // The title as it stands on the disc: of a track, or for 0 of the disc itself.
    Q_INVOKABLE QString titleToEdit(int track) const;
    Q_INVOKABLE void rename(int track, const QString &title);
    // The group that a track is in, empty for none, and where it begins and ends; else the track itself.
    Q_INVOKABLE QString groupName(int track) const;
    Q_INVOKABLE int firstInGroup(int track) const;
    Q_INVOKABLE int lastInGroup(int track) const;

    // Numbers of the records in the collection that may be this disc.
    Q_INVOKABLE QStringList matchingRecords();
    // As a new record, unless one has come to match meanwhile.
    Q_INVOKABLE void enterInCollection();
    Q_INVOKABLE void makeNewRecord();
    Q_INVOKABLE void updateRecord(const QString &mdNumber);

    bool offersLabelSet() const;
    Q_INVOKABLE void requestLabelSet();

signals:
    void changed();
    // The tracks aren't what they were, or where. A recording that only adds some doesn't count.
    void discReplaced();
    void labelSetRequested(const Orvane::LabelSetWorkflowDraft &draft);

private:
    LabelSetWorkflowDraft makeLabelSetDraft(const NetMDDiscInfo &disc) const;
    void update();
    bool hasShownTracks(const std::optional<NetMDDiscInfo> &disc) const;
    void continueMove();
    std::vector<MiniDisc> recordsOfDisc();
    void showRecord(QCoro::Task<std::optional<MiniDisc>> entry);

    NetMDStore *m_store;
    DiscLibraryStore *m_library;
    NetMDTrackModel m_tracks;
    QString m_erasureQuestion;
    QString m_deletionQuestion;
    int m_trackToDelete = 0;
    // Where a track is being moved, and where it is to be in the end; both 0 while none is.
    int m_nextPlace = 0;
    int m_lastPlace = 0;
    // The record that this disc was entered in: it goes on belonging to the disc when that is renamed.
    QString m_recordID;
    QString m_collectionMessage;
    std::vector<QPropertyNotifier> m_notifiers;
    std::optional<NetMDDiscInfo> m_shownDisc;
    // As NetMDStore counts them.
    int m_discChanges = 0;
    // Ties label drafts to the disc in the recorder: another one for each disc and after each change.
    QString m_discLabelWorkflowReference;
};

} // namespace Orvane
