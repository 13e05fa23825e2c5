#include "client/content/gameassets/GameHubAssetPreloader.h"

#include "client/foundation/text/StringUtils.h"

namespace Tallow {

void GameHubAssetRequestUtils::AddRequiredAssets(AssetRequest& request) {
    request.AddAssetSets({AssetSet::Town, AssetSet::BackgroundUIs, AssetSet::TownAudio});
}

void GameHubAssetRequestUtils::AddDeferredAssets(AssetRequest& request) {
    request.AddAssetSets({AssetSet::TownDeferred, AssetSet::TeamManager, AssetSet::Store,
                          AssetSet::StreetView, AssetSet::StreetViewDeferred});
}

void GameHubAssetRequestUtils::AddOptionalAssets(AssetRequest& request,
                                                 std::optional<AssetSet> blockingDownloadFonts,
                                                 std::string_view lastCompletedTutorial) {
    if (blockingDownloadFonts) request.AddAssetSet(*blockingDownloadFonts);
    if (StringExtensions::IsNullOrWhiteSpace(lastCompletedTutorial))
        request.AddAssetSet(AssetSet::IntroCutscene);
}

INJECT_FIELDS(GameHubAssetPreloader, Larkhill::Object, _assetManager)

void GameHubAssetPreloader::StartOrWaitForExecutingPreload(TallowGameStateId hub,
                                                           Larkhill::Callback<> onPreloadComplete) {
    if (_state == PreloadState::Loaded) return onPreloadComplete();
    _waiting.push_back(std::move(onPreloadComplete));
    if (std::exchange(_state, PreloadState::Loading) == PreloadState::Loading) return;

    AssetRequest request;
    GameHubAssetRequestUtils::AddRequiredAssets(request);
    _assetManager->PreloadAssets(request, hub, false, {this, &GameHubAssetPreloader::NotifyPreloadComplete});
}

void GameHubAssetPreloader::NotifyPreloadComplete() {
    if (_state == PreloadState::Loading) _state = PreloadState::Loaded;
    for (auto& action : std::exchange(_waiting, {}))
        action();
}

}  // namespace Tallow
