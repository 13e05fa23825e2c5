#include "client/meta/tutorial/pointers/TutorialOverlay.h"

#include "client/foundation/injection/Injector.h"
#include "client/ui/layers/IUILayerService.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Canvas.h"

namespace Tallow {

Engine::SceneObject& TutorialOverlay::Layer() {
    return Larkhill::Service<IUILayerService>().GetLayer(UILayerType::GlobalPopupLayer)->Object();
}

float TutorialOverlay::CanvasScale() { return Engine::Canvas::RootOf(Layer())->ScaleFactor(); }

void TutorialOverlay::Show(Configure configure, Larkhill::Callback<> onShown) {
    _configure = std::move(configure);
    _onShown = std::move(onShown);
    _block = Larkhill::Service<InputBlockerController>().Hold(_inputBlockId);
    if (!_loader) _loader.emplace(&Larkhill::Service<IAssetManager>());
    _loader->LoadAsset(_prefabId, {this, &TutorialOverlay::OnLoaded}, false,
                       {this, &TutorialOverlay::Finish});
}

void TutorialOverlay::OnLoaded(ResourceHandle handle) {
    _instance = handle.GO();
    if (_instance) {
        _instance->SetParent(&Layer());
        _instance->SetActive(true);
        _configure(*_instance);
    }
    Finish();
}

void TutorialOverlay::Finish() {
    _block.Release();
    _onShown();
}

void TutorialOverlay::Hide() {
    _instance = nullptr;
    _block.Release();
    if (_loader) _loader->CancelAndReleaseAll();
}

}  // namespace Tallow
