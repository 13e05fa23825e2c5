#pragma once

#include <optional>
#include "client/foundation/steps/IInitializable.h"
#include "client/network/connectivity/IKestrelNetwork.h"

namespace Tallow {

class IFrameEventNotifierSystem;

// Knows whether the device has a network, and of which kind. The getters also work before Initialize, but
// NetworkStatusChanged does not.
class NetworkConnectivityMonitor final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    Larkhill::Event<NetworkStatus> NetworkStatusChanged;
    Larkhill::Event<bool> ShouldErrorNotificationsPause;

    void Initialize(Larkhill::Callback<> onInitialized) override;

    bool IsNetworkAvailable() const;
    bool IsNetworkStatusKnown() const;
    bool IsWifi() const;
    void ToggleNetworkErrorDialogPopup(bool shouldShowErrorDialogs) {
        ShouldErrorNotificationsPause(!shouldShowErrorDialogs);
    }

    // Set by the debug menus, to replace the real values.
    std::optional<bool> FakeIsNetworkAvailable;
    std::optional<bool> FakeIsWifi;

  private:
    void OnNetworkStatusChanged(NetworkStatus status) { NetworkStatusChanged(status); }
    void OnApplicationFocused(bool) { _kestrelNetwork->ForceRedetectNetworkStatus(); }

    Larkhill::Provider<IKestrelNetwork> _kestrelNetwork;
    IFrameEventNotifierSystem* _frames = nullptr;
};

}  // namespace Tallow
