#pragma once

#include <QCoroTask>

#include <exception>

namespace Orvane {

template <class Result>
QCoro::Task<void> settle(QCoro::Task<Result> task, std::exception_ptr &failure)
{
    try {
        co_await task;
    } catch (...) {
        failure = std::current_exception();
    }
}

// Waits for the task and throws what it threw; QCoro::waitFor never returns from one that throws.
template <class Result>
void finish(QCoro::Task<Result> task)
{
    std::exception_ptr failure;
    QCoro::waitFor(settle(std::move(task), failure));
    if (failure)
        std::rethrow_exception(failure);
}

} // namespace Orvane
