/*
 * Runs the QML tests of the panels with the program's look installed in their engine.
 */
#include "ui/look.h"

#include <QtQuickTest>

using namespace Orvane;

class Setup : public QObject
{
    Q_OBJECT

public slots:
    void qmlEngineAvailable(QQmlEngine *engine) { installLook(*engine); }
};

QUICK_TEST_MAIN_WITH_SETUP(panels, Setup)

#include "tst_panels.moc"
