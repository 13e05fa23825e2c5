#include "client/combat/skirmish/SkirmishStarters.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "client/combat/board/BoardAssetIds.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/session/end/FtueBattleStrategy.h"
#include "client/combat/skirmish/SkirmishInfo.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/meta/units/teams/ITeamDataManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "sim/database/GameInitStateFactory.h"

namespace Tallow {

INJECT_FIELDS(TempStartCombatConfigProvider, Larkhill::Object, _gameData, _teams, _plants)

std::shared_ptr<StartCombatConfig> TempStartCombatConfigProvider::CreateStartCombatConfig(
    const SkirmishInfo& skirmish) const {
    const BattleGenerationParameters& parameters = skirmish.BattleGenerationParameters;
    TallowLog::Log(
        LogLevel::Info, LogCategory::Gameplay,
        fmt::format("Creating StartCombatConfig with BattleGenerationParameters: Seed: {}, "
                    "TownLevel: {}, ZombieLevel: {}, NormalizedDifficultyPercent: {}, "
                    "ZombiePoolIds: {}",
                    parameters.Seed(), parameters.TownLevel(), parameters.ZombieLevel(),
                    parameters.NormalizedDifficultyPercent(), fmt::join(parameters.ZombiePoolIds(), ", ")),
        this);
    return CreateBuilder(skirmish, 0, nullptr).BuildGameModeConfig();
}

StartCombatConfig::Builder TempStartCombatConfigProvider::CreateBuilder(
    const SkirmishInfo& skirmish, int32_t stageIndex, const GameInitState* savedState) const {
    PlantInfos team;
    for (int32_t plantId : _teams->CurrentTeam())
        if (const PlantInfo* plant = _plants->TryGetPlantInfoById(plantId)) team.push_back(plant);

    StartCombatConfig::Builder builder(skirmish.InstanceId, stageIndex, _gameData->GameplayDatabase(),
                                       savedState);
    builder.SetBattleGenParameters(skirmish.BattleGenerationParameters);
    builder.SetBattleType(BattleTypeUtils::GetBattleTypeFromSkirmish(skirmish));
    builder.SetPlantTeam(team, 0);
    return builder;
}

INJECT_FIELDS(PveBattleStarter, Larkhill::Object, _battleApi, _battleDataManager, _configProvider,
              _namedValues)

void PveBattleStarter::StartStage(const SkirmishInfo& skirmish, Larkhill::Callback<> completed,
                                  Larkhill::Callback<> error) {
    const int32_t stageIndex = std::max(skirmish.CurrentStage, 1) - 1;
    StartCombatConfig::Builder builder = _configProvider->CreateBuilder(
        skirmish, stageIndex, &GetOrResetSavedState(skirmish.InstanceId, stageIndex));
    builder.SetDisabledBonuses(*_namedValues);
    if (skirmish.IsOnTheRoad) builder.SetBoard(BoardAssetIds::FogBoardAssetInfo);

    _battleDataManager->SetActiveBattle(builder.BuildGameModeConfig());
    _battleApi->StartBattle(skirmish.InstanceId, std::move(completed), std::move(error));
}

// For a stage after the first, returns the saved state. For the first stage, or if no state for the stage is
// saved, saves and returns a new state, which takes over only the metrics of the old one.
const GameInitState& PveBattleStarter::GetOrResetSavedState(const std::string& battleId, int32_t stageIndex) {
    const GameInitState* saved = _battleDataManager->GetBattleState(battleId);
    if (saved && stageIndex > 0 && stageIndex >= saved->BattleData().CurrentStageIndex()) return *saved;

    GameInitState fresh = TallowSimCoreLib::Game::GameInitStateFactory::CreateEmptyGameInitState();
    fresh.MutableBattleData()->SetBattleId(battleId);
    if (saved) *fresh.MutableMetrics() = saved->Metrics();
    _battleDataManager->SaveBattleState(fresh);
    return *_battleDataManager->GetBattleState(battleId);
}

}  // namespace Tallow
