#pragma once

#include "client/foundation/events/Event.h"

namespace Tallow {

enum class NetworkStatus : int32_t { StatusUnknown, StatusNone, StatusDead, StatusOk };

// Tells whether the device has a network, and raises an event when that changes. The information comes from
// the SDK.
class IKestrelNetwork {
  public:
    Larkhill::Event<NetworkStatus> OnNetworkStatusChanged;

    virtual NetworkStatus GetNetworkStatus() const = 0;
    virtual bool IsWifi() const = 0;
    virtual void ForceRedetectNetworkStatus() = 0;
};

}  // namespace Tallow
