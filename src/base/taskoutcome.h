#pragma once

#include "outcome.h"

#include <QCoroTask>

namespace Orvane {

// What becomes of a coroutine, as attempt() tells it of a function:
//   const auto page = co_await outcomeOf(m_service.search(request, 0, 50, stop));
template <class Value>
QCoro::Task<Outcome<std::conditional_t<std::is_void_v<Value>, std::monostate, Value>>> outcomeOf(
    QCoro::Task<Value> task)
{
    Outcome<std::conditional_t<std::is_void_v<Value>, std::monostate, Value>> outcome;
    try {
        if constexpr (std::is_void_v<Value>) {
            co_await task;
            outcome.value.emplace();
        } else {
            outcome.value.emplace(co_await task);
        }
    } catch (const Cancelled &) {
    } catch (const Error &error) {
        outcome.error.reset(error.clone());
    } catch (const std::exception &error) {
        outcome.error = std::make_shared<Error>(describe(error));
    }
    co_return outcome;
}

} // namespace Orvane
