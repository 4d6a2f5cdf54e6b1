#pragma once

#include "base/formats.h"

#include <QCoreApplication>
#include <QStandardPaths>
#include <QStringList>
#include <QUrl>
#include <QUuid>

namespace Orvane {

// A finished report: a ZIP file with the session's logs and what they were recorded on.
class BetaReport
{
    Q_GADGET
    Q_DECLARE_TR_FUNCTIONS(BetaReport)
    Q_PROPERTY(bool exists READ exists CONSTANT)
    Q_PROPERTY(QString size READ size CONSTANT)
    Q_PROPERTY(QString betaID MEMBER betaID CONSTANT)
    Q_PROPERTY(QString appVersion MEMBER appVersion CONSTANT)
    Q_PROPERTY(QString deviceSummary READ deviceSummary CONSTANT)
    Q_PROPERTY(QString period MEMBER period CONSTANT)
    Q_PROPERTY(QUrl suggestedFile READ suggestedFile CONSTANT)

public:
    QUuid id;
    QUrl url;
    qint64 byteCount = 0;
    QString betaID;
    QString appVersion;
    QStringList devices;
    // The first MiniDisc recorder, not the label printer; both empty when there was none.
    QString recorderModel;
    QString firstDeviceVIDPID;
    QString period;

    // A store that has no report holds an empty one.
    bool exists() const { return !id.isNull(); }
    QString size() const { return byteCountText(byteCount); }
    QString deviceSummary() const
    {
        return devices.isEmpty() ? tr("Keine") : devices.join(QStringLiteral(", "));
    }

    // Where a copy may go that outlives the program's run.
    QUrl suggestedFile() const
    {
        return QUrl::fromLocalFile(
            QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation) + u'/' + url.fileName());
    }

    bool operator==(const BetaReport &) const = default;
};

} // namespace Orvane
