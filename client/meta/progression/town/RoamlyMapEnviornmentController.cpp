#include "client/meta/progression/town/RoamlyMapEnviornmentController.h"

#include "client/combat/presentation/cameras/CameraManager.h"
#include "client/ui/instances/DataBoundSceneRoot.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"

namespace Tallow {

void RoamlyMapEnviornmentController::ShowTownMap(Larkhill::Callback<> onShown) {
    _onShown = std::move(onShown);
    if (_town.GO()) return Present();
    if (_request.IsDone())
        _request =
            _assetManager.GetAsset(RoamlyMapPrefabName, {this, &RoamlyMapEnviornmentController::OnLoaded});
}

void RoamlyMapEnviornmentController::OnLoaded(ResourceHandle town) {
    _town = std::move(town);
    Present();
}

void RoamlyMapEnviornmentController::Present() {
    _town.GO()->SetActive(true);
    _camera = _town.GO()->GetBelow<Engine::Camera>();
    _cameraManager.SetMainCamera(_camera);
    std::exchange(_onShown, {})();
}

void RoamlyMapEnviornmentController::HideTownMap(Larkhill::Callback<> onHidden) {
    _request.Cancel();
    _cameraManager.ClearMainCamera(std::exchange(_camera, nullptr));
    if (auto* root = _town.GO() ? _town.GO()->GetBelow<DataBoundSceneRoot>() : nullptr)
        root->InvokeReturnToPoolOnAllChildren();
    std::exchange(_town, {}).Release();
    onHidden();
}

}  // namespace Tallow
