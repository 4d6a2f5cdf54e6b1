#include "application.h"

#include "opticaldisc/scsi.h"
#include "usb/usb.h"

int main(int argc, char **argv)
{
    // KDE's theme for Qt 6 is seldom installed; through the portal its file dialogs come all the same.
    if (qgetenv("XDG_CURRENT_DESKTOP").contains("KDE") && !qEnvironmentVariableIsSet("QT_QPA_PLATFORMTHEME"))
        qputenv("QT_QPA_PLATFORMTHEME", "xdgdesktopportal");
    const std::unique_ptr<Orvane::Usb> usb = Orvane::makeSystemUsb();
    const std::unique_ptr<Orvane::Scsi> scsi = Orvane::makeSystemScsi();
    int exitCode = EXIT_FAILURE;
    Orvane::Application application(argc, argv, { *usb, *scsi });
    // By then all that is Orvane's has ended; Qt would still wait for a name server that may never answer.
    QObject::connect(qApp, &QObject::destroyed, [&exitCode] { std::_Exit(exitCode); });
    return exitCode = application.run();
}
