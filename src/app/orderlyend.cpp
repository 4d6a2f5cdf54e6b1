#include "orderlyend.h"

#include <QCoreApplication>
#include <QSocketNotifier>

#include <array>
#include <csignal>
#include <sys/socket.h>
#include <unistd.h>

namespace Orvane {

namespace {

// Whatever still hangs after this many seconds, such as a stuck USB transfer,
// does not keep the program alive.
constexpr unsigned longestEnd = 10;

// SIGHUP comes from a terminal that is closed.
constexpr std::array endingSignals { SIGTERM, SIGINT, SIGHUP };

int signalPipe[2] = { -1, -1 };

void passOnSignal(int)
{
    // Almost nothing is allowed in here, so the event loop does the rest.
    const char one = 1;
    [[maybe_unused]] const ssize_t written = ::write(signalPipe[0], &one, 1);
}

void giveUp(int) { ::_exit(EXIT_FAILURE); }

} // namespace

OrderlyEnd::OrderlyEnd()
{
    if (::socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0, signalPipe) == 0) {
        auto *notifier = new QSocketNotifier(signalPipe[1], QSocketNotifier::Read, this);
        connect(notifier, &QSocketNotifier::activated, this, [notifier] {
            notifier->setEnabled(false);
            QCoreApplication::exit();
        });
        for (const int signal : endingSignals)
            std::signal(signal, passOnSignal);
    }
    connect(qApp, &QCoreApplication::aboutToQuit, this, &OrderlyEnd::run);
}

OrderlyEnd::~OrderlyEnd()
{
    for (const int signal : endingSignals)
        std::signal(signal, SIG_DFL);
    for (int &end : signalPipe) {
        if (end >= 0)
            ::close(end);
        end = -1;
    }
}

void OrderlyEnd::addStep(std::function<void()> step) { m_steps.push_back(std::move(step)); }

void OrderlyEnd::run()
{
    std::signal(SIGALRM, giveUp);
    ::alarm(longestEnd);
    // Taken out first: a step's own event loop may bring the next signal to quit.
    for (const auto &step : std::exchange(m_steps, {}))
        step();
}

} // namespace Orvane
