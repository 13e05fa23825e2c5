#include "client/diagnostics/logging/EngineLogObserver.h"

#include "client/foundation/log/TallowLog.h"

namespace Tallow {

namespace {

Larkhill::StackTrace StackOfCurrentException() {
    try {
        throw;
    } catch (const Larkhill::Exception& exception) {
        return exception.Trace();
    } catch (...) {
        return Larkhill::StackTrace::Current();
    }
}

}  // namespace

EngineLogObserver::EngineLogObserver()
    : _listening(Engine::Log::Listen(
          [this](Engine::Log::Level level, const std::string& message) { OnEngineLog(level, message); })) {}

void EngineLogObserver::OnEngineLog(Engine::Log::Level level, const std::string& message) const {
    using Engine::Log::Level;
    // The engine logs an exception while it handles it, so the current exception is the one that was logged.
    if (level == Level::Exception && std::current_exception())
        OnLogReceived(DescribeException(std::current_exception()), StackOfCurrentException(), level);
    else
        OnLogReceived(message,
                      level == Level::Info ? Larkhill::StackTrace() : Larkhill::StackTrace::Current(), level);
}

}  // namespace Tallow
