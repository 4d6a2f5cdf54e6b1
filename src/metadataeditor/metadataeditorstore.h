#pragma once

#include "editortrackmodel.h"
#include "localaudiometadatawriter.h"
#include "releaselookup.h"

#include "base/bindingroom.h"
#include "base/serialqueue.h"

#include <QHash>
#include <QObjectBindableProperty>
#include <QUrl>

namespace Orvane {

// An album in the tag editor: its values as the user changes them, beside those of a release, until they are
// saved.
class MetadataEditorStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")

    Q_PROPERTY(Orvane::ReleaseLookup *lookup READ lookup CONSTANT)
    Q_PROPERTY(Orvane::EditorTrackModel *tracks READ tracks CONSTANT)

    Q_PROPERTY(bool hasDocument READ hasDocument NOTIFY changed)
    // Whose covers can be chosen and removed.
    Q_PROPERTY(bool isLibraryAlbum READ isLibraryAlbum NOTIFY changed)
    Q_PROPERTY(QString title READ title NOTIFY changed)
    Q_PROPERTY(QString sourceKind READ sourceKind NOTIFY changed)
    Q_PROPERTY(QString sourceDescription READ sourceDescription NOTIFY changed)

    // Both can be changed value by value: store.albumFields.year = text
    Q_PROPERTY(
        Orvane::MetadataEditorAlbumFields albumFields READ albumFields WRITE setAlbumFields NOTIFY changed)
    Q_PROPERTY(
        Orvane::MetadataEditorTrack selectedTrack READ selectedTrack WRITE setSelectedTrack NOTIFY changed)
    // -1 without a track.
    Q_PROPERTY(int selectedIndex READ selectedIndex WRITE setSelectedIndex NOTIFY changed)
    Q_PROPERTY(QByteArray cover READ cover NOTIFY changed)
    Q_PROPERTY(bool hasCover READ hasCover NOTIFY changed)

    // What the chosen release says in their places.
    Q_PROPERTY(Orvane::MetadataEditorAlbumFields releaseFields READ releaseFields NOTIFY changed)
    Q_PROPERTY(bool hasReleaseTrack READ hasReleaseTrack NOTIFY changed)
    Q_PROPERTY(Orvane::MetadataEditorTrack releaseTrack READ releaseTrack NOTIFY changed)

    Q_PROPERTY(bool isChanged READ isChanged BINDABLE bindableIsChanged)
    Q_PROPERTY(bool isSaving READ isSaving NOTIFY changed)
    // All that is shown was saved since the album was opened.
    Q_PROPERTY(bool isSaved READ isSaved NOTIFY changed)
    Q_PROPERTY(bool canSave READ canSave NOTIFY changed)
    Q_PROPERTY(QString statusMessage READ statusMessage NOTIFY changed)
    Q_PROPERTY(QString errorMessage READ errorMessage WRITE setErrorMessage NOTIFY changed)
    // Edits would be lost by what the user wants.
    Q_PROPERTY(bool asksToDiscard READ asksToDiscard NOTIFY changed)

public:
    // Takes over what was saved, and returns what the user has to know of that, if anything. What it throws
    // is shown as the reason why the save failed.
    using CommitHandler
        = std::function<QCoro::Task<QString>(MetadataEditorCommit commit, std::optional<AudioCDInfo> disc)>;

    MetadataEditorStore(MusicBrainzService &service, CommitHandler commitHandler);
    ~MetadataEditorStore() override;

    // While edits would be lost, the user is asked first. Those of the same CD simply go on.
    void open(const MetadataEditorDocument &document);

    ReleaseLookup *lookup() { return &m_lookup; }
    EditorTrackModel *tracks() { return &m_trackModel; }
    bool hasDocument() const { return m_document.has_value(); }
    bool isLibraryAlbum() const
    {
        return m_document && m_document->sourceKind == MetadataEditorSourceKind::MusicLibrary;
    }
    QString title() const;
    QString sourceKind() const { return m_document ? displayName(m_document->sourceKind) : QString(); }
    QString sourceDescription() const { return m_document ? m_document->sourceDescription : QString(); }

    MetadataEditorAlbumFields albumFields() const;
    // The numbers of the disc and its set are those of all tracks as well.
    void setAlbumFields(MetadataEditorAlbumFields fields);
    MetadataEditorTrack selectedTrack() const;
    void setSelectedTrack(MetadataEditorTrack track);
    int selectedIndex() const { return m_selectedIndex; }
    void setSelectedIndex(int index);

    enum class Field { Album, AlbumArtist, Year, DiscTotal, Compilation, Title, Artist };
    Q_ENUM(Field)

    MetadataEditorAlbumFields releaseFields() const;
    bool hasReleaseTrack() const { return selectedMusicBrainzTrack() != nullptr; }
    MetadataEditorTrack releaseTrack() const;
    Q_INVOKABLE void applyFromMusicBrainz(Orvane::MetadataEditorStore::Field field);
    Q_INVOKABLE void applySelectedTrackFromMusicBrainz();
    Q_INVOKABLE void applyAllFromMusicBrainz();

    QByteArray cover() const;
    bool hasCover() const { return m_document && m_document->coverArtwork; }
    Q_INVOKABLE void applyCoverFromMusicBrainz();
    Q_INVOKABLE void selectLocalCover(const QUrl &file);
    Q_INVOKABLE void removeCover();

    bool isChanged() const { return m_isChanged; }
    QBindable<bool> bindableIsChanged() { return &m_isChanged; }
    bool isSaved() const { return m_wasSaved && !m_isChanged; }
    bool isSaving() const { return m_isSaving; }
    bool canSave() const { return m_document && !m_document->tracks.empty() && !m_isSaving; }
    Q_INVOKABLE void save();
    Q_INVOKABLE void discardChanges();
    // Ends the editing; asks first while edits would be lost, and waits for a save.
    Q_INVOKABLE void close();

    bool asksToDiscard() const { return m_asksToDiscard; }
    // The user's answer.
    Q_INVOKABLE void answerDiscard(bool discards);

    QString statusMessage() const { return m_statusMessage; }
    QString errorMessage() const { return m_errorMessage; }
    void setErrorMessage(const QString &text);

signals:
    void changed();
    // Another album is edited from now on.
    void opened();
    // Nothing is left to save, and every file could be written.
    void saved();
    void closed();

private:
    // What the user took over from a release. By track; the whole album's stand under an empty name.
    using AppliedTags = QHash<QString, QSet<QString>>;

    void show(const MetadataEditorDocument &document);
    void noteEdit();
    void forgetApplied(const QString &trackID, const QStringList &tags);
    void setStatus(const QString &text);
    const MusicBrainzTrackMetadata *selectedMusicBrainzTrack() const;
    void replaceCover(const std::optional<FLACCoverArtwork> &cover);
    QCoro::Task<void> readCover(QString path, std::stop_token stop);

    MetadataEditorCommit makeCommit() const;
    QCoro::Task<void> saveDocument(std::stop_token stop);
    QCoro::Task<void> writeFiles(MetadataEditorCommit commit, AppliedTags applied, std::stop_token stop);
    qint64 readOnlyTrackCount() const;
    QString savedText() const;

    CommitHandler m_commitHandler;
    ReleaseLookup m_lookup;
    EditorTrackModel m_trackModel;

    // As it is now, and as it was opened or saved.
    std::optional<MetadataEditorDocument> m_document;
    MetadataEditorDocument m_original;
    int m_selectedIndex = -1;
    // Even where they looked the same: what is shown may be a guess from the files' names, and single files
    // may differ.
    AppliedTags m_appliedTags;
    bool m_replacesCover = false;
    struct WrittenFile
    {
        LocalAudioMetadataWriter::Values values;
        bool hasOtherCover = false;
    };
    // By track, what a save wrote that failed later.
    QHash<QString, WrittenFile> m_written;

    bool m_isSaving = false;
    bool m_wasSaved = false;
    QString m_statusMessage;
    QString m_errorMessage;
    bool m_asksToDiscard = false;
    // Waits for the user's answer or for the save.
    std::optional<MetadataEditorDocument> m_next;
    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY(MetadataEditorStore, bool, m_isChanged)

    SerialQueue m_queue;
    Job m_coverReading;
    Job m_saving;
};

} // namespace Orvane
