#pragma once

#include "base/program.h"

#include <QObject>
#include <QtQmlIntegration>

namespace Orvane {

// What the program says of itself.
class AboutProgram : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    // "1.0.0 (1)"
    Q_PROPERTY(QString versionText READ versionText CONSTANT)
    Q_PROPERTY(QString versionLine READ versionLine CONSTANT)
    Q_PROPERTY(QString donationAddress READ donationAddress CONSTANT)

public:
    static QString versionText() { return Program::versionText(); }
    static QString versionLine()
    {
        return tr("Version %1 · Build %2").arg(Program::version(), Program::buildNumber());
    }
    static QString donationAddress();
    Q_INVOKABLE static void copyDonationAddress();

    // One of the texts that the build took into the program, or a sentence that says that it is missing.
    Q_INVOKABLE static QString licenseText(const QString &fileName);
};

} // namespace Orvane
