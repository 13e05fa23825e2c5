#include "client/combat/hud/stats/CombatStatsProvider.h"

#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/model/CombatRuntimeMetricsData.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "combat/schemas/shared/GameInitState.proto.h"

namespace Tallow {

INJECT_FIELDS(CombatStatsProvider, Larkhill::Object, _combatModel, _plants, _namedValues,
              _battleDataController)

template <int32_t TeamBattleStatsData::* Counter>
void CombatStatsProvider::Count(int32_t unitId) {
    const auto plant = std::ranges::find(_teamStats, unitId, &TeamBattleStatsData::UnitId);
    if (_isEnabled && plant != _teamStats.end()) ++((*plant).*Counter);
}

void CombatStatsProvider::Initialize(Larkhill::Callback<> onInitialized) {
    using Self = CombatStatsProvider;
    using Stats = TeamBattleStatsData;
    CombatGuiModel& battle = *_combatModel;
    Subscribe<&Self::OnStageLoaded>(battle.OnStageLoaded, this);
    Subscribe<&Self::OnZombieDied>(battle.OnZombieDied, this);
    Subscribe<&Self::Count<&Stats::TotalDied>>(battle.OnPlantDied, this);
    Subscribe<&Self::Count<&Stats::TotalUsed>>(battle.OnPlantUsed, this);
    Subscribe<&Self::OnPlantFoodUsed>(battle.OnPlantFoodUsed, this);
    Subscribe<&Self::Count<&Stats::TotalPlayerPromotions>>(battle.OnPlantPromotedByPlayer, this);
    Subscribe<&Self::Count<&Stats::TotalAbilityTriggeredPromotions>>(battle.OnPlantPromotedByAbility, this);
    Subscribe<&Self::Count<&Stats::TotalTacoChargePromotions>>(battle.OnPlantPromotedByTacoCharge, this);
    SetEnabled(_namedValues->IsEnabled(NamedThrottles::BattleStatsProvider));
    onInitialized();
}

void CombatStatsProvider::OnStageLoaded(const BattleEventArgs& args) {
    if (!_isEnabled) return;
    _battleId = args.BattleId;
    _teamStats.clear();
    _zombieStats.clear();
    const GameInitState* state = _battleDataController->GetBattleState(_battleId);
    if (!state) return;
    for (const UnitInstance& plant : state->LoadoutData().PlantLoadout())
        if (_plants->TryGetPlantInfoById(plant.UnitId()))
            _teamStats.push_back(
                {plant.UnitId(), plant.Level(), plant.PromotionLevel(), plant.PlantFoodLevel()});
}

void CombatStatsProvider::OnZombieDied(int32_t unitId) {
    if (!_isEnabled) return;
    const auto zombie = std::ranges::find(_zombieStats, unitId, &ZombieBattleStatsData::UnitId);
    if (zombie == _zombieStats.end())
        _zombieStats.push_back({unitId, 1});
    else
        ++zombie->TotalKilled;
}

void CombatStatsProvider::OnPlantFoodUsed(const PlantFoodUsedArgs& args) {
    Count<&TeamBattleStatsData::TotalPlantFoodUsed>(args.UnitId);
}

TeamBattleStatsData CombatStatsProvider::GetTeamBattleStats(int32_t plantId) const {
    const auto plant = std::ranges::find(_teamStats, plantId, &TeamBattleStatsData::UnitId);
    return plant == _teamStats.end() ? TeamBattleStatsData{} : *plant;
}

uint32_t CombatStatsProvider::GetStageDuration() const {
    return _combatModel->MetricsData ? _combatModel->MetricsData->TotalTimeSinceBattleStart : 0;
}

uint32_t CombatStatsProvider::GetSunUsed() const {
    return _combatModel->CombatGuiData ? _combatModel->CombatGuiData->SunGuiData.SunSpent : 0;
}

INJECT_FIELDS(CombatStatsMonitor, Larkhill::Object, _combatModel, _namedValues)

void CombatStatsMonitor::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&CombatStatsMonitor::OnStageStarted>(_combatModel->OnStageCombatStarted, this);
    Subscribe<&CombatStatsMonitor::OnPlantUsed>(_combatModel->OnPlantUsed, this);
    Subscribe<&CombatStatsMonitor::OnStageEnded>(_combatModel->OnStageEnded, this);
    onInitialized();
}

void CombatStatsMonitor::OnStageStarted() {
    _plantsUsed = 0;
    Log("Stage started");
}

void CombatStatsMonitor::OnStageEnded() { Log("Stage ended, plants used: " + std::to_string(_plantsUsed)); }

void CombatStatsMonitor::Log(const std::string& line) const {
    if (_namedValues->IsEnabled(NamedThrottles::CombatStatsMonitor))
        TallowLog::Super(LogCategory::Gameplay, line, this);
}

}  // namespace Tallow
