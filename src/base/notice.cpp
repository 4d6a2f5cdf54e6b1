#include "notice.h"

namespace Orvane {

Notice &Notice::shared()
{
    static Notice notice;
    return notice;
}

void Notice::tell(const QString &text)
{
    // The one before may still be unread.
    m_text = m_text.isEmpty() || m_text == text ? text : m_text + QStringLiteral("\n\n") + text;
    emit changed();
}

void Notice::dismiss()
{
    m_text.clear();
    emit changed();
}

} // namespace Orvane
