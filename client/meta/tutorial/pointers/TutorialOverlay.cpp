#include "client/meta/tutorial/pointers/TutorialOverlay.h"

#include "client/foundation/injection/Injector.h"
#include "client/ui/layers/IUILayerService.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/anim/Tweens.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {
namespace {

// An overlay goes at once. If it has darkened the screen, a copy of its veil fades away, or else the screen
// would flash.
void Lighten(const Engine::SceneObject& overlay) {
    const auto* veil = overlay.GetBelow<Engine::CanvasGroup>();
    if (!veil) return;
    const Engine::Ref copy = Engine::Instantiate(veil->Object(), &TutorialOverlay::Layer(), false);
    copy->SetName("fadingVeil");
    copy->Get<Engine::ClipPlayer>()->PlaysOnEnable = false;
    copy->SetActive(true);
    Engine::Tweens::Fade(*copy->Get<Engine::CanvasGroup>(), 0, 0.2f).OnComplete([copy] {
        Engine::Destroy(*copy);
    });
}

}  // namespace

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
    if (_instance) Lighten(*_instance);
    _instance = nullptr;
    _block.Release();
    if (_loader) _loader->CancelAndReleaseAll();
}

}  // namespace Tallow
