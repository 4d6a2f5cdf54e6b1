#include "quitquestion.h"

#include <QCoreApplication>
#include <QStringList>

namespace Orvane {

bool QuitQuestion::mayQuit()
{
    if (m_isAnswered)
        return true;
    QStringList reasons;
    for (const auto &reason : m_reasons)
        reasons << reason();
    reasons.removeAll(QString());
    m_text = reasons.join(u'\n');
    return reasons.isEmpty();
}

void QuitQuestion::quitAnyway()
{
    m_isAnswered = true;
    QCoreApplication::exit();
}

} // namespace Orvane
