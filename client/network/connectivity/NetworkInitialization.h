#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/util/IRetryableObject.h"

namespace Tallow {

class HttpKitRequestCoordinator;
class IErrorRouter;
class NetworkConnectivityMonitor;

// Holds up the boot, with an error that the player may retry, for as long as there is no network.
class NetworkStatusCheck final : public Larkhill::Object, public IInitializable, public IRetryableObject {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void Retry(Larkhill::Callback<> onRetryComplete, const TallowError& error) override;

  private:
    void Check();

    const NetworkConnectivityMonitor* _monitor = nullptr;
    IErrorRouter* _errorRouter = nullptr;
    Larkhill::Callback<> _onInitialized;
};

// What shows the player that the network is gone. It belongs to the screens, which bind it.
class INetworkConnectivityLostReporter : public IInitializable {};

// The network's step in the older boot. Calls work without it.
class NetworkInitialization final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    HttpKitRequestCoordinator* _networkRequestCoordinator = nullptr;
    NetworkConnectivityMonitor* _networkConnectivityMonitor = nullptr;
    NetworkStatusCheck* _networkStatusCheck = nullptr;
};

}  // namespace Tallow
