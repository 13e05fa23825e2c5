#pragma once

#include <memory>
#include <string>

#include "client/foundation/events/Action.h"
#include "client/sdkbridge/core/KestrelValue.h"
#include "client/sdkbridge/core/NativeHandle.h"

struct KestrelNativeNotificationListener;

namespace Tallow {

class KestrelBridge_NotificationListener;
using NotificationListenerHandle = std::shared_ptr<KestrelBridge_NotificationListener>;
using NotificationCallback = Larkhill::Action<const std::string& /* name */, const KestrelDictionary&,
                                              const NotificationListenerHandle&>;

// Receives the notices for which it is registered. The listener stays alive until it is unregistered or the
// client is reset, and cannot be registered again after that.
class KestrelBridge_NotificationListener final
    : public NativeHandle<KestrelNativeNotificationListener>,
      public std::enable_shared_from_this<KestrelBridge_NotificationListener> {
  public:
    explicit KestrelBridge_NotificationListener(NotificationCallback callback)
        : _callback(std::move(callback)) {}

    void EnsureInitialized();

  private:
    NotificationCallback _callback;
};

// Passes the SDK's notifications to the listeners that are registered for them. Each notification has a name.
namespace KestrelBridge_NotificationCenter {

void RegisterListener(const std::string& notification, const NotificationListenerHandle& listener);
// Unregisters the listener from all notifications. May be called in the listener's own callback.
void UnregisterListener(const NotificationListenerHandle& listener);
std::string UserDataToString(const KestrelDictionary& userData);

}  // namespace KestrelBridge_NotificationCenter

}  // namespace Tallow
