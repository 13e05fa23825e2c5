#pragma once

#include <exception>
#include <functional>

// Shows exceptions that no caller can catch to the player, in a dialog. Call Report for an exception that
// would leave one of our threads, or that comes from a file which is written long after the call that
// requested it. Report can be called on any thread.
namespace Tallow::ApplicationExceptionObserver {

// Passes the exception to the handler. If no handler is set, the exception is only logged.
void Report(std::exception_ptr exception = std::current_exception());

// The handler is called on the thread that calls Report.
void SetHandler(std::function<void(std::exception_ptr)> handler);

}  // namespace Tallow::ApplicationExceptionObserver
