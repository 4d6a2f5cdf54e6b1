#pragma once

#include "base/bindingroom.h"
#include "base/bindings.h"

#include <QObject>
#include <QObjectBindableProperty>
#include <QtQml/qqmlregistration.h>

#include <functional>
#include <vector>

namespace Orvane {

// Asks before the user quits while something runs that this would ruin.
class QuitQuestion : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    // What would be ruined; empty while nothing is asked.
    Q_PROPERTY(QString text READ text BINDABLE bindableText)

public:
    // Each is asked when the user wants to quit, and names in a sentence or two what runs and what would
    // become of it, or returns an empty text. Made of bindable properties, it also takes the question back.
    //   program.quitQuestion()->addReason([this] { return isRecording() ? tr("…") : QString(); });
    void addReason(std::function<QString()> reason) { m_reasons.push_back(std::move(reason)); }

    // True when the program may end at once; otherwise the question is shown.
    Q_INVOKABLE bool mayQuit();
    // The user's answers.
    Q_INVOKABLE void quitAnyway();
    Q_INVOKABLE void dismiss();

    QString text() const { return m_text; }
    QBindable<QString> bindableText() { return &m_text; }

private:
    QString question();

    std::vector<std::function<QString()>> m_reasons;
    bool m_isAsked = false;
    bool m_isAnswered = false;
    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY(QuitQuestion, QString, m_text)
    Bindings m_bindings;
};

} // namespace Orvane
