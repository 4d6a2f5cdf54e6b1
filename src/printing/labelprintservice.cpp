/*
 * Turns an ordered label set into printer pages and sends them. makeLabelPrintJobs lays out, draws
 * and rasterizes each label that has elements, joins the rasters into one strip on continuous
 * tape, and wraps each page in a job. printLabelSet calls the transport only when all jobs are
 * made. One PrintLog runs through these steps, and its session ID goes into the jobs.
 */
#include "labelprintservice.h"

#include "labelprinterror.h"
#include "labelraster.h"

#include <algorithm>
#include <cmath>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// "68.0": as short as it can be read back, but always with a fraction.
QString millimetres(double value)
{
    const QString text = QString::number(value, 'g', QLocale::FloatingPointShortest);
    return text.contains(u'.') || text.contains(u'e') ? text : text + u".0"_s;
}

LabelRaster rasterOf(const MiniDiscLabelSetOutput &output, const LabelPrintOrder &order, const PrintLog &log)
{
    const LabelDimensions &size = output.profile.dimensions;
    log.labelStudio(
        u"Druckvorbereitung · Label %1 × %2 mm · Schnittmarken %3 · Medium %4 · 1 Exemplar(e)"_s.arg(
            millimetres(size.widthMM), millimetres(size.heightMM),
            order.set.printCropMarks ? u"EIN"_s : u"AUS"_s, order.media.name));
    // The layout comes before the drawing, so a label that doesn't fit costs no image. On
    // continuous tape a label counts as part of a strip and gets no minimum length here; strip
    // sees to that for the whole.
    const LabelPrintLayout layout
        = labelPrintLayout(output.profile, order.media, order.printer, order.media.isContinuous);
    // The set passed on holds this one output only. rasterize scales the image if its size differs
    // from the layout's dots.
    const QImage label
        = combinedSetImage({ { output }, order.set.metadata, order.set.printCropMarks }, order.printer.dpi);
    if (label.isNull())
        throw LabelPrintError::renderingFailed();
    const LabelRaster raster = rasterize(label, layout);
    log.labelStudio(u"300-dpi-Raster erzeugt · %1 × %2 px · Ausrichtung %3"_s.arg(printHeadDots)
                        .arg(raster.lineCount)
                        .arg(layout.isRotated ? u"90° gedreht"_s : u"Normal"_s));
    log.printer(
        u"Rasterorientierung · Zeilen unverändert · Byte-Reihenfolge je Zeile umgekehrt · Bit-Reihenfolge je Byte umgekehrt · %1 Zeilen · %2 Bytes/Zeile"_s
            .arg(raster.lineCount)
            .arg(printHeadDots / 8),
        BetaLoggingLevel::ReproduceProblem);
    return raster;
}

// One strip, cut at its end.
LabelRaster strip(const std::vector<LabelRaster> &labels, const LabelPrintOrder &order, const PrintLog &log)
{
    const double gapMM = usedComponentGapMM(order.set.componentGapMM);
    LabelRaster strip;
    for (const LabelRaster &label : labels) {
        // Nothing has been added before the first label, so gaps lie only between labels.
        if (strip.lineCount > 0)
            strip.appendBlankLines(dotsFor(gapMM, order.printer));
        strip.append(label);
    }
    // A strip of 240 lines gets 60 blank ones to reach the 300 that 25.4 mm make. For a longer one
    // the difference is negative and max turns it into 0.
    strip.appendBlankLines(
        std::max(dotsFor(order.printer.minimumPrintableLengthMM, order.printer) - strip.lineCount, 0));
    log.labelStudio(
        u"Label-Set als zusammenhängender Rasterjob · %1 Komponente(n) · Abstand %2 mm · %3 Zeilen · Full Cut nur am Ende"_s
            .arg(labels.size())
            .arg(millimetres(gapMM))
            .arg(strip.lineCount));
    return strip;
}

} // namespace

std::vector<BrotherQL560RasterJob> makeLabelPrintJobs(const LabelPrintOrder &order, const PrintLog &log)
{
    std::vector<LabelRaster> pages;
    for (const MiniDiscLabelSetOutput &output : order.set.outputs) {
        if (!output.elements.empty())
            pages.push_back(rasterOf(output, order, log));
    }
    if (pages.empty())
        throw LabelPrintError::emptySet();
    log.labelStudio(u"Label-Set-Druck · %1 Komponente(n)"_s.arg(pages.size()));
    // strip has read all the pages before its result replaces them, so the loop below makes a
    // single job.
    if (order.media.isContinuous)
        pages = { strip(pages, order, log) };

    std::vector<BrotherQL560RasterJob> jobs;
    for (const LabelRaster &page : pages) {
        // On continuous tape the length becomes 0, as the job expects. The copies are not set and
        // stay at the default of 1.
        jobs.push_back({ .diagnosticSessionID = log.sessionID(),
            .mediaWidthMM = quint8(std::llround(order.media.widthMM)),
            .mediaLengthMM = quint8(std::llround(order.media.lengthMM.value_or(0))),
            .isContinuous = order.media.isContinuous,
            .rasterWidthDots = printHeadDots,
            .rasterLineCount = quint32(page.lineCount),
            .rasterData = page.data });
    }
    return jobs;
}

void printLabelSet(
    BrotherQL560USBTransport &transport, const LabelPrintOrder &order, const std::stop_token &stop)
{
    const PrintLog log(HardwareDiagnosticSession::makeID(u"PRINT-SET"_s));
    try {
        transport.print(makeLabelPrintJobs(order, log), order.destination, stop);
    } catch (const Error &error) {
        log.hardwareError(u"Label-Set-Druck fehlgeschlagen: "_s + error.description());
        // Passed on unchanged, since the store looks at the error's type and status to see whether
        // the printer is gone.
        throw;
    }
    log.labelStudio(u"Label-Set-Druck erfolgreich beendet"_s);
}

} // namespace Orvane
