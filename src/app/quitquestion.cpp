#include "quitquestion.h"

#include <QCoreApplication>
#include <QStringList>

namespace Orvane {

bool QuitQuestion::mayQuit()
{
    if (m_isAnswered)
        return true;
    dismiss();
    for (const auto &reason : m_reasons) {
        QProperty<QString> &answer = m_answers.emplace_back();
        answer.setBinding([&reason] { return reason(); });
        // The question goes when nothing runs any more.
        m_notifiers.push_back(answer.addNotifier([this] { update(); }));
    }
    update();
    return text().isEmpty();
}

void QuitQuestion::update()
{
    QStringList reasons;
    for (const QProperty<QString> &answer : m_answers)
        reasons << answer.value();
    reasons.removeAll(QString());
    m_text = reasons.join(u'\n');
}

void QuitQuestion::dismiss()
{
    m_notifiers.clear();
    m_answers.clear();
    m_text = QString();
}

void QuitQuestion::quitAnyway()
{
    m_isAnswered = true;
    dismiss();
    QCoreApplication::exit();
}

} // namespace Orvane
