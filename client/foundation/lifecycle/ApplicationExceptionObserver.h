#pragma once

#include <exception>
#include <functional>

// Shows the player exceptions that no caller can catch, in a dialog. Such an exception would leave one of our
// threads, or comes from a file that is written long after the call that requested it. Call Report with it,
// on any thread.
namespace Tallow::ApplicationExceptionObserver {

// Passes the exception to the handler. If there is none, the exception is only logged.
void Report(std::exception_ptr exception = std::current_exception());

// The handler is called on the thread that calls Report.
void SetHandler(std::function<void(std::exception_ptr)> handler);

}  // namespace Tallow::ApplicationExceptionObserver
