/*
 * Runs Qt Quick tests against a real store with a database of its own. Setup configures the store
 * when the QML engine is there and puts itself into the root context. The tests call refill for a
 * known start, work on the store, and read the outcome back as plain text through the selected
 * functions.
 */
#include "library/disclibrarystore.h"
#include "library/minidiscrepository.h"
#include "ui/look.h"

#include "base/newid.h"

#include <QQmlContext>
#include <QQmlEngine>
#include <QtQuickTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

// Gives the tests "fixture": a collection of three discs.
class Setup : public QObject
{
    Q_OBJECT
    Q_PROPERTY(Orvane::DiscLibraryStore *store READ store CONSTANT)

public:
    DiscLibraryStore *store() { return &m_store; }

    // Open edits and questions are dropped first. The discs go through the repository, behind the
    // store's back, so reload has to come last. nextMDNumber is asked after the previous disc has
    // been created.
    Q_INVOKABLE void refill()
    {
        m_store.cancelEditing();
        m_store.cancelDeletion();
        m_store.setErrorMessage({});
        m_store.setSearchText({});
        for (const auto &disc : m_repository.fetch())
            m_repository.remove(disc->id);
        for (const QString &title : { u"Eins"_s, u"Zwei"_s, u"Drei"_s }) {
            DiscDraft draft;
            draft.mdNumber = m_repository.nextMDNumber();
            draft.discTitle = title;
            for (int number = 1; number <= 3; ++number) {
                TrackDraft track;
                track.id = newID();
                track.trackNumber = number;
                track.title = title + QString::number(number);
                draft.tracks.push_back(track);
            }
            m_repository.create(draft);
        }
        m_store.reload();
    }

    Q_INVOKABLE QString selectedTitle() const
    {
        return m_store.selectedDisc() ? m_store.selectedDisc()->discTitle : QString();
    }
    // Needs a selected disc, unlike selectedTitle, which gives an empty text without one.
    Q_INVOKABLE QString selectedNotes() const { return m_store.selectedDisc()->notes; }
    // "1 Eins1 60, …"
    Q_INVOKABLE QString selectedTracks()
    {
        QStringList texts;
        for (const MDTrack &track : m_store.tracks(m_store.selectedDiscID()))
            texts << u"%1 %2 %3"_s.arg(track.trackNumber).arg(track.title).arg(track.durationSeconds);
        return texts.join(u", "_s);
    }

public slots:
    // Quick Test calls this slot by its name, before it loads the test files.
    void qmlEngineAvailable(QQmlEngine *engine)
    {
        installLook(*engine);
        m_store.configure(*m_database);
        engine->rootContext()->setContextProperty(u"fixture"_s, this);
    }

private:
    // Declared first, because the repository is built from it and members are destroyed in reverse
    // order.
    std::unique_ptr<OrvaneDatabase> m_database = OrvaneDatabase::makeContainer(true);
    MiniDiscRepository m_repository { *m_database };
    DiscLibraryStore m_store;
};

QUICK_TEST_MAIN_WITH_SETUP(collectionscreens, Setup)

#include "tst_collectionscreens.moc"
