#include "client/ui/screens/PanelsAhead.h"

#include <set>

#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/panels/IUIPanelService.h"

namespace Tallow {

INJECT_FIELDS(PanelsAhead, Larkhill::Object, _panelService, _assetManager, _waitForNetworkScreen)

void PanelsAhead::Load(const std::vector<std::string>& panelIds) {
    _request.Cancel();
    _hold.Release();
    std::set<std::string> missing;
    for (const std::string& panelId : panelIds)
        if (!_panelService->IsPanelDisplayedOrPreparingForDisplay(panelId) &&
            _assetManager->DoesAssetExist(panelId))
            missing.insert(panelId);
    if (missing.empty()) return;
    _hold = _waitForNetworkScreen->Hold("PanelLoad");
    _request =
        _assetManager->GetAssets(AssetRequest({missing.begin(), missing.end()}),
                                 {this, &PanelsAhead::OnLoaded}, {this, &PanelsAhead::OnFailed}, false);
}

void PanelsAhead::OnLoaded(ResourceCollection panels) {
    panels.ReleaseAll();  // the asset cache keeps them
    _hold.Release();
}

}  // namespace Tallow
