#pragma once

#include <optional>

#include "client/content/gameassets/IAssetManager.h"

namespace Tallow {

// The sets of the hub.
namespace GameHubAssetRequestUtils {

void AddRequiredAssets(AssetRequest& request);
void AddDeferredAssets(AssetRequest& request);
// The fonts are what FontManager::TryGetBlockingDownloadFonts says.
void AddOptionalAssets(AssetRequest& request, std::optional<AssetSet> blockingDownloadFonts,
                       std::string_view lastCompletedTutorial);

}  // namespace GameHubAssetRequestUtils

// Preloads the hub's required sets once, for all who ask: the boot, the end of a battle and the hub itself.
class GameHubAssetPreloader final : public Larkhill::Object {
    INJECTABLE();

  public:
    // `hub` is the state that the assets belong to.
    void StartOrWaitForExecutingPreload(TallowGameStateId hub, Larkhill::Callback<> onPreloadComplete = {});
    void ClearPreloadState() { _state = PreloadState::NotLoaded; }  // when the hub is left

  private:
    enum class PreloadState { NotLoaded, Loading, Loaded };

    void NotifyPreloadComplete();

    IAssetManager* _assetManager = nullptr;
    PreloadState _state = PreloadState::NotLoaded;
    std::vector<Larkhill::Callback<>> _waiting;
};

}  // namespace Tallow
