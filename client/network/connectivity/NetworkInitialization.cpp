#include "client/network/connectivity/NetworkInitialization.h"

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/steps/Initializer.h"
#include "client/network/connectivity/NetworkConnectivityMonitor.h"
#include "client/network/http/HttpKitRequestCoordinator.h"

namespace Tallow {

INJECT_FIELDS(NetworkStatusCheck, Larkhill::Object, _monitor, _errorRouter)

void NetworkStatusCheck::Initialize(Larkhill::Callback<> onInitialized) {
    _onInitialized = std::move(onInitialized);
    Check();
}

void NetworkStatusCheck::Retry(Larkhill::Callback<> onRetryComplete, const TallowError&) {
    onRetryComplete();
    Check();
}

void NetworkStatusCheck::Check() {
    if (_monitor->IsNetworkAvailable()) return _onInitialized();
    _errorRouter->OnError(
        TallowError::Builder(ClientErrorCode::NoNetworkConnection).SetRetryableObject(*this));
}

INJECT_FIELDS(NetworkInitialization, Larkhill::Object, _networkRequestCoordinator,
              _networkConnectivityMonitor, _networkStatusCheck)

void NetworkInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Steps steps{_networkRequestCoordinator, _networkConnectivityMonitor};
    if (auto* reporter = Larkhill::FindService<INetworkConnectivityLostReporter>()) steps.push_back(reporter);
    steps.push_back(_networkStatusCheck);
    Initializer::Parallel(steps, std::move(onInitialized));
}

}  // namespace Tallow
