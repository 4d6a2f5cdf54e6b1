/*
 * Runs the editor's Qt Quick tests on a real store whose MusicBrainz answers come from a test
 * server with one release. When the QML engine is ready, Setup builds server, service and store
 * and hands itself to QML as "fixture". The tests then call open() for a fresh album and work on
 * the store. Commits are answered with an empty string and kept nowhere.
 */
#include "metadataeditor/metadataeditorstore.h"
#include "musicbrainz/musicbrainzservice.h"
#include "musicbrainzserver.h"
#include "ui/look.h"

#include <QQmlContext>
#include <QQmlEngine>
#include <QtQuickTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

// Gives the tests "fixture": an album in the editor, whose comments hold what no text field can show.
class Setup : public QObject
{
    Q_OBJECT
    Q_PROPERTY(Orvane::MetadataEditorStore *store READ store CONSTANT)

public:
    MetadataEditorStore *store() { return m_store.get(); }

    Q_INVOKABLE void open()
    {
        // An earlier test may have left the question open. Answering false keeps the edited album,
        // and discarding its edits next lets open() replace it without asking again.
        if (m_store->asksToDiscard())
            m_store->answerDiscard(false);
        m_store->discardChanges();
        MetadataEditorDocument document;
        document.albumFields.album = u"Hafenkonzert der Leuchtturmwärter"_s;
        document.albumFields.comment = u"10 km\u2028zu\u00a0Fuß\r\n"_s;
        for (const QString &title : { u"Eins"_s, u"Zwei"_s, u"Drei"_s }) {
            MetadataEditorTrack track;
            track.id = track.libraryTrackID = title;
            track.sourcePath = u"/"_s + title + u".flac"_s;
            track.title = title;
            track.comment = document.albumFields.comment + title;
            document.tracks.push_back(track);
        }
        m_store->open(document);
    }

    // open() does not reset this, so a status set by one test outlasts its album.
    Q_INVOKABLE void setServerFailure(const QString &status) { m_server->failure = status.toLatin1(); }

public slots:
    void qmlEngineAvailable(QQmlEngine *engine)
    {
        installLook(*engine);
        m_server = std::make_unique<MusicBrainzServer>(std::vector<ServedRelease> { { .id = u"a"_s,
            .title = u"Hafenkonzert der Leuchtturmwärter"_s,
            .artist = u"Band"_s,
            .media = { { .tracks = std::vector<ServedTrack>(12, { u"Lied"_s }) } } } });
        const QUrl address(m_server->address({}));
        m_service = std::make_unique<MusicBrainzService>(address, address);
        m_store = std::make_unique<MetadataEditorStore>(
            *m_service, [](MetadataEditorCommit, std::optional<AudioCDInfo>) -> QCoro::Task<QString> {
                co_return QString();
            });
        engine->rootContext()->setContextProperty(u"fixture"_s, this);
    }

    void cleanupTestCase()
    {
        // The store was built on a reference to the service, so it has to go first.
        m_store.reset();
        m_service.reset();
    }

private:
    std::unique_ptr<MusicBrainzServer> m_server;
    std::unique_ptr<MusicBrainzService> m_service;
    std::unique_ptr<MetadataEditorStore> m_store;
};

QUICK_TEST_MAIN_WITH_SETUP(editorscreens, Setup)

#include "tst_editorscreens.moc"
