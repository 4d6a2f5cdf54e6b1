#pragma once

#include <QProperty>
#include <QString>

namespace Orvane {

// A workflow session's claim to a store: while it holds, nobody else may start work there. Bindings see it change.
class WorkflowClaim
{
public:
    // True when the store was free or already this session's.
    bool claim(const QString &sessionID)
    {
        if (refuses(sessionID))
            return false;
        m_owner = sessionID;
        return true;
    }

    void release(const QString &sessionID)
    {
        if (m_owner.value() == sessionID)
            m_owner = QString();
    }

    // An empty id is the user at the screen.
    bool refuses(const QString &sessionID) const
    {
        return !m_owner.value().isEmpty() && m_owner.value() != sessionID;
    }

    // Empty while no session has it.
    QString owner() const { return m_owner; }

private:
    QProperty<QString> m_owner;
};

} // namespace Orvane
