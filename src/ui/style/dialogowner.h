#pragma once

#include <QObject>
#include <QtQml/qqmlregistration.h>

namespace Orvane {

// Qt gives its own dialogs to the window when it shows them, and leaves them there with their threads and open
// files when the page that asked for them is gone.
class DialogOwner : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON

public:
    // For a dialog that was closed: it goes with its page again, or at once when there is none any more.
    Q_INVOKABLE static void giveBack(QObject *dialog);
};

} // namespace Orvane
