#pragma once

#include <QCoreApplication>
#include <QString>

#include <optional>
#include <vector>

namespace Orvane {

// A roll of tape or of die-cut labels.
struct PrinterMediaProfile
{
    QString id;
    QString name;
    double widthMM = 0;
    // Absent for continuous tape.
    std::optional<double> lengthMM;
    bool isContinuous = false;
    // Which of the print head's dots lie on its printable area.
    int rasterLeftMarginDots = 0;
    int printableWidthDots = 0;

    bool operator==(const PrinterMediaProfile &) const = default;
};

struct LabelPrinterProfile
{
    QString id;
    QString manufacturer;
    QString model;
    int dpi = 0;
    double maximumMediaWidthMM = 0;
    double maximumPrintableWidthMM = 0;
    // Continuous tape can't be cut shorter.
    double minimumPrintableLengthMM = 0;
    std::vector<PrinterMediaProfile> mediaProfiles;

    bool operator==(const LabelPrinterProfile &) const = default;
};

class LabelPrinterCatalog
{
    Q_DECLARE_TR_FUNCTIONS(LabelPrinterCatalog)

public:
    // With the media's names in the interface's language.
    static LabelPrinterProfile brotherQL560();
};

} // namespace Orvane
