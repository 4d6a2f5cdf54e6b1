#pragma once

#include <QObject>

#include <functional>
#include <vector>

namespace Orvane {

// The program's end, the same whichever way it comes: window, menu,
// SIGTERM, SIGINT or the end of the session.
class OrderlyEnd : public QObject
{
    Q_OBJECT

public:
    OrderlyEnd();
    ~OrderlyEnd() override;

    // Steps run once, in the order in which they were added.
    // What takes time in them must have a limit of its own.
    void addStep(std::function<void()> step);

private:
    void run();

    std::vector<std::function<void()>> m_steps;
};

} // namespace Orvane
