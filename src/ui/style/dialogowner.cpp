#include "dialogowner.h"

#include <QtCore/private/qobject_p.h>

namespace Orvane {

void DialogOwner::giveBack(QObject *dialog)
{
    // Only the page's side of the dialog listens to it.
    for (QObject *listener : QObjectPrivate::get(dialog)->receiverList("accepted()")) {
        if (listener->inherits("QPlatformDialogHelper")) {
            dialog->setParent(listener);
            return;
        }
    }
    dialog->deleteLater();
}

} // namespace Orvane
