/*
 * Backs the About page with the donation address and the licence texts kept in the program's
 * resources.
 */
#include "aboutprogram.h"

#include "base/desktop.h"
#include "base/publisher.h"

#include <QFile>
#include <QStringDecoder>

namespace Orvane {

QString AboutProgram::donationAddress() { return Publisher::donationAddress; }

void AboutProgram::copyDonationAddress() { Desktop::copyText(donationAddress()); }

QString AboutProgram::licenseText(const QString &fileName)
{
    QFile file(QStringLiteral(":/qt/qml/Orvane/About/licenses/") + fileName);
    if (file.open(QFile::ReadOnly)) {
        QStringDecoder decode(QStringDecoder::Utf8);
        const QString text = decode(file.readAll());
        // Invalid UTF-8 is known only after decoding; it ends in the same sentence as a file that
        // won't open.
        if (!decode.hasError())
            return text;
    }
    return tr("Lizenztext konnte nicht geladen werden.");
}

} // namespace Orvane
