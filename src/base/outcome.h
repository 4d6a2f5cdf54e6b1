#pragma once

#include "error.h"

#include <memory>
#include <optional>
#include <variant>

namespace Orvane {

// What became of a piece of work: its value, a failure, or neither, because it was cancelled.
//   const auto read = [=] { return readDisc(stop); };
//   const auto disc = co_await m_queue.attempt(read);
//   if (disc.value)
//       show(*disc.value);
//   else if (disc.error)
//       m_errorMessage = disc.error->description();
template <class Value>
struct Outcome
{
    // Holds a std::monostate when the work returns nothing.
    std::optional<Value> value;
    std::shared_ptr<const Error> error;

    bool isCancelled() const { return !value && !error; }

    // Throws the failure or the cancellation.
    const Value &valueOrThrow() const
    {
        if (error)
            error->raise();
        if (!value)
            throw Cancelled();
        return *value;
    }

    // The text for the user; empty unless it failed.
    QString failure() const { return error ? error->description() : QString(); }

    // The failure when it is of this kind: outcome.errorAs<NetMDError>()
    template <class Kind>
    const Kind *errorAs() const
    {
        return dynamic_cast<const Kind *>(error.get());
    }
};

// Does the work here and now.
template <class Work>
auto attempt(Work &&work)
{
    using Result = std::invoke_result_t<Work>;
    using Value = std::conditional_t<std::is_void_v<Result>, std::monostate, Result>;
    Outcome<Value> outcome;
    try {
        if constexpr (std::is_void_v<Result>) {
            work();
            outcome.value.emplace();
        } else {
            outcome.value.emplace(work());
        }
    } catch (const Cancelled &) {
    } catch (const Error &error) {
        outcome.error.reset(error.clone());
    } catch (const std::exception &error) {
        outcome.error = std::make_shared<Error>(describe(error));
    }
    return outcome;
}

} // namespace Orvane
