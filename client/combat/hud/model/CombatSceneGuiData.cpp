#include "client/combat/hud/model/CombatSceneGuiData.h"

#include <algorithm>

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatScoreData.h"
#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "sim/core/runtime/TallowSimTime.h"

namespace Tallow {

float SunGuiData::CalculateSunProgress() const {
    int32_t wait = SunGeneratorNextTick - SunGeneratorLastTick;
    return wait == 0 ? 0 : static_cast<float>(CurrentTick - SunGeneratorLastTick) / wait;
}

void BossGuiData::SetBossNameLocId(std::string locId) {
    IsBossWave = !locId.empty();
    BossNameLocId = std::move(locId);
}

void WaveGuiData::SetWave(int32_t waveIndex) {
    CurrentWave = waveIndex;
    StartTicks[waveIndex] = BattleTick;
}

void WaveGuiData::BeginTick() {
    if (DelayTicks > 0)
        --DelayTicks;
    else
        ++BattleTick;
}

void WaveGuiData::SetCurrentTick(int32_t tick) {
    CurrentWaveTimeInMs = Sim::TallowSimTime::ConvertTicksToMs(tick);
}

int32_t WaveGuiData::GetMsUntil(const TrickInfo& trick) const {
    const auto start = StartTicks.find(trick.WaveIndex);
    if (start == StartTicks.end()) return trick.SpawnTimeInMs - CurrentWaveTimeInMs;
    return trick.DelayInMs - Sim::TallowSimTime::ConvertTicksToMs(BattleTick - start->second);
}

float WaveGuiData::CalculateStageProgress(int32_t lastSpawnTimeMs) const {
    if (lastSpawnTimeMs == 0) return 1;
    return std::clamp(static_cast<float>(CurrentWaveTimeInMs) / lastSpawnTimeMs, 0.0f, 1.0f);
}

std::shared_ptr<CombatSceneGuiData> CombatSceneGuiDataFactory::Create(
    const CombatDefinitionData& definitionData) {
    auto data = std::make_shared<CombatSceneGuiData>();
    for (const auto& wave : definitionData.GameDefinition->GeneratedStageData().Waves())
        for (const auto& group : wave.StandardWave().SpawnGroups())
            data->CombatStateGuiData.ZombiesToBeSpawnedInWavesCount += group.SpawnData().size();
    return data;
}

void CombatSceneGuiDataFactory::Reload(CombatSceneGuiData& data, const CombatDefinitionData& definitionData,
                                       const CombatScoreData& scoreData) {
    const GameInitState& state = definitionData.InitState();
    data.SunGuiData.IsSunUnlimited = false;
    data.SunGuiData.SunCount = state.Resources().StartingSun();
    data.SunGuiData.CurrentTick = 0;
    data.SunGuiData.SunSpent = 0;
    data.PlantFoodGuiData.IsMeterUnlimited = false;
    data.PlantFoodGuiData.PlantFoodMeterValue = state.Resources().CurrentPlantFood();
    data.InstantUseGuiData.AreChargesUnlimited = false;
    data.InstantUseGuiData.Initialize(state.InstantUseLoadoutData());
    data.CombatStateGuiData.IsUnlimitedResourcesMode = false;
    data.ScoreGuiData.TotalScore = scoreData.InitialScoringRecords.TotalScore();
    data.BossGuiData.BossIsAlive = false;
    data.BossGuiData.BossHealthPercent = 0;
    data.BossGuiData.SetBossNameLocId("");
    data.BossGuiData.BossUnitId = UnitId::Invalid;
    data.WaveGuiData = {};
    data.CombatEventGuiData = {};

    const CooldownState& shovel = state.Shovel().Cooldown();
    data.ShovelGuiData.CooldownPercent =
        shovel.TicksTotal() == 0 ? 0 : static_cast<float>(shovel.TicksRemaining()) / shovel.TicksTotal();
}

}  // namespace Tallow
