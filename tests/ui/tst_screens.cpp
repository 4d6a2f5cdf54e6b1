/*
 * Runs Qt Quick tests whose QML engine gets the look before they load.
 */
#include "ui/look.h"

#include <QtQuickTest>

class Setup : public QObject
{
    Q_OBJECT

public slots:
    void qmlEngineAvailable(QQmlEngine *engine) { Orvane::installLook(*engine); }
};

QUICK_TEST_MAIN_WITH_SETUP(screens, Setup)

#include "tst_screens.moc"
