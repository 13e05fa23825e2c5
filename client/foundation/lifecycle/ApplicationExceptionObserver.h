#pragma once

#include <exception>
#include <functional>

// Shows the player a dialog about exceptions that no caller can catch. Call Report for an exception that
// would end one of our threads, or if a file can't be written and the call that requested the write has
// returned long ago. Report can be called on any thread.
namespace Tallow::ApplicationExceptionObserver {

// Passes the exception to the handler. If no handler is set, the exception is only logged.
void Report(std::exception_ptr exception = std::current_exception());

// The handler is called on the thread that calls Report.
void SetHandler(std::function<void(std::exception_ptr)> handler);

}  // namespace Tallow::ApplicationExceptionObserver
