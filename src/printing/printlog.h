/*
 * Passes log lines and hardware errors on to the shared diagnostics recorder under one session ID,
 * which is set at construction and has no setter, so one object serves one session.
 */
#pragma once

#include "logging/betadiagnosticsrecorder.h"

namespace Orvane {

// The diagnostics' lines of one search or print, each marked with its session.
class PrintLog
{
public:
    explicit PrintLog(QString sessionID)
        : m_sessionID(std::move(sessionID))
    {
    }

    const QString &sessionID() const { return m_sessionID; }

    void usb(const QString &text, BetaLoggingLevel level = BetaLoggingLevel::Normal) const
    {
        write(BetaLogCategory::USB, text, level);
    }
    void printer(const QString &text, BetaLoggingLevel level = BetaLoggingLevel::Normal) const
    {
        write(BetaLogCategory::Printer, text, level);
    }
    void labelStudio(const QString &text) const
    {
        write(BetaLogCategory::LabelStudio, text, BetaLoggingLevel::Normal);
    }
    // The session ID goes along as an argument of its own here, not as a prefix in the text.
    void hardwareError(
        const QString &operation, std::optional<int> code = {}, const QString &nativeName = {}) const
    {
        BetaDiagnosticsRecorder::shared().recordHardwareError(m_sessionID, operation, code, nativeName);
    }

private:
    // Puts the ID in brackets before the text: session "A1" and text "offen" give "[A1] offen".
    void write(BetaLogCategory category, const QString &text, BetaLoggingLevel level) const
    {
        BetaDiagnosticsRecorder::shared().log(
            u'[' + m_sessionID + QStringLiteral("] ") + text, category, level);
    }

    QString m_sessionID;
};

} // namespace Orvane
