#pragma once

#include <map>
#include <optional>

#include "client/content/assets/AssetRequest.h"

namespace Tallow {

class GameEventManager;

// Lists the assets that are requested between BeginTracking and EndTracking. Add it to the
// TallowAssetSystemContextProvider, or else it is not notified of any requests.
class RequestedAssetsListTracker final : public Vantor::LocatablesAssets::IActiveAssetRequestObserver {
  public:
    explicit RequestedAssetsListTracker(GameEventManager& gameEvents) : _gameEvents(gameEvents) {}

    void BeginTracking(const std::string& label) { _requestedAssets[label]; }
    bool IsTracking() const { return !_requestedAssets.empty(); }
    // Returns the addresses of the requested assets, and also broadcasts them. Returns nullopt if
    // BeginTracking was not called with this label.
    std::optional<std::vector<std::string>> EndTracking(const std::string& label);

    void NotifyAssetRequestCreated(Vantor::LocatablesAssets::ActiveAssetRequest& request) override;

  private:
    GameEventManager& _gameEvents;
    std::map<std::string, std::vector<std::string>> _requestedAssets;
};

// Returns the number of loaded assets for each bundle that has any. For the debug pages.
std::map<std::string, int32_t> CountLoadedBundles();

}  // namespace Tallow
