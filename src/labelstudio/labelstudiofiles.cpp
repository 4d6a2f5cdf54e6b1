/*
 * Moves files in and out of the label studio: pictures and covers are read, and label sets are
 * exported or handed to the printing store. Each transfer is a job whose coroutine does the file
 * work through a queue and then returns to the screen to apply the result. After waiting, a
 * coroutine first asks whether its job is still current, because the design may have changed
 * meanwhile. Outcomes are reported through the designer's status message.
 */
#include "labelstudioscreen.h"

#include "labels/labelexport.h"
#include "printing/labelprintercatalog.h"
#include "printing/labelprintstore.h"

#include "base/files.h"

#include <QCoroFuture>
#include <QDir>
#include <QFileInfo>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Passed to readWhole for pictures and covers alike.
constexpr qint64 largestPicture = 50'000'000;

} // namespace

void LabelStudioScreen::importImage(const QUrl &file)
{
    // The label is noted now, because the user may choose another one while the file is read.
    m_imageImport.start([this, path = file.toLocalFile(), label = m_choice.labelProfileID](
                            std::stop_token stop) { return readImage(path, label, stop); });
}

QCoro::Task<void> LabelStudioScreen::readImage(QString path, QString labelProfileID, std::stop_token stop)
{
    // Captures only a copy of the path, so the work in the queue does not touch the screen.
    const auto read = [path] { return readWhole(path, largestPicture); };
    const auto data = co_await m_importQueue.attempt(read);
    // A replaced or cancelled import ends without a message.
    if (!m_imageImport.isCurrent(stop) || stop.stop_requested())
        co_return;
    QString failure = data.failure();
    // addImage() is not told a label, so a picture that arrives after a switch is refused instead
    // of landing on the wrong one.
    if (failure.isEmpty() && labelProfileID != m_choice.labelProfileID)
        failure = tr("Inzwischen wird ein anderes Label bearbeitet.");
    // The value is used only where no failure is reported.
    if (failure.isEmpty())
        m_designer.addImage(*data.value, QFileInfo(path).fileName());
    else
        m_designer.setStatusMessage(tr("Bild konnte nicht importiert werden: %1").arg(failure));
}

void LabelStudioScreen::importCover(const QUrl &file)
{
    m_coverImport.start(
        [this, path = file.toLocalFile()](std::stop_token stop) { return readCover(path, stop); });
}

QCoro::Task<void> LabelStudioScreen::readCover(QString path, std::stop_token stop)
{
    const auto read = [path] { return readWhole(path, largestPicture); };
    const auto data = co_await m_importQueue.attempt(read);
    if (!m_coverImport.isCurrent(stop) || stop.stop_requested())
        co_return;
    // The cover belongs to the whole set, so a change of label in the meantime does not matter.
    if (data.value)
        m_fields.setCover(*data.value);
    else
        m_designer.setStatusMessage(tr("Cover konnte nicht importiert werden: %1").arg(data.failure()));
}

void LabelStudioScreen::forgetImports()
{
    m_imageImport.cancel();
    m_coverImport.cancel();
}

void LabelStudioScreen::exportPNGSet(const QUrl &folder) { startExport(ExportKind::PNG, folder); }

void LabelStudioScreen::exportPDFSet(const QUrl &folder) { startExport(ExportKind::PDF, folder); }

void LabelStudioScreen::startExport(ExportKind kind, const QUrl &folder)
{
    // Stays true until the current export has finished, whether it succeeds or fails.
    m_isExporting = true;
    m_export.start([this, kind, path = folder.toLocalFile()](
                       std::stop_token stop) { return exportSet(kind, path, stop); });
}

QCoro::Task<void> LabelStudioScreen::exportSet(ExportKind kind, QString folder, std::stop_token stop)
{
    // The labels are collected before the wait, so the export shows the design as it was at the
    // start, whatever is edited later.
    const auto write = [set = labels(), kind, folder] {
        if (kind == ExportKind::PNG)
            exportSetPNG(folder, set, LabelPrinterCatalog::brotherQL560().dpi);
        else
            exportSetPDF(folder, set);
    };
    const auto written = co_await m_exportQueue.attempt(write);
    // An export that was replaced leaves m_isExporting alone; the newer one resets it.
    if (!m_export.isCurrent(stop))
        co_return;
    m_isExporting = false;
    // Only the last part of the path is shown: /home/me/Labels gives Labels.
    const QString name = QDir(folder).dirName();
    m_designer.setStatusMessage(written.error ? written.failure()
            : kind == ExportKind::PNG         ? tr("PNG-Set gespeichert: %1").arg(name)
                                              : tr("PDF-Set gespeichert: %1").arg(name));
}

void LabelStudioScreen::printSet() { m_printing.present(labels()); }

double LabelStudioScreen::componentGapMM() const { return m_printing.componentGapMM(); }

void LabelStudioScreen::setComponentGapMM(double gapMM) { m_printing.setComponentGapMM(gapMM); }

QBindable<double> LabelStudioScreen::bindableComponentGapMM() { return m_printing.bindableComponentGapMM(); }

} // namespace Orvane
