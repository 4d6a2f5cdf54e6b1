#pragma once

#include "simulatedrecorder.h"
#include "simulatedusb.h"

#include <QObject>
#include <QtQmlIntegration>

namespace Orvane {

// The demo's recorder, and what a user would do to it by hand.
class DemoRecorder : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The demo makes it.")
    Q_PROPERTY(QStringList discs READ discs CONSTANT)

public:
    // Plugged in, with the first disc.
    DemoRecorder();

    SimulatedUsb &usb() { return m_usb; }

    // The discs that lie beside it.
    QStringList discs() const;
    Q_INVOKABLE void insertDisc(int index);
    Q_INVOKABLE void ejectDisc();
    Q_INVOKABLE void plugIn();
    Q_INVOKABLE void pullPlug();
    Q_INVOKABLE void plugInSecondRecorder();
    Q_INVOKABLE void pullSecondRecorder();
    // As on a computer without the rule for USB devices.
    Q_INVOKABLE void setAccessible(bool isAccessible);
    // A real one takes a moment for each answer, and so does this one unless somebody is in a hurry.
    void setHurried(bool isHurried);
    // The same for the music.
    void setUploadHurried(bool isHurried) { m_recorder.setUploadSpeed(isHurried ? 10'000 : 10); }

private:
    SimulatedRecorder m_recorder;
    SimulatedRecorder m_second { 0x04DD, 0x7202 };
    SimulatedUsb m_usb;
};

} // namespace Orvane
