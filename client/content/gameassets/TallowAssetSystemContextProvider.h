#pragma once

#include "client/content/assets/AssetManager.h"
#include "client/namedvalues/INamedValueService.h"

namespace Vantor::LocatablesAssets {
class AssetMemoryMonitor;
}

namespace Tallow {

class IErrorRouter;
enum class TallowGameStateId : int32_t;

// Connects the asset system with the game's named values, its states and the observers of asset requests.
class TallowAssetSystemContextProvider final : public Larkhill::Object,
                                               public Vantor::LocatablesAssets::IAssetSystemNvsContext {
    INJECTABLE();

  public:
    using Observer = Vantor::LocatablesAssets::IActiveAssetRequestObserver;

    Vantor::LocatablesAssets::AssetManagementContext Provide();

    // Called when the game changes its state: the first two by the GameStateController, the third by the
    // AirLock.
    void StateEntered(TallowGameStateId state) { _preloads.StateEntered(int32_t(state)); }
    void StateExited(TallowGameStateId state) { _preloads.StateExited(int32_t(state)); }
    void MajorStateChangeTriggered() { _releasedInstances.ClearCache(); }

    // Call this before the asset manager is initialized.
    void AddObserver(std::shared_ptr<Observer> observer) { _observers.push_back(std::move(observer)); }

    int32_t DownloadTimeoutInSeconds() const override;
    int32_t BundleRedirectLimit() const override;
    int32_t BundleRetryCount() const override;
    int32_t AssetBundleMaxParallelBackgroundRequests() const override;

  private:
    void OnIntValuesUpdated(const NamedValueMap<int32_t>& values);

    INamedValueService* _namedValueService = nullptr;
    IErrorRouter* _errorRouter = nullptr;
    Vantor::LocatablesAssets::AssetMemoryMonitor* _memoryMonitor = nullptr;
    Vantor::LocatablesAssets::AssetCacheStore _preloads, _releasedInstances;
    std::vector<std::shared_ptr<Observer>> _observers;
};

}  // namespace Tallow
