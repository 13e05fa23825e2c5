#include "client/foundation/lifecycle/ApplicationExceptionObserver.h"

#include <mutex>

#include "client/foundation/log/TallowLog.h"

namespace Tallow {

namespace {

struct ExceptionHandlerSlot {
    std::mutex mutex;
    std::function<void(std::exception_ptr)> handler;
};

ExceptionHandlerSlot& TheExceptionHandler() {
    static auto& slot = *new ExceptionHandlerSlot;  // never destroyed: threads report while the program ends
    return slot;
}

}  // namespace

void ApplicationExceptionObserver::Report(std::exception_ptr exception) {
    ExceptionHandlerSlot& slot = TheExceptionHandler();
    std::unique_lock lock(slot.mutex);
    const auto handler = slot.handler;
    lock.unlock();
    if (handler)
        handler(std::move(exception));
    else
        TallowLog::Exception(LogCategory::System, exception);
}

void ApplicationExceptionObserver::SetHandler(std::function<void(std::exception_ptr)> handler) {
    ExceptionHandlerSlot& slot = TheExceptionHandler();
    const std::lock_guard lock(slot.mutex);
    slot.handler = std::move(handler);
}

}  // namespace Tallow
