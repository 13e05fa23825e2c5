/*
 * Chooses between the next sandbox stage and the hub once a battle has ended.
 */
#include "client/debug/cheats/combat/sandbox/SandboxGameOverState.h"

#include "client/debug/cheats/combat/sandbox/SandboxNavigationDebugManager.h"
#include "client/gameflow/machine/GameStateController.h"

namespace Tallow {

void SandboxGameOverState::OnEnter() {
    auto& sandbox = Larkhill::Service<SandboxNavigationDebugManager>();
    if (_endCombatCause == EndCombatCause::Won) {
        if (sandbox.GetStageIndex() == 0) {
            // The save state and the stage must be set first, because `EnterCombatSandbox` reads
            // both when it builds the battle.
            sandbox.SetSaveState(_scene.CoreSim().CreateSaveState());
            sandbox.SetStageIndex(1);
            return sandbox.EnterCombatSandbox();
        }
        sandbox.ClearSaveState();
    }
    Larkhill::Service<GameStateController>().TransitionTo(TallowGameStateId::GameHub);
}

}  // namespace Tallow
