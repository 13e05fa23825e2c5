#pragma once

#include <optional>

#include "client/content/gameassets/IAssetManager.h"

namespace Tallow {

// These functions add the hub's asset sets to a request.
namespace GameHubAssetRequestUtils {

void AddRequiredAssets(AssetRequest& request);
void AddDeferredAssets(AssetRequest& request);
// `blockingDownloadFonts` comes from FontManager::TryGetBlockingDownloadFonts.
void AddOptionalAssets(AssetRequest& request, std::optional<AssetSet> blockingDownloadFonts,
                       std::string_view lastCompletedTutorial);

}  // namespace GameHubAssetRequestUtils

// Preloads the asset sets that the hub requires. The full boot and GameHubState both request the preload.
// Only the first request starts it, until ClearPreloadState is called.
class GameHubAssetPreloader final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Preloads the hub's assets, or waits for the preload that is in progress. `hub` is the game state to
    // which the assets belong.
    void StartOrWaitForExecutingPreload(TallowGameStateId hub, Larkhill::Callback<> onPreloadComplete = {});
    void ClearPreloadState() { _state = PreloadState::NotLoaded; }  // call it when the hub is left

  private:
    enum class PreloadState { NotLoaded, Loading, Loaded };

    void NotifyPreloadComplete();

    IAssetManager* _assetManager = nullptr;
    PreloadState _state = PreloadState::NotLoaded;
    std::vector<Larkhill::Callback<>> _waiting;
};

}  // namespace Tallow
