#include "client/combat/session/IBattleTools.h"

#include "client/combat/session/phases/GameOverState.h"
#include "client/combat/simbridge/ICheatCoreSimWrapper.h"

namespace Tallow {

IBattleTools& IBattleTools::Current() {
    static IBattleTools none;
    IBattleTools* bound = Larkhill::FindService<IBattleTools>();
    return bound ? *bound : none;
}

std::unique_ptr<ICheatCoreSimWrapper> IBattleTools::CreateCheatCoreSimWrapper(CoreSimWrapper&) {
    return std::make_unique<NullCheatCoreSimWrapper>();
}

std::unique_ptr<IGameOverState> IBattleTools::CreateGameOverState(CombatSceneState& scene) {
    return std::make_unique<GameOverState>(scene);
}

}  // namespace Tallow
