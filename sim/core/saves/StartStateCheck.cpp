/*
 * Checks the message that starts a battle before anything is built from it, and throws at the
 * first problem. Check fills a unit and an ability database from the definitions in the message,
 * and the later steps look up ids in them. Progress values, named units, waves and the pieces for
 * slopes come first, and the objects of the saved board come last. The number of slope pieces is
 * passed on from one step to the next, because it shifts the ids that saved objects can have.
 */
#include "sim/core/saves/StartStateCheck.h"

#include <stdexcept>
#include <string>

#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "combat/schemas/shared/BoardConfig.proto.h"
#include "combat/schemas/shared/BossParametersConfig.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/abilities/AbilityDatabase.h"
#include "sim/core/board/BoardElevationModel.h"
#include "sim/core/bosses/BossSystems.h"
#include "sim/core/saves/SavedBoardCheck.h"
#include "sim/core/units/UnitDatabase.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Game::StartStateCheck {

namespace {

[[noreturn]] void Refuse(const std::string& problem) { throw std::invalid_argument(problem); }

void CheckProgress(const SimStateData& state) {
    // Enough for 55 minutes with a thousand draws in each tick. The limit is needed because restoring the
    // generator takes longer the more numbers were drawn.
    constexpr uint64_t kMostDraws = 100'000'000;
    // At a thousand draws a tick, the limit is reached after 100,000 ticks. A count equal to the
    // limit still passes.
    if (state.RngCallCount() > kMostDraws)
        Refuse("The saved battle has drawn the absurd number of " + std::to_string(state.RngCallCount()) +
               " random numbers");
    if (const int32_t wave = state.CurrentWaveState().NextWaveIndex(); wave < 0)
        Refuse("The saved battle is at the wave " + std::to_string(wave));
}

// Throws MissingUnitDefinitionException with the id, where the other checks of this code go
// through Refuse and throw std::invalid_argument.
void CheckIsKnown(const UnitDatabase& units, UnitId id) {
    if (units.FindUnitDefinition(id) == nullptr) throw MissingUnitDefinitionException(id);
}

void CheckNamedUnits(const GameInitState& state, const UnitDatabase& units) {
    for (const UnitInstance& packet : state.LoadoutData().PlantLoadout())
        CheckIsKnown(units, packet.UnitId());
    for (const LoadoutPlantData& boost : state.InstantUseLoadoutData().Plants())
        CheckIsKnown(units, boost.UnitId());
    // The unit id is looked up only if the defense is enabled, so a disabled one may hold any id.
    if (const auto& defense = state.InstantDefensePlant().CurrentInstantUsePlant(); defense.Enabled())
        CheckIsKnown(units, defense.UnitId());
    for (const PreSpawnUnitInstance& unit : state.PreSpawnData().Units())
        CheckIsKnown(units, unit.UnitId());
    for (const int32_t preview : state.PreviewZombies().UnitIds())
        CheckIsKnown(units, preview);
}

// Each unit that a generated wave spawns must have zombie properties; being defined is not enough.
// The obstacle of the boss only has to exist.
void CheckWaves(const GameSimDefinition& definition, const UnitDatabase& units) {
    for (const BattleGeneratedWave& wave : definition.GeneratedStageData().Waves())
        for (const BattleGeneratedSpawnGroup& group : wave.StandardWave().SpawnGroups())
            for (const BattleGeneratedSpawnData& spawn : group.SpawnData())
                if (!units.GetUnitDefinition(spawn.UnitId()).UnitProperties().HasZombie())
                    Refuse("The unit " + std::to_string(spawn.UnitId()) + " of a wave is no zombie");
    const BossParametersDefinition* boss =
        Systems::BossInitializationSystem::FindBoss(definition, units).Parameters;
    // Parameters can be null, and then there is no obstacle to check. An obstacle id of 0 or less
    // counts as none.
    if (boss != nullptr && boss->RestrictedAreaObstacleId() > 0)
        CheckIsKnown(units, boss->RestrictedAreaObstacleId());
}

// Checks that the units for the slopes and the raised columns exist, and returns how many the board needs.
int32_t CheckSlopePieces(const GameInitMessage& init, const UnitDatabase& units) {
    const BoardConfig& board = init.GameDefinition().GlobalParameters().Board();
    BoardElevationModel elevation;
    elevation.SetElevationData(init.GameState().BoardDefinition().InclinesByColumn(), 1);
    int32_t pieces = 0;
    for (int32_t column = 0; column < BoardUtil::NumCols; ++column) {
        const BoardIncline incline = elevation.GetColumnIncline(column);
        const bool slopes = incline == SLOPE_UP_RIGHT_TO_LEFT || incline == SLOPE_DOWN_RIGHT_TO_LEFT;
        // A level column at elevation 0 needs no piece. With two sloped columns, three level ones
        // at another elevation and the rest at 0, the result is 5.
        if (!slopes && elevation.GetColumnElevation(column) == 0) continue;
        // The ids are looked up only for columns that need a piece, so a flat board passes even if
        // the config names no valid units for them.
        CheckIsKnown(units, slopes ? board.ElevationInclineUnitId() : board.ElevationFlatUnitId());
        ++pieces;
    }
    return pieces;
}

// Returns the lowest id that a saved object can have. Ids count up from 0, and every start first creates the
// entities that are counted here. SaveStates_test.cpp compares the result with a battle that has started.
int32_t GetFirstIdAfterTheBoard(const GameModeConfig& mode, int32_t slopePieces) {
    constexpr int32_t kUniques = 5;  // the entities for tick, banks, sun generator, wave state and score
    constexpr int32_t kEdges = 2;
    const int32_t bossTrackers = mode.EnableWinByBossDeath() ? 1 : 0;
    // Because ids start at 0, the number of entities created first is also the first id after
    // them. With a boss tracker and 3 slope pieces, this gives 5 + 1 + 3 + 2 = 11, plus one for
    // each grid cell. If the start creates another entity before the saved objects, it must be
    // counted here, or the limit passed to SavedBoardCheck is too low.
    return kUniques + bossTrackers + slopePieces + BoardUtil::NumRows * BoardUtil::NumCols + kEdges;
}

}  // namespace

void Check(const GameInitMessage& init) {
    const GameSimDefinition& definition = init.GameDefinition();
    // Both databases must be filled before the checks below, which treat an id that is not found
    // as an error in the message.
    UnitDatabase units;
    units.SetDefinitions(definition.Units());
    AbilityDatabase abilities;
    abilities.SetAbilities(definition.Abilities());

    CheckProgress(init.GameState().SimState());
    CheckNamedUnits(init.GameState(), units);
    CheckWaves(definition, units);
    // Must run before the board check, which needs the number of pieces to tell the ids of saved
    // objects from those that every start assigns.
    const int32_t slopePieces = CheckSlopePieces(init, units);
    SavedBoardCheck::Check(init.GameState().BoardState(), units, abilities,
                           GetFirstIdAfterTheBoard(definition.GameModeConfig(), slopePieces));
}

}  // namespace TallowSimCoreLib::Game::StartStateCheck
