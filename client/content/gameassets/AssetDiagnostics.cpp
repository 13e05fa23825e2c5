#include "client/content/gameassets/AssetDiagnostics.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "engine/content/Installation.h"
#include "engine/fields/Assets.h"

namespace Tallow {

std::optional<std::vector<std::string>> RequestedAssetsListTracker::EndTracking(const std::string& label) {
    auto tracked = _requestedAssets.extract(label);
    if (!tracked) return std::nullopt;
    _gameEvents.Broadcast(GameEvents::Assets::OnAssetTrackingComplete, tracked.mapped());
    return std::move(tracked.mapped());
}

void RequestedAssetsListTracker::NotifyAssetRequestCreated(
    Vantor::LocatablesAssets::ActiveAssetRequest& request) {
    for (auto& [label, assets] : _requestedAssets)
        for (const auto& location : request.RequestedLocations())
            assets.push_back(location->address);
}

std::map<std::string, int32_t> CountLoadedBundles() {
    std::map<std::string, int32_t> counts;
    for (const auto& location : Engine::Content::CurrentCatalog().All())
        if (Engine::Assets::IsLoaded(location->address)) ++counts[location->bundles.front()->name];
    return counts;
}

}  // namespace Tallow
