#include "client/gameflow/GameStateModule.h"

#include "client/gameflow/loading/AirLock.h"
#include "client/gameflow/loading/LoadingScreenController.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/gameflow/machine/TallowGameStateMachine.h"

namespace Tallow {

void GameStateModule::Configure() {
    BindConcreteType<GameStateController>()
        .AndShareBindingWith<IGameStateTransitions>()
        .AndShareBindingWith<IBattleState>()
        .AndShareBindingWith<ICombatPresence>();
    BindConcreteType<TallowGameStateMachine>();
    BindConcreteType<SoftRebootState>();
    BindConcreteType<AirLock>();
    BindConcreteType<LoadingScreenController>();
}

}  // namespace Tallow
