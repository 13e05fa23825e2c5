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

// Tells the player that the connection is lost. The module of the screens binds the implementation.
class INetworkConnectivityLostReporter : public IInitializable {};

// The step of the full boot that starts the network services. Calls also work without it.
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
