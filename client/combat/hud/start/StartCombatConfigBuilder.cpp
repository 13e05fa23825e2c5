#include "client/combat/hud/start/StartCombatConfigBuilder.h"

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/time/DateTime.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/units/plants/PlantInfo.h"
#include "client/namedvalues/INamedValueService.h"
#include "combat/schemas/shared/BattleGeneration.proto.h"
#include "combat/schemas/shared/BossMasteryProgression.proto.h"
#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/database/GameInitStateFactory.h"
#include "sim/database/GameModeConfigFactory.h"

namespace Tallow {

StartCombatConfig::Builder::Builder(const std::string& battleId, int32_t stageIndex,
                                    const CompositeGameplayDatabase& database,
                                    const ::GameInitState* savedState)
    : Builder(database, std::make_shared<StartCombatConfig>()) {
    _state =
        savedState ? *savedState : TallowSimCoreLib::Game::GameInitStateFactory::CreateEmptyGameInitState();
    _state.MutableBattleData()->SetBattleId(battleId);
    _state.MutableBattleData()->SetCurrentStageIndex(stageIndex);
    _state.MutableLoadoutData()->MutablePlantLoadout()->Clear();
    _state.MutableInstantUseLoadoutData()->MutablePlants()->Clear();
}

void StartCombatConfig::Builder::SetPlantTeam(const PlantInfos& team, int32_t teamIndex) {
    _state.MutableLoadoutData()->SetTeamIndex(teamIndex);
    for (const PlantInfo* plant : team)
        AddPlantToLoadout(plant->UnitId(), plant->CurrentLevel(), plant->PlantFoodLevelInfo.CurrentLevel(),
                          plant->TacobilityLevelInfo.CurrentLevel());
}

GameModeConfig StartCombatConfig::Builder::CreateGameModeConfig(::BattleType type) {
    namespace Presets = TallowSimCoreLib::Game::GameModeConfigFactory;
    switch (type) {
        case BATTLE_TYPE_FTUE:
        case BATTLE_TYPE_INVASION_SKIRMISH:
        case BATTLE_TYPE_ON_THE_ROAD_SKIRMISH:
        case BATTLE_TYPE_TOWER:
        case BATTLE_TYPE_MINI_BOSS_FIGHT:
        case BATTLE_TYPE_BOSSMAW_TOWER:
        case BATTLE_TYPE_BOSS_TOWER:
            return Presets::CreateDefaultGameModeConfig();
        case BATTLE_TYPE_BOSS_FIGHT:
        case BATTLE_TYPE_FTUE_BOSS_FIGHT:
        case BATTLE_TYPE_BOSSMAW_TOWER_BOSS_FIGHT:
        case BATTLE_TYPE_BOSS_TOWER_BOSS_FIGHT:
            return Presets::CreateBossGameModeConfig();
        case BATTLE_TYPE_SANDBOX:
            return Presets::CreateSandboxGameModeConfig();
        default:
            TallowLog::Error(LogCategory::Gameplay,
                             "Invalid BattleType " + Larkhill::EnumUtil::ToString(type));
            return Presets::CreateDefaultGameModeConfig();
    }
}

void StartCombatConfig::Builder::SetBattleGenParameters(const BattleGenerationParameters& parameters) {
    SetTownLevelForSandbox(parameters.TownLevel());
    SetBossMasteryForSandbox(parameters.BossMastery());
}

void StartCombatConfig::Builder::SetBattleGeneratorParameters(int32_t targetDifficulty) {
    _config->BattleGeneratorParameters.TargetDifficulty = targetDifficulty;
    _config->BattleGeneratorParameters.Seed = static_cast<int32_t>(DateTime::UtcNow().Ticks);
}

void StartCombatConfig::Builder::SetBattleElementaryDefintion(
    const ::BattleElementaryDefinition& definition) {
    _config->BattleElementaryDefinition = &definition;
    SetStartingSun(definition);
}

void StartCombatConfig::Builder::SetBattleType(::BattleType type) {
    _state.MutableBattleData()->SetBattleType(type);
    _config->GameModeConfig = CreateGameModeConfig(type);
}

// Removes the score bonuses whose throttles are disabled. Does nothing after the first stage, because later
// stages have all bonuses of their battle type.
void StartCombatConfig::Builder::SetDisabledBonuses(const INamedValueService& namedValues) {
    if (StageIndex() != 0) return;
    const std::pair<std::string_view, ScoreBonusType> throttles[] = {
        {NamedThrottles::Bonuses::ElementalBonus, ScoreBonusTypeElemental},
        {NamedThrottles::Bonuses::HerdingBonus, ScoreBonusTypeHerding},
        {NamedThrottles::Bonuses::FirstStrikeBonus, ScoreBonusTypeFirstStrike},
        {NamedThrottles::Bonuses::QuickWinBonus, ScoreBonusTypeQuickWin},
        {NamedThrottles::Bonuses::LaneDefenseBonus, ScoreBonusTypeLaneDefense},
    };
    auto& bonuses = *_config->GameModeConfig.MutableEnabledBonuses();
    for (auto [throttle, bonus] : throttles) {
        auto found = std::find(bonuses.begin(), bonuses.end(), bonus);
        if (found != bonuses.end() && namedValues.IsDisabled(throttle)) bonuses.erase(found);
    }
}

void StartCombatConfig::Builder::SetBossMasteryForSandbox(const BossMasteryProgression& mastery) {
    *_state.MutableBattleData()->MutableBossMastery() = mastery;
}

void StartCombatConfig::Builder::SetEnableWinByBossDeathForSandbox(bool isEnabled) {
    _config->GameModeConfig.SetEnableWinByBossDeath(isEnabled);
}

void StartCombatConfig::Builder::SetEnableWinByAllZombiesKilledForSandbox(bool isEnabled) {
    _config->GameModeConfig.SetDisableWinByAllZombiesKilled(!isEnabled);
}

void StartCombatConfig::Builder::SetEnableLoseByZombieReachingHouseForSandbox(bool isEnabled) {
    _config->GameModeConfig.SetDisableLoseByZombieReachingHouse(!isEnabled);
}

}  // namespace Tallow
