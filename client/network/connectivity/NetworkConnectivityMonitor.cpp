#include "client/network/connectivity/NetworkConnectivityMonitor.h"

#include "client/foundation/frame/IFrameEventNotifierSystem.h"

namespace Tallow {

INJECT_FIELDS(NetworkConnectivityMonitor, Larkhill::Object, _kestrelNetwork, _frames)

void NetworkConnectivityMonitor::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&NetworkConnectivityMonitor::OnNetworkStatusChanged>(_kestrelNetwork->OnNetworkStatusChanged,
                                                                   this);
    Subscribe<&NetworkConnectivityMonitor::OnApplicationFocused>(_frames->OnApplicationFocused, this);
    _kestrelNetwork->ForceRedetectNetworkStatus();
    onInitialized();
}

bool NetworkConnectivityMonitor::IsNetworkAvailable() const {
    return FakeIsNetworkAvailable.value_or(_kestrelNetwork->GetNetworkStatus() == NetworkStatus::StatusOk);
}

bool NetworkConnectivityMonitor::IsNetworkStatusKnown() const {
    return FakeIsNetworkAvailable.has_value() ||
           _kestrelNetwork->GetNetworkStatus() != NetworkStatus::StatusUnknown;
}

bool NetworkConnectivityMonitor::IsWifi() const { return FakeIsWifi.value_or(_kestrelNetwork->IsWifi()); }

}  // namespace Tallow
