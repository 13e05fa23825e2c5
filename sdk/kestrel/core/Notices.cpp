#include <set>
#include <vector>

#include "sdk/kestrel/Control.h"
#include "sdk/kestrel/core/StandIn.h"
#include "sdk/kestrel/core/Values.h"

struct KestrelNativeNotificationListener {
    KestrelNotificationCallback callback;
    void* data;
    std::set<std::string> names;
};

namespace Kestrel {

namespace {

// The client's listeners for notices. Kestrel_Start does not reset them, because the client's bridge disposes
// of each listener itself.
std::vector<KestrelNativeNotificationListener*>& NoticeListeners() {
    static auto& listeners = *new std::vector<KestrelNativeNotificationListener*>;
    return listeners;
}

}  // namespace

void PostNotice(std::string name, std::string userDataJson) {
    Later([name = std::move(name), userData = std::move(userDataJson)] {
        for (const KestrelNativeNotificationListener* listener : NoticeListeners())
            if (listener->names.contains(name))
                listener->callback(name.c_str(), userData.c_str(), listener->data);
    });
}

void Control::PostNotice(const std::string& name, const std::string& userDataJson) {
    Kestrel::PostNotice(name, userDataJson);
}

extern "C" {

KestrelNativeNotificationListener* KestrelBridge_NotificationListener_NotificationListener(
    KestrelNotificationCallback callback, void* data) {
    const auto lock = Lock();
    return NoticeListeners().emplace_back(new KestrelNativeNotificationListener{callback, data});
}

void KestrelBridge_NotificationListener_Dispose(KestrelNativeNotificationListener* listener) {
    const auto lock = Lock();
    std::erase(NoticeListeners(), listener);
    DisposeRemovedListener(listener->data);
    delete listener;
}

void KestrelBridge_NotificationCenter_registerListener(const char* name,
                                                       KestrelNativeNotificationListener* listener) {
    const auto lock = Lock();
    if (listener) listener->names.insert(Text(name));
}

void KestrelBridge_NotificationCenter_unregisterListener(KestrelNativeNotificationListener* listener) {
    const auto lock = Lock();
    if (listener) listener->names.clear();
}
}

}  // namespace Kestrel
