#pragma once

#include <cstdint>

// The device's network, as the SDK sees it.
namespace Tallow::KestrelBridge_Network {

inline constexpr const char* NOTIFICATION_NETWORK_STATUS_CHANGE = "kestrel.notification.networkStatusChange";

enum class KestrelBridge_Network_Status : int32_t { STATUS_UNKNOWN, STATUS_NONE, STATUS_DEAD, STATUS_OK };

void ForceRedetectNetworkStatus();
KestrelBridge_Network_Status GetNetworkStatus();
bool IsNetworkWifi();

}  // namespace Tallow::KestrelBridge_Network
