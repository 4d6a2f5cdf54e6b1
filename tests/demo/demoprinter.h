#pragma once

#include "simulatedprinter.h"
#include "simulatedusb.h"

#include <QObject>
#include <QtQmlIntegration>

namespace Orvane {

// The demo's label printer, which shows what it prints, and what a user would do to it by hand.
class DemoPrinter : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The demo makes it.")

public:
    // Plugged in, with 62 mm tape.
    explicit DemoPrinter(SimulatedUsb &usb);

    SimulatedPrinter &printer() { return m_printer; }

    Q_INVOKABLE void plugIn() { m_usb.plugIn(m_printer); }
    Q_INVOKABLE void pullPlug() { m_printer.unplug(); }
    // A length of 0 is continuous tape.
    Q_INVOKABLE void insertRoll(int widthMM, int lengthMM);
    Q_INVOKABLE void setCoverOpen(bool isOpen) { m_printer.setCoverOpen(isOpen); }
    // The last page that came out, empty before the first.
    Q_INVOKABLE QString lastPagePicture() const;

private:
    SimulatedUsb &m_usb;
    SimulatedPrinter m_printer;
};

} // namespace Orvane
