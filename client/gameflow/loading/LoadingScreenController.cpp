#include "client/gameflow/loading/LoadingScreenController.h"

#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/log/TallowLog.h"
#include "client/gameflow/loading/LoadingScreen.h"
#include "client/ui/overlays/CanvasLayersController.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/panels/IUIPanelService.h"
#include "client/ui/panels/PanelBase.h"
#include "engine/core/Scene.h"

namespace Tallow {

namespace {

constexpr const char* kInputBlockerId = "LoadingScreenController";
constexpr const char* kLoadingScreenTag = "LoadingScreen";

void CollectLoadingScreens(Engine::SceneObject& object, std::vector<Engine::SceneObject*>& found) {
    if (object.Tag() == kLoadingScreenTag) found.push_back(&object);
    for (Engine::SceneObject* child : object.Children())
        CollectLoadingScreens(*child, found);
}

}  // namespace

INJECT_FIELDS(LoadingScreenController, Larkhill::Object, _canvasLayersController, _routineCreator,
              _inputBlockerController, _panels)

void LoadingScreenController::Initialize(Larkhill::Callback<> onInitialized) {
    std::vector<Engine::SceneObject*> tagged;
    for (Engine::SceneObject* root : Engine::SceneObject::Roots())
        CollectLoadingScreens(*root, tagged);
    if (tagged.empty())
        TallowLog::Error(LogCategory::Ui, "No scene object tagged \"LoadingScreen\" was found");

    for (Engine::SceneObject* object : tagged) {
        auto* screen = object->Get<LoadingScreen>();
        if (!screen) {
            TallowLog::Error(LogCategory::Ui, "Found LoadingScreen scene object " + object->Name() +
                                                  " but could not find LoadingScreen component on it");
        } else if (screen->Type() == LoadingScreenType::Default) {
            _screen = screen;
        } else {
            screen->HideFast();
        }
    }
    _panels->SkipAllAnimations = IsShowing();
    Subscribe<&LoadingScreenController::OnPanelComesIntoSight>(_panels->PanelComesIntoSight, this);
    onInitialized();
}

void LoadingScreenController::ShowLoadingScreen(LoadingScreenType, Larkhill::Callback<> onShown) {
    EndFade();
    _inputBlockerController->ShowIfFirstReference(kInputBlockerId);
    if (_screen) _screen->FadeIn();
    auto hideLayers = [this] {
        _canvasLayersController->SetVisibilityForLayersBelow(
            UILayerType::LoadingLayer, SetCanvasLayerVisibilityType::DecrementVisibility, kInputBlockerId);
        _panels->SkipAllAnimations = true;  // nobody would see them
    };
    WhenFaded(_screen ? _screen->FadeInSeconds : 0, hideLayers, std::move(onShown));
}

void LoadingScreenController::HideLoadingScreen(Larkhill::Callback<> onHidden) {
    EndFade();
    _panels->SkipAllAnimations = false;
    _canvasLayersController->SetVisibilityForLayersBelow(
        UILayerType::LoadingLayer, SetCanvasLayerVisibilityType::ForceShow, kInputBlockerId);
    _inputBlockerController->ForceHideIfReferenced(kInputBlockerId, false);
    if (_screen) _screen->FadeOut();
    auto hideScreen = [this] {
        if (_screen) _screen->HideFast();
    };
    WhenFaded(_screen ? _screen->FadeOutSeconds : 0, hideScreen, std::move(onHidden));
}

// SkipAllAnimations doesn't apply to a panel that has just been loaded, so end that panel's transition here.
void LoadingScreenController::OnPanelComesIntoSight(PanelBase& panel) {
    if (_panels->SkipAllAnimations) panel.Show(true);
}

bool LoadingScreenController::IsShowing() const { return _screen && _screen->Object().IsActive(); }

// Ends the current fade, and calls its callback. If the callback begins another fade, ends that fade, too.
void LoadingScreenController::EndFade() {
    do {
        _fade.Stop();
        _onFaded();
    } while (_onFaded);
    _fade.Stop();
}

void LoadingScreenController::WhenFaded(float seconds, Larkhill::Callback<> finish,
                                        Larkhill::Callback<> callback) {
    _onFaded = std::move(callback);
    _fade = _routineCreator->DelayAction(
        [this, finish = std::move(finish)]() mutable {
            _fade = {};
            finish();
            _onFaded();
        },
        seconds);
}

}  // namespace Tallow
