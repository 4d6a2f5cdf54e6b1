#pragma once

#include <QObject>

namespace Orvane {

// What any part of the program has to tell the user, on whichever screen he is. The windows show it.
class Notice : public QObject
{
    Q_OBJECT

public:
    static Notice &shared();

    // Empty once the user has read it.
    const QString &text() const { return m_text; }
    void tell(const QString &text);
    void dismiss();

signals:
    void changed();

private:
    QString m_text;
};

} // namespace Orvane
