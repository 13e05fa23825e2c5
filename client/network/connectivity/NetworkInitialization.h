#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/util/IRetryableObject.h"

namespace Tallow {

class HttpKitRequestCoordinator;
class IErrorRouter;
class NetworkConnectivityMonitor;

// A step of the boot that ends only when there is a network. If there is none, it reports an error, and
// checks again each time the player presses the error's retry button.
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

// The step of the full boot that starts the network services. Calls to the game server also work if this step
// never runs.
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
