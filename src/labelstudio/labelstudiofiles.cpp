#include "labelstudioscreen.h"

#include "labels/labelexport.h"
#include "printing/labelprintercatalog.h"
#include "printing/labelprintstore.h"

#include "base/files.h"

#include <QCoroFuture>
#include <QFileInfo>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

constexpr qint64 largestPicture = 50'000'000;

} // namespace

void LabelStudioScreen::importImage(const QUrl &file)
{
    m_import.start(
        [this, path = file.toLocalFile()](std::stop_token stop) { return importPicture(path, false, stop); });
}

void LabelStudioScreen::importCover(const QUrl &file)
{
    m_import.start(
        [this, path = file.toLocalFile()](std::stop_token stop) { return importPicture(path, true, stop); });
}

QCoro::Task<void> LabelStudioScreen::importPicture(QString path, bool isCover, std::stop_token stop)
{
    const auto read = [path] { return readWhole(path, largestPicture); };
    const auto data = co_await m_queue.attempt(read);
    if (!m_import.isCurrent(stop) || stop.stop_requested())
        co_return;
    if (data.error) {
        m_designer.setStatusMessage((isCover ? tr("Cover konnte nicht importiert werden: %1")
                                             : tr("Bild konnte nicht importiert werden: %1"))
                                        .arg(data.failure()));
    } else if (isCover) {
        m_fields.setCover(*data.value);
    } else {
        m_designer.addImage(*data.value, QFileInfo(path).fileName());
    }
}

void LabelStudioScreen::exportPNGSet(const QUrl &folder)
{
    m_isExporting = true;
    m_export.start([this, path = folder.toLocalFile()](
                       std::stop_token stop) { return exportSet(ExportKind::PNG, path, stop); });
}

void LabelStudioScreen::exportPDFSet(const QUrl &folder)
{
    m_isExporting = true;
    m_export.start([this, path = folder.toLocalFile()](
                       std::stop_token stop) { return exportSet(ExportKind::PDF, path, stop); });
}

QCoro::Task<void> LabelStudioScreen::exportSet(ExportKind kind, QString folder, std::stop_token stop)
{
    const auto write = [set = labels(), kind, folder] {
        if (kind == ExportKind::PNG)
            exportSetPNG(folder, set, LabelPrinterCatalog::brotherQL560().dpi);
        else
            exportSetPDF(folder, set);
    };
    const auto written = co_await m_queue.attempt(write);
    if (!m_export.isCurrent(stop))
        co_return;
    m_isExporting = false;
    const QString name = QFileInfo(folder).fileName();
    m_designer.setStatusMessage(written.error ? written.failure()
            : kind == ExportKind::PNG         ? tr("PNG-Set gespeichert: %1").arg(name)
                                              : tr("PDF-Set gespeichert: %1").arg(name));
}

void LabelStudioScreen::printSet() { m_printing.present(labels()); }

double LabelStudioScreen::componentGapMM() const { return m_printing.componentGapMM(); }

void LabelStudioScreen::setComponentGapMM(double gapMM) { m_printing.setComponentGapMM(gapMM); }

QBindable<double> LabelStudioScreen::bindableComponentGapMM() { return m_printing.bindableComponentGapMM(); }

QString LabelStudioScreen::gapText() const { return m_printing.gapText(); }

QBindable<QString> LabelStudioScreen::bindableGapText() { return m_printing.bindableGapText(); }

} // namespace Orvane
