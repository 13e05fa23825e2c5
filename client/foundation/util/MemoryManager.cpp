#include "client/foundation/util/MemoryManager.h"

#include <utility>

#include "client/foundation/util/LowMemoryWarnings.h"
#include "engine/core/Time.h"

namespace Larkhill {

using Bluefinch::Utils::MemoryUtils::LowMemory;

namespace {

constexpr double MEMORY_WARNING_COOLDOWN_PERIOD_SECONDS = 2;
constexpr double MEMORY_WARNING_EXPIRATION_THRESHOLD_SECONDS = 30;

}  // namespace

void MemoryManager::PostConstruct() { Subscribe<&MemoryManager::LowMemoryCallback>(LowMemory, this); }

void MemoryManager::OnAppReset() {
    Unsubscribe<&MemoryManager::LowMemoryCallback>(LowMemory, this);
    _lowMemoryWarningEvent.Clear();
}

void MemoryManager::LowMemoryCallback() { _lowMemoryWarningEvent("OS low memory warning"); }

void MemoryManager::DidReceiveMemoryWarning(const std::string& message) {
    const double last = std::exchange(_lastReceivedLowMemoryWarningTime, Engine::Time::Now());
    if (last == 0 || Engine::Time::Now() - last >= MEMORY_WARNING_COOLDOWN_PERIOD_SECONDS)
        _lowMemoryWarningEvent(message);
}

bool MemoryManager::IsDeviceLowOnMemory() const {
    return _lastReceivedLowMemoryWarningTime > 0 && Engine::Time::Now() - _lastReceivedLowMemoryWarningTime <
                                                        MEMORY_WARNING_EXPIRATION_THRESHOLD_SECONDS;
}

}  // namespace Larkhill
