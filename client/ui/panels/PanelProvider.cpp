#include "client/ui/panels/PanelProvider.h"

#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/panels/PanelBase.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

INJECT_FIELDS(PanelProvider, Larkhill::Object, _assetManager)

void PanelProvider::FetchPanel(const std::string& panelId, OnPanel onProvided) {
    _panelRequestQueue.push_back({panelId, std::move(onProvided)});
    LoadNext();
}

void PanelProvider::CancelPanelFetch(const std::string& panelId) {
    for (AssetRequestData& request : _panelRequestQueue)
        if (request.AssetId == panelId) request.OnAssetReadyCallback = nullptr;
}

void PanelProvider::ReleasePanel(PanelBase& panel) { panel.ReleaseResource(); }

void PanelProvider::LoadNext() {
    if (_isLoading) return;
    while (!_panelRequestQueue.empty() && !_panelRequestQueue.front().OnAssetReadyCallback)
        _panelRequestQueue.pop_front();
    if (_panelRequestQueue.empty()) return;
    _isLoading = true;
    auto onError = [this](const ResourceError& error) {
        TallowLog::Error(LogCategory::Ui,
                         "Unable to load '" + error.ResourceName + "': " + error.ErrorMessage, this);
        OnResourceLoaded({});
    };
    _assetManager->GetAsset(std::string(_panelRequestQueue.front().AssetId),
                            {this, &PanelProvider::OnResourceLoaded}, {this, onError}, false);
}

void PanelProvider::OnResourceLoaded(ResourceHandle handle) {
    AssetRequestData request = std::move(_panelRequestQueue.front());
    _panelRequestQueue.pop_front();
    _isLoading = false;

    PanelBase* panel = handle.GO() ? handle.GO()->Get<PanelBase>() : nullptr;
    if (handle && !panel)
        TallowLog::Error(LogCategory::Ui, request.AssetId + " has no panel on its root", this);
    if (panel && request.OnAssetReadyCallback) {
        panel->SetUnderlyingResource(handle);
        panel->SetPanelId(request.AssetId);
    } else {
        handle.Release();
    }
    try {
        request.OnAssetReadyCallback(panel);
    } catch (...) {
        // Only logs the exception, because later panels must still load.
        TallowLog::Exception(LogCategory::Ui, std::current_exception(), this);
    }
    LoadNext();
}

}  // namespace Tallow
