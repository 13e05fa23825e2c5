/*
 * Turns the SDK's notices of a changed network into calls of OnNetworkStatusChanged, and answers
 * questions about the network by asking the SDK each time. No status is stored here.
 */
#include "client/sdkbridge/network/KestrelNetworkWrapper.h"

#include "client/sdkbridge/environment/KestrelBridge_Network.h"
#include "client/sdkbridge/notifications/KestrelBridge_NotificationCenter.h"

namespace Tallow {

void KestrelNetworkWrapper::PostConstruct() {
    NotificationCallback onChange(
        this, [this](const std::string&, const KestrelDictionary&, const NotificationListenerHandle&) {
            // The notice serves only as a signal. The status is read anew, so that subscribers get
            // a value that has passed the range check in GetNetworkStatus.
            OnNetworkStatusChanged(GetNetworkStatus());
        });
    KestrelBridge_NotificationCenter::RegisterListener(
        KestrelBridge_Network::NOTIFICATION_NETWORK_STATUS_CHANGE,
        std::make_shared<KestrelBridge_NotificationListener>(std::move(onChange)));
}

NetworkStatus KestrelNetworkWrapper::GetNetworkStatus() const {
    const auto status = static_cast<NetworkStatus>(KestrelBridge_Network::GetNetworkStatus());
    // The SDK's number is cast unchecked, so it may match no enumerator. In the test, 3 passes as
    // StatusOk, but 77 lies outside the range and becomes StatusUnknown.
    return status >= NetworkStatus::StatusNone && status <= NetworkStatus::StatusOk
               ? status
               : NetworkStatus::StatusUnknown;
}

bool KestrelNetworkWrapper::IsWifi() const { return KestrelBridge_Network::IsNetworkWifi(); }

void KestrelNetworkWrapper::ForceRedetectNetworkStatus() {
    KestrelBridge_Network::ForceRedetectNetworkStatus();
}

}  // namespace Tallow
