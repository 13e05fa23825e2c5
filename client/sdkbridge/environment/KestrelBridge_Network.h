#pragma once

#include <cstdint>

// Tells whether the device has a network, and whether that is a Wi-Fi network, as far as the SDK knows.
namespace Tallow::KestrelBridge_Network {

inline constexpr const char* NOTIFICATION_NETWORK_STATUS_CHANGE = "kestrel.notification.networkStatusChange";

enum class KestrelBridge_Network_Status : int32_t { STATUS_UNKNOWN, STATUS_NONE, STATUS_DEAD, STATUS_OK };

void ForceRedetectNetworkStatus();
KestrelBridge_Network_Status GetNetworkStatus();
bool IsNetworkWifi();

}  // namespace Tallow::KestrelBridge_Network
