#pragma once

#include "quitquestion.h"

#include "base/notice.h"
#include "base/settings.h"
#include "diagnostics/betadiagnosticsstore.h"
#include "updates/updatestore.h"

namespace Orvane {

// What every window uses, from the program's start to its end, also when the database can't be opened.
class ProgramStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(Orvane::BetaDiagnosticsStore *diagnostics READ diagnostics CONSTANT)
    Q_PROPERTY(Orvane::UpdateStore *updates READ updates CONSTANT)
    Q_PROPERTY(Orvane::QuitQuestion *quitQuestion READ quitQuestion CONSTANT)
    // What the user is told wherever he is; empty once he has read it.
    Q_PROPERTY(QString notice READ notice NOTIFY noticeChanged)

public:
    explicit ProgramStore(Settings &settings)
        : m_settings(settings)
        , m_diagnostics(settings)
    {
        connect(&Notice::shared(), &Notice::changed, this, &ProgramStore::noticeChanged);
    }
    ~ProgramStore() override { m_settings.save(); }

    BetaDiagnosticsStore *diagnostics() { return &m_diagnostics; }
    UpdateStore *updates() { return &m_updates; }
    QuitQuestion *quitQuestion() { return &m_quitQuestion; }
    QString notice() const { return Notice::shared().text(); }
    Q_INVOKABLE void dismissNotice() { Notice::shared().dismiss(); }

signals:
    void noticeChanged();

private:
    Settings &m_settings;
    // First, so that it is the last to go: until then everything may log.
    BetaDiagnosticsStore m_diagnostics;
    UpdateStore m_updates;
    QuitQuestion m_quitQuestion;
};

} // namespace Orvane
