#include "client/combat/input/EditorInputController.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/session/CombatSceneStateContext.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/injection/Injector.h"
#include "engine/platform/Input.h"

namespace Tallow {

void EditorInputController::StartListening() {
    Subscribe<&EditorInputController::ReadKeys>(Larkhill::Service<IFrameEventNotifierSystem>().OnUpdated,
                                                this);
}

void EditorInputController::StopListening() {
    Unsubscribe<&EditorInputController::ReadKeys>(Larkhill::Service<IFrameEventNotifierSystem>().OnUpdated,
                                                  this);
}

void EditorInputController::ReadKeys() {
    for (int32_t key = 1; key <= 6; ++key)
        if (Engine::Input::WentDown(
                static_cast<Engine::Key>(static_cast<int32_t>(Engine::Key::Digit1) + key - 1)))
            SelectPlantIndex(key);
}

void EditorInputController::SelectPlantIndex(int32_t key) {
    if (key <= _context.DefinitionData.BattleProperties->Loadout().size())
        _context.EventBus.Broadcast(GameEvents::Combat::SelectedLoadoutItemChanged, key - 1);
}

}  // namespace Tallow
