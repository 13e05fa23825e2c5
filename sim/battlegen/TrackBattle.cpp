#include "sim/battlegen/TrackBattle.h"

#include <stdexcept>

#include "combat/schemas/shared/GameInitState.pb.h"
#include "combat/schemas/shared/GlobalCombatParameters.pb.h"
#include "combat/schemas/shared/WaveDefinition.pb.h"
#include "sim/database/GameInitStateFactory.h"
#include "sim/database/GameModeConfigFactory.h"
#include "sim/database/GameSessionUtils.h"
#include "sim/database/SharedRecords.h"

namespace GroveNovaBattleGen {

using namespace TallowSimCoreLib::Game;

namespace {

void AddLoadout(const BattleElementaryDefinition& battle, GameInitState& state) {
    for (const TeamSlotElementaryDefinition& slot : battle.PreselectedTeam()) {
        UnitInstance& plant = *state.MutableLoadoutData()->MutablePlantLoadout()->Add();
        plant.SetUnitId(slot.UnitId());
        plant.SetLevel(1);
        plant.SetPromotionLevel(1);
        plant.SetPlantFoodLevel(1);
    }
}

void AddBoosts(const GlobalCombatParametersDefinition& parameters, const BattleElementaryDefinition& battle,
               GameInitState& state) {
    for (int32_t unitId : parameters.DefaultInCombatBoosts()) {
        LoadoutPlantData& boost = *state.MutableInstantUseLoadoutData()->MutablePlants()->Add();
        boost.SetUnitId(unitId);
        for (const InstantUseTeamSlotElementaryDefinition& slot : battle.PreselectedInstantUseTeam())
            if (slot.UnitId() == unitId) boost.SetUses(slot.Uses());
    }
}

void AddDefences(const BattleElementaryDefinition& battle, GameInitState& state) {
    InstantUsePlantData& defense = *state.MutableInstantDefensePlant();
    defense.MutableCurrentInstantUsePlant()->SetEnabled(battle.LawnMowerCharges() > 0);
    defense.MutableCurrentInstantUsePlant()->SetUnitId(battle.LawnMowerUnitId());
    defense.MutableCurrentInstantUsePlant()->SetLevel(1);
    defense.SetCurrentCharges(battle.LawnMowerCharges());

    ShovelConfig& shovel = *state.MutableShovel()->MutableConfig();
    shovel.SetEnabled(true);
    shovel.SetCooldownInMs(3000);
}

void AddResources(const CompositeGameplayDatabase& database, const BattleElementaryDefinition& battle,
                  GameInitState& state) {
    CombatResources& resources = *state.MutableResources();
    resources.SetHasStartingSunOverride(battle.HasStartingSunOverride());
    resources.SetStartingSun(battle.HasStartingSunOverride()
                                 ? battle.StartingSunOverride()
                                 : database.Resources().Resources()[0].AdditionalStartingSunAmount());
    resources.SetCurrentPlantFood(battle.PlantFoodUses() * 100);
    resources.SetHasFirstFallingSunDelayOverride(battle.HasFirstFallingSunDelayOverride());
    resources.SetFirstFallingSunDelayInMs(battle.FirstFallingSunDelayOverrideMs());
}

void AddCascade(const GlobalCombatParametersDefinition& parameters, const BattleElementaryDefinition& battle,
                GameInitState& state) {
    CascadeMeterData& meter = *state.MutableCascadeMeterData();
    meter.SetCascadeUnitId(battle.HasCascadeUnitIdOverride() ? battle.CascadeUnitIdOverride()
                                                             : parameters.Cascade().CascadeUnitId());
    if (!battle.HasCascadeMeterPointsToFillMultiplier()) return;
    meter.SetHasPointsToFillMultiplier(true);
    meter.SetPointsToFillMultiplier(battle.CascadeMeterPointsToFillMultiplier());
}

void AddPreSpawnedUnits(const BattleElementaryDefinition& battle, GameInitState& state) {
    for (const UnitPreSpawnData& unit : battle.PreSpawnedUnits()) {
        PreSpawnUnitInstance& spawn = *state.MutablePreSpawnData()->MutableUnits()->Add();
        spawn.SetUnitId(unit.UnitId());
        spawn.SetRow(unit.Row());
        spawn.SetColumn(unit.Column());
        spawn.SetHasAfterSpawnActionDelay(unit.HasAfterSpawnActionDelay());
        spawn.SetAfterSpawnActionDelayMs(unit.AfterSpawnActionDelayMs());
    }
}

}  // namespace

BattleGeneratorReport CreateStageDefinition(std::shared_ptr<const CombatData> data,
                                            const GameModeConfig& gameMode, int32_t stageIndex,
                                            const BattleElementaryDefinition* battle,
                                            const BattleGeneratorParameters& parameters,
                                            GameSimDefinition& definition) {
    GameSessionUtils::CreateGameSimDefinition(data->Database(), gameMode, stageIndex, definition);
    BattleGeneratedStage& stage = *definition.MutableGeneratedStageData();
    if (battle == nullptr) return {};

    BattleGeneratorResults results = BattleGenerator(data).GenerateStage(*battle, parameters);
    stage = std::move(results.StageData);
    stage.MutableDropTables()->MergeFrom(data->Database().WaveDatabase().DropTables());
    return std::move(results.Report);
}

std::shared_ptr<GameInitMessage> CreateTrackBattle(std::shared_ptr<const CombatData> data, int32_t battleId,
                                                   const BattleGeneratorParameters& parameters) {
    const BattleElementaryDefinition* battle = data->Tables().Battles.Find(battleId);
    if (battle == nullptr) throw std::invalid_argument("there is no battle " + std::to_string(battleId));

    auto init = SharedRecords::Make<GameInitMessage>(data);
    CreateStageDefinition(data, GameModeConfigFactory::CreateDefaultGameModeConfig(), 0, battle, parameters,
                          *init->MutableGameDefinition());

    GameInitState& state = *init->MutableGameState();
    state = GameInitStateFactory::CreateEmptyGameInitState();
    state.MutableBattleData()->SetBattleId(std::to_string(battleId));
    state.MutableBattleData()->SetCurrentTownLevel(1);
    state.MutableSimState()->SetSeed(static_cast<uint32_t>(parameters.Seed));
    AddLoadout(*battle, state);
    AddBoosts(data->Tables().GlobalParameters, *battle, state);
    AddDefences(*battle, state);
    AddResources(data->Database(), *battle, state);
    AddPreSpawnedUnits(*battle, state);
    AddCascade(data->Tables().GlobalParameters, *battle, state);
    if (!battle->BoardInclinesByColumn().empty())
        *state.MutableBoardDefinition()->MutableInclinesByColumn() = battle->BoardInclinesByColumn();
    return init;
}

}  // namespace GroveNovaBattleGen
