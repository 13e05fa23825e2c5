#include "client/ui/overlays/FullScreenOverlayController.h"

#include <fmt/format.h>

#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/layers/IUILayerService.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

INJECT_FIELDS(FullScreenOverlayController, Larkhill::Object, _assetManager, _uiLayerService)

void FullScreenOverlayController::Initialize(Larkhill::Callback<> onInitialized) {
    auto onLoaded = [this, onInitialized = std::move(onInitialized)](ResourceHandle overlay) mutable {
        _fullScreenOverlay = overlay;
        SetShown(false);
        overlay.GO()->SetParent(&_uiLayerService->GetLayer(_layer)->Object());
        overlay.GO()->MoveToFirst();  // behind the loading screen, which has its own sign for waiting
        onInitialized();
    };
    _assetManager->GetAsset(_assetId, {this, std::move(onLoaded)}, {}, false);
}

UIHold FullScreenOverlayController::Hold(std::string_view id) {
    ShowIfFirstReference(id);
    return UIHold({this, [this, id = std::string(id)] { HideIfLastReference(id); }});
}

void FullScreenOverlayController::ShowIfFirstReference(std::string_view id) {
    const bool isFirst = !IsActive();
    _references.IncrementReference(id);
    if (isFirst) SetShown(true);
}

void FullScreenOverlayController::HideIfLastReference(std::string_view id) {
    _references.DecrementReference(id);
    if (!IsActive()) SetShown(false);
}

void FullScreenOverlayController::ForceHideIfReferenced(std::string_view id, bool logAsError) {
    const int count = _references.RemoveIfReferenced(id);
    if (count > 0 && logAsError)
        TallowLog::Error(LogCategory::Ui,
                         fmt::format("FullScreenOverlay {} reference {} has {} references. Expected 0",
                                     _assetId, id, count));
    if (!IsActive()) SetShown(false);
}

void FullScreenOverlayController::SetShown(bool isShown) {
    if (Engine::SceneObject* overlay = _fullScreenOverlay.GO()) overlay->SetActive(isShown);
}

}  // namespace Tallow
