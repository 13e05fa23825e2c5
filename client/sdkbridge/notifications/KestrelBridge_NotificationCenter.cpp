/*
 * Connects C++ listeners to the SDK's notification center. RegisterListener creates the native
 * listener when it is first needed, and UnregisterListener removes it and disposes of it.
 */
#include "client/sdkbridge/notifications/KestrelBridge_NotificationCenter.h"

#include "client/sdkbridge/core/Receive.h"

namespace Tallow {

void KestrelBridge_NotificationListener::EnsureInitialized() {
    // A listener that already has its native part keeps it, so it can be registered for several
    // notifications. A closed one isn't created again.
    if (!IsInvalid() || IsClosed()) return;
    using Notice = Larkhill::Action<const std::string&, const KestrelDictionary&>;
    // Capturing self makes the kept callback an owner of the listener, so the caller may drop its
    // own handle. shared_from_this throws if no shared_ptr owns the listener.
    Notice onNotice = [self = shared_from_this()](const std::string& name,
                                                  const KestrelDictionary& userData) {
        self->_callback(name, userData, self);
    };
    SetHandle(sdk.NotificationListener_NotificationListener(Receive<Notice>, Keep(onNotice)),
              sdk.NotificationListener_Dispose);
}

void KestrelBridge_NotificationCenter::RegisterListener(const std::string& notification,
                                                        const NotificationListenerHandle& listener) {
    if (listener) listener->EnsureInitialized();
    sdk.NotificationCenter_registerListener(notification.c_str(), Hold(listener, "listenerWrapper"));
}

void KestrelBridge_NotificationCenter::UnregisterListener(const NotificationListenerHandle& listener) {
    sdk.NotificationCenter_unregisterListener(Hold(listener, "listenerWrapper"));
    // Comes after the SDK call, which still needs the native listener.
    listener->Dispose();
}

std::string KestrelBridge_NotificationCenter::UserDataToString(const KestrelDictionary& userData) {
    return MarshalUtility::ConvertDictionaryToJson(userData).ToString();
}

}  // namespace Tallow
