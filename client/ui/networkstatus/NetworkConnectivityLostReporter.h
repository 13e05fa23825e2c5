#pragma once

#include "client/network/connectivity/NetworkInitialization.h"
#include "engine/core/Ref.h"

namespace Tallow {

class IAssetManager;
class IUILayerService;
class ResourceHandle;
class UIPanel;
enum class NetworkStatus : int32_t;

// Shows an indicator for as long as the device is known to have no network, unless such notices are paused.
class NetworkConnectivityLostReporter final : public Larkhill::Object,
                                              public INetworkConnectivityLostReporter {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;  // doesn't wait for the indicator to load

    void ShowErrorsIfPossible();                   // shows or hides the indicator, depending on the network
    void TurnOffNoNetworkConnectivityIndicator();  // hides it until ShowErrorsIfPossible is called

  private:
    void OnIndicatorLoaded(ResourceHandle handle);
    void OnNetworkStatusChanged(NetworkStatus) { ShowErrorsIfPossible(); }
    void OnNotificationsPaused(bool isPaused);

    NetworkConnectivityMonitor* _networkConnectivityMonitor = nullptr;
    IAssetManager* _assetManager = nullptr;
    IUILayerService* _layerManager = nullptr;

    Engine::Ref<UIPanel> _indicator;
    bool _isPaused = false;
};

}  // namespace Tallow
