#pragma once

#include <exception>
#include <functional>

// Where an exception goes that has no caller left to go to: one that would leave a thread of ours, or tells
// of a write that was made long after it was asked for. It ends in a dialog. For any thread.
namespace Tallow::ApplicationExceptionObserver {

// While there is no handler, it is only logged.
void Report(std::exception_ptr exception = std::current_exception());

// It is called on the thread that reports.
void SetHandler(std::function<void(std::exception_ptr)> handler);

}  // namespace Tallow::ApplicationExceptionObserver
