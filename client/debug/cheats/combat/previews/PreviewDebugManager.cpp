/*
 * Adds two commands to the debug menu that place preview scenes from templates, and does nothing
 * if the game isn't settled in its hub. The refs to the placed objects last between commands, and
 * decide whether a scene is created, replaced or left alone.
 */
#include "client/debug/cheats/combat/previews/PreviewDebugManager.h"

#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/injection/Injector.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "client/ui/stately/StatelyState.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/Template.h"

namespace Tallow {

namespace {

Engine::Ref<Engine::SceneObject> Place(const char* address) {
    return Engine::Instantiate(Engine::Assets::Load<Engine::Template>(address)->Root());
}

// A transition counts as not being in the hub, even if the hub's state is still active.
bool IsInHub() {
    const auto& states = Larkhill::Service<GameStateController>();
    return !states.IsInTransition() && states.IsStateActive(TallowGameStateId::GameHub);
}

}  // namespace

void PreviewDebugManager::SetUp() {
    using TallowDebugMenuPaths::GameNavigation::MenuPath;
    Register(this, MenuPath + "Enter UI Sandbox", &PreviewDebugManager::EnterUiSandbox);
    Register(this, MenuPath + "Preview Establishing Shots", &PreviewDebugManager::EnterShotsPreview);
}

void PreviewDebugManager::EnterUiSandbox() {
    if (!IsInHub()) return;
    // The navigation space is added once and then kept, while the scene below is replaced each
    // time, which resets the test screen.
    if (!_navSpace) {
        _navSpace = Place("nav.UiSandbox");
        Larkhill::Service<INavigationService>().AddNavSpace(
            {"UiSandbox", 50, _navSpace->Get<StatelyStateMachine>()});
    }
    if (_uiSandbox) Engine::Destroy(*_uiSandbox);
    _uiSandbox = Place("prefab.previews.UiSandboxScene");
}

void PreviewDebugManager::EnterShotsPreview() {
    // A preview that is still open is kept, so a second one can't compete with it.
    if (!IsInHub() || _shotsPreview) return;
    Larkhill::Service<INavigationService>().HandleNavigationRequest("enter_empty");
    _shotsPreview = Place("prefab.previews.EstablishingShots");
}

}  // namespace Tallow
