/*
 * Runs the Qt Quick tests for the label screens and gives them a real template store in a
 * temporary folder. One Setup serves the whole run, so stored templates outlast a single QML test
 * file.
 */
#include "labels/minidisctemplatestore.h"
#include "ui/look.h"

#include <QQmlContext>
#include <QQmlEngine>
#include <QTemporaryDir>
#include <QtQuickTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

// Gives the tests "fixture".
class Setup : public QObject
{
    Q_OBJECT
    Q_PROPERTY(Orvane::MiniDiscTemplateStore *store READ store CONSTANT)

public:
    MiniDiscTemplateStore *store() { return &m_store; }

    // "Eins 40, Zwei 37": the width of each template's first label.
    Q_INVOKABLE QString saved() const
    {
        QStringList texts;
        for (const UserMiniDiscTemplate &entry : m_store.templates())
            texts << u"%1 %2"_s.arg(entry.name).arg(entry.labelProfiles.front().dimensions.widthMM);
        return texts.join(u", "_s);
    }

    Q_INVOKABLE void deleteRemovedItems()
    {
        // deleteLater() waits for the event loop; this delivers the pending deletions at once.
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }

public slots:
    void qmlEngineAvailable(QQmlEngine *engine)
    {
        installLook(*engine);
        engine->rootContext()->setContextProperty(u"fixture"_s, this);
    }

private:
    // Must stay before m_store, which takes its path and is destroyed first.
    QTemporaryDir m_folder;
    MiniDiscTemplateStore m_store { m_folder.path() };
};

QUICK_TEST_MAIN_WITH_SETUP(labelscreens, Setup)

#include "tst_labelscreens.moc"
