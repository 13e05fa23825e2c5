#include "client/ui/networkstatus/NetworkConnectivityLostReporter.h"

#include "client/content/gameassets/IAssetManager.h"
#include "client/network/connectivity/NetworkConnectivityMonitor.h"
#include "client/ui/layers/IUILayerService.h"
#include "client/ui/screens/UIPanel.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

INJECT_FIELDS(NetworkConnectivityLostReporter, Larkhill::Object, _networkConnectivityMonitor, _assetManager,
              _layerManager)

void NetworkConnectivityLostReporter::Initialize(Larkhill::Callback<> onInitialized) {
    using Self = NetworkConnectivityLostReporter;
    Subscribe<&Self::OnNetworkStatusChanged>(_networkConnectivityMonitor->NetworkStatusChanged, this);
    Subscribe<&Self::OnNotificationsPaused>(_networkConnectivityMonitor->ShouldErrorNotificationsPause, this);
    _assetManager->GetAsset("prefab.NetworkConnectionIndicator", {this, &Self::OnIndicatorLoaded}, {}, false);
    onInitialized();
}

void NetworkConnectivityLostReporter::OnIndicatorLoaded(ResourceHandle handle) {
    _indicator = handle.GO()->GetBelow<UIPanel>(Engine::Include::Inactive);
    _layerManager->SetContentLayer(*_indicator, _indicator->GetLayerId());
    ShowErrorsIfPossible();
}

void NetworkConnectivityLostReporter::OnNotificationsPaused(bool isPaused) {
    _isPaused = isPaused;
    ShowErrorsIfPossible();
}

void NetworkConnectivityLostReporter::ShowErrorsIfPossible() {
    const bool shows = !_isPaused && _networkConnectivityMonitor->IsNetworkStatusKnown() &&
                       !_networkConnectivityMonitor->IsNetworkAvailable();
    if (!shows) return TurnOffNoNetworkConnectivityIndicator();
    if (_indicator && !_indicator->IsShownOrAnimatingIn()) _indicator->Show();
}

void NetworkConnectivityLostReporter::TurnOffNoNetworkConnectivityIndicator() {
    if (_indicator && _indicator->IsShownOrAnimatingIn()) _indicator->Hide(true);
}

}  // namespace Tallow
