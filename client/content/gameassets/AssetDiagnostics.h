#pragma once

#include <map>
#include <optional>

#include "client/content/assets/AssetRequest.h"

namespace Tallow {

class GameEventManager;

// For the debug pages: lists what is asked for between two moments. It hears of requests once it is added to
// the TallowAssetSystemContextProvider.
class RequestedAssetsListTracker final : public Vantor::LocatablesAssets::IActiveAssetRequestObserver {
  public:
    explicit RequestedAssetsListTracker(GameEventManager& gameEvents) : _gameEvents(gameEvents) {}

    void BeginTracking(const std::string& label) { _requestedAssets[label]; }
    bool IsTracking() const { return !_requestedAssets.empty(); }
    // Also broadcasts the list. None for a label that was not begun.
    std::optional<std::vector<std::string>> EndTracking(const std::string& label);

    void NotifyAssetRequestCreated(Vantor::LocatablesAssets::ActiveAssetRequest& request) override;

  private:
    GameEventManager& _gameEvents;
    std::map<std::string, std::vector<std::string>> _requestedAssets;
};

// For the debug pages: how many assets are loaded of each bundle that has any.
std::map<std::string, int32_t> CountLoadedBundles();

}  // namespace Tallow
