#pragma once

#include "client/foundation/events/Event.h"

namespace Tallow {

enum class NetworkStatus : int32_t { StatusUnknown, StatusNone, StatusDead, StatusOk };

// What the native SDK knows of the device's network.
class IKestrelNetwork {
  public:
    Larkhill::Event<NetworkStatus> OnNetworkStatusChanged;

    virtual NetworkStatus GetNetworkStatus() const = 0;
    virtual bool IsWifi() const = 0;
    virtual void ForceRedetectNetworkStatus() = 0;
};

}  // namespace Tallow
