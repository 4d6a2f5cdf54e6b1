/*
 * Puts rolls in a simulated label printer and turns its latest page into a PNG data URL, which an
 * image in QML can show without a file on disk.
 */
#include "demoprinter.h"

#include <QBuffer>

namespace Orvane {

using namespace Qt::StringLiterals;

DemoPrinter::DemoPrinter(SimulatedUsb &usb)
    : m_usb(usb)
{
    // About two seconds for each page
    m_printer.setPrintingTime(10);
    plugIn();
}

void DemoPrinter::insertRoll(int widthMM, int lengthMM)
{
    // A quint8 holds 0 to 255, so sizes must stay within that.
    m_printer.insert({ quint8(widthMM), quint8(lengthMM) });
}

QString DemoPrinter::lastPagePicture() const
{
    const std::vector<SimulatedPrinter::Page> pages = m_printer.pages();
    if (pages.empty())
        return {};
    QByteArray file;
    QBuffer buffer(&file);
    buffer.open(QIODevice::WriteOnly);
    pages.back().picture.save(&buffer, "PNG");
    return u"data:image/png;base64,"_s + QString::fromLatin1(file.toBase64());
}

} // namespace Orvane
