#pragma once

#include "labelartwork.h"

#include "base/error.h"

#include <QCoreApplication>

namespace Orvane {

class LabelExportError : public ErrorType<LabelExportError>
{
    Q_DECLARE_TR_FUNCTIONS(LabelExportError)

public:
    using ErrorType::ErrorType;

    static LabelExportError renderingFailed();
};

// Writes a file for each label of the set and one with all of them into the folder, and replaces none that is
// there. To be run on a worker. Throws a LabelExportError or a FileError; what was written before it stays.
void exportSetPNG(const QString &folder, const LabelCombinedSet &set, double dotsPerInch);
void exportSetPDF(const QString &folder, const LabelCombinedSet &set);

} // namespace Orvane
