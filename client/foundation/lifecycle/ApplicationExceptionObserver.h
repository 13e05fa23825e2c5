#pragma once

#include <exception>
#include <functional>

// Takes exceptions that no caller can catch: those that would leave one of our threads, and those of file
// writes that run long after they were requested. The player sees them in a dialog. Can be used on any
// thread.
namespace Tallow::ApplicationExceptionObserver {

// Passes the exception to the handler. If there is none, the exception is only logged.
void Report(std::exception_ptr exception = std::current_exception());

// The handler is called on the thread that calls Report.
void SetHandler(std::function<void(std::exception_ptr)> handler);

}  // namespace Tallow::ApplicationExceptionObserver
