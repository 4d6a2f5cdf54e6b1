#include "quitquestion.h"

#include <QCoreApplication>
#include <QStringList>

namespace Orvane {

bool QuitQuestion::mayQuit()
{
    if (m_isAnswered)
        return true;
    // Bound, so that the question goes when nothing runs any more.
    m_text.setBinding([this] {
        QStringList reasons;
        for (const auto &reason : m_reasons)
            reasons << reason();
        reasons.removeAll(QString());
        return reasons.join(u'\n');
    });
    return text().isEmpty();
}

void QuitQuestion::quitAnyway()
{
    m_isAnswered = true;
    QCoreApplication::exit();
}

} // namespace Orvane
