#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/core/Values.h"
#include "sdk/kestrel/NotificationControl.h"

namespace Kestrel {

namespace {

// No server sends push notifications to this device, so it stays unregistered unless a test has given it a
// token.
struct Push {
    std::string token;
    bool isRegistered = false;
    std::string disableStatus;
};

}  // namespace

void Control::AllowPush(const std::string& token) { Use<Push>()->token = token; }

extern "C" {

void KestrelBridge_PushRelay_start(const char*, double, KestrelFlag32, KestrelPushCallback onRegistered,
                                   void* registeredData, KestrelPushCallback onConnectionError,
                                   void* errorData, KestrelPushCallback, void* trackingData,
                                   KestrelPushCallback, void* inAppData) {
    constexpr int32_t kOk = 200;
    const auto push = Use<Push>();
    push->isRegistered = !push->token.empty();
    push->disableStatus.clear();
    Later([=, token = push->token] {
        if (token.empty())
            onConnectionError(kNotAvailable, "There is no push service on this device", errorData);
        else
            onRegistered(kOk, token.c_str(), registeredData);
        for (void* data : {registeredData, errorData, trackingData, inAppData})
            DisposeAfterLastReply(data);
    });
}

void KestrelBridge_PushRelay_startDisabled(const char*, double, int32_t reason, KestrelFlag32,
                                           KestrelPushCallback, void* registeredData, KestrelPushCallback,
                                           void* errorData, KestrelPushCallback, void* trackingData,
                                           KestrelPushCallback, void* inAppData) {
    const auto push = Use<Push>();
    push->isRegistered = false;
    push->disableStatus = reason == 0 ? "opt_out" : reason == 1 ? "game_server" : "register_failure";
    for (void* data : {registeredData, errorData, trackingData, inAppData})
        DisposeRemovedListener(data);
}

KestrelFlag8 KestrelBridge_PushRelay_getRegistrationStatus() { return Use<Push>()->isRegistered; }

char* KestrelBridge_PushRelay_getDisableStatus() { return NewText(Use<Push>()->disableStatus); }
}

}  // namespace Kestrel
