#include "client/sdkbridge/setup/KestrelLifeCycle.h"

#include "client/sdkbridge/log/KestrelBridge_Log.h"
#include "client/sdkbridge/setup/KestrelBridge_SetUp.h"

namespace Tallow {

namespace {

void LogLifeCycle(const std::string& line) {
    KestrelBridge_Log::LOGVS("[Engine] KestrelBridge_LifeCycleHelper", line);
}

}  // namespace

void KestrelLifeCycle::Launch(const JsonNode& configuration) {
    using namespace KestrelBridge_ModuleLoader;
    LoadBase();
    KestrelBridge_ApplicationConfiguration::LoadConfig(configuration.ToString());
    LoadTracking2();
    LoadSocialConnector();
    LoadKeystone2();
    LoadMessaging();
    LoadFriends2();
    LoadLagoon();
    KestrelBridge_ApplicationLifeCycle::NotifyApplicationLaunch();
}

void KestrelLifeCycle::OnApplicationFocus(bool isFocused) {
    LogLifeCycle(isFocused ? "OnApplicationFocus(): True" : "OnApplicationFocus(): False");
    OnPause(!isFocused);
}

void KestrelLifeCycle::OnApplicationPause(bool isPaused) {
    LogLifeCycle(isPaused ? "OnApplicationPause(): True" : "OnApplicationPause(): False");
    OnPause(isPaused);
}

void KestrelLifeCycle::OnPause(bool isPaused) {
    if (std::exchange(m_paused, isPaused) == isPaused) return;
    if (!isPaused) {
        LogLifeCycle("OnPause(): Resuming...");
        return KestrelBridge_ApplicationLifeCycle::NotifyApplicationResume();
    }
    LogLifeCycle("OnPause(): Suspend scheduled on thread");
    _suspendThread = std::jthread([] {
        LogLifeCycle("OnPause(): Suspending...");
        KestrelBridge_ApplicationLifeCycle::NotifyApplicationSuspend();
    });
}

void KestrelLifeCycle::OnApplicationQuit() {
    _suspendThread = {};
    LogLifeCycle("OnApplicationQuit()");
    KestrelBridge_ApplicationLifeCycle::NotifyApplicationQuit();
}

}  // namespace Tallow
