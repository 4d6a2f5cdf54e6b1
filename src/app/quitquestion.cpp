#include "quitquestion.h"

#include <QCoreApplication>
#include <QStringList>

namespace Orvane {

bool QuitQuestion::mayQuit()
{
    if (m_isAnswered)
        return true;
    m_isAsked = true;
    m_bindings.bind(m_text, [this] { return question(); });
    return text().isEmpty();
}

QString QuitQuestion::question()
{
    // Once nothing would be ruined any more it is over, and what begins later doesn't bring it back.
    if (!m_isAsked)
        return {};
    QStringList sentences;
    for (const auto &reason : m_reasons)
        sentences << reason();
    sentences.removeAll(QString());
    m_isAsked = !sentences.isEmpty();
    return sentences.join(u'\n');
}

void QuitQuestion::dismiss() { m_text = QString(); }

void QuitQuestion::quitAnyway()
{
    m_isAnswered = true;
    dismiss();
    QCoreApplication::exit();
}

} // namespace Orvane
