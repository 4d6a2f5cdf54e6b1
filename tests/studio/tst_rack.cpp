/*
 * Runs the Qt Quick tests under the German locale, with the look installed and a StudioStore over
 * the standard settings reachable from QML as deck, and shuts the store down after the last test.
 */
#include "base/settings.h"
#include "studio/studiostore.h"
#include "ui/look.h"

#include <QQmlContext>
#include <QQmlEngine>
#include <QtQuickTest>

using namespace Orvane;

class Setup : public QObject
{
    Q_OBJECT

public slots:
    void qmlEngineAvailable(QQmlEngine *engine)
    {
        QLocale::setDefault(QLocale(QLocale::German));
        installLook(*engine);
        m_store = std::make_unique<StudioStore>(Settings::standard());
        engine->rootContext()->setContextProperty(QStringLiteral("deck"), m_store.get());
    }
    void cleanupTestCase() { m_store->shutdown(); }

private:
    std::unique_ptr<StudioStore> m_store;
};

QUICK_TEST_MAIN_WITH_SETUP(rack, Setup)

#include "tst_rack.moc"
