#include "sim/database/GameInitStateFactory.h"

namespace TallowSimCoreLib::Game::GameInitStateFactory {

GameInitState CreateEmptyGameInitState() {
    GameInitState state;
    state.MutableBattleData()->MutableScoringRecords();
    state.MutableSimState();
    state.MutableLoadoutData();
    state.MutableInstantUseLoadoutData();
    state.MutableInstantDefensePlant()->MutableCurrentInstantUsePlant();
    state.MutableBoardState();
    state.MutableResources()->MutableResourceDeltasFromTownLevels();
    state.MutableMetrics()->MutableTimingData();
    state.MutablePreviewZombies();
    state.MutableShovel()->MutableConfig();
    state.MutableShovel()->MutableCooldown();
    state.MutablePreSpawnData();
    state.MutableCascadeMeterData();
    return state;
}

}  // namespace TallowSimCoreLib::Game::GameInitStateFactory
