#include "sim/core/values/GlobalGameParameters.h"

#include "combat/schemas/shared/BoardConfig.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/runtime/TallowSimTime.h"

namespace TallowSimCoreLib::Game {

namespace {

constexpr int32_t WorldUnits(int32_t centigrids) { return centigrids * BoardUtil::WorldUnitsPerCentiTile; }
constexpr int32_t FromRightEdge(int32_t centigrids) { return BoardUtil::Breadth + WorldUnits(centigrids); }
constexpr int32_t Ticks(int32_t milliseconds) { return TallowSimTime::ConvertMsToTicks(milliseconds); }

}  // namespace

void GlobalGameParameters::SetData(const GlobalCombatParametersDefinition& p) {
    ZombieSpawnOffset = WorldUnits(p.ZombieSpawnOffsetInCentigrids());
    UnitDetectionXMax = FromRightEdge(p.ZombieDetectionOffsetInCentigrids());
    UnitLeftEdgePushLimit = WorldUnits(p.UnitLeftEdgePushLimitOffsetInCentigrids());
    UnitRightEdgePushLimit = FromRightEdge(p.UnitRightEdgePushLimitOffsetInCentigrids());
    LeftSideOutOfBoundsX = WorldUnits(p.LeftSideOutOfBoundsOffsetInCentigrids());
    RightSideOutOfBoundsX = FromRightEdge(p.RightSideOutOfBoundsOffsetInCentigrids());
    BouncedOutOfBoundsExtraDistance = WorldUnits(p.BouncedOutOfBoundsExtraDistanceCentigrids());
    GameEndGoalX = WorldUnits(p.GameEndGoalInCentigrids());
    InstantDefensePlantActivationLineX = WorldUnits(p.InstantDefenseLineInCentigrids());
    ElevationInclineUnitId = p.Board().ElevationInclineUnitId();
    ElevationFlatUnitId = p.Board().ElevationFlatUnitId();
    WorldUnitsPerElevation = WorldUnits(p.Board().HeightPerElevationInCentigrids());

    ActionDelay = p.ActionDelayTimeInMs();
    SpawnAbilitySpawnOffset = p.SpawnUnitAbilitySpawnOffsetInCentigrids();
    PromoteIndividualUnits = p.PromoteIndividualUnits();
    FullHealUnitsOnPlantFood = p.FullHealUnitsOnPlantFood();
    FullHealUnitsOnPromotion = p.FullHealUnitsOnPromotion();
    DotTickRateInTicks = Ticks(p.DamageOverTimeTickRateInMs());
    MoveToAdjacentLaneSpeedZ =
        WorldUnits(p.MoveToAdjacentLaneVelocityZInCentigrids()) / TallowSimTime::TickRateHertz;
    MoveToAdjacentLaneCooldowninTicks = Ticks(p.MoveToAdjacentLaneCooldownInMs());
    BouncedFromStorageMaxHeight = WorldUnits(p.BouncedFromStorageMaxHeightInCg());
    BouncedFromStorageTimeInTicks = Ticks(p.BouncedFromStorageTimeInMs());
    FirstStrikePlantFoodDelayTicks = Ticks(p.FirstStrikePlantFoodDelayInMs());
    StatusEffectResistancePercentages.SetData(p.StatusEffectResistancePercentages());
    DamageResistancePercentages.SetData(p.DamageResistancePercentages());

    const SunGenerationParameters& sun = p.SunGenerationParameters();
    SunGenerationLastWaveHealthThresholdPercent = sun.LastWaveHealthThresholdPercent();
    SunGenerationRunTimeAfterLastWaveInTicks = Ticks(sun.GenerationTimeAfterLastWaveInMs());
    SunGenerationEndingWarningTimeInTicks = Ticks(sun.GenerationEndingWarningTimeInMs());
    BossSunGenerationTimeInTicks = Ticks(sun.BossGenerationTimeInMs());
    BossSunGenerationEndingWarningTimeInTicks = Ticks(sun.BossGenerationEndingWarningTimeInMs());
    SunLifespanInTicks = Ticks(sun.SunObjectLifespanInMs());
    SunExpiryWarningTimeInTicks = Ticks(sun.SunObjectExpirationWarningTimeInMs());
    SunGeneratedFromPlantFood = p.SunGeneratedFromPlantFood();
    SunGeneratedFromPromotionUse = p.SunGeneratedFromPromotionUse();
    OnBoardBoostLifespanInTicks = Ticks(p.OnBoardBoostLifespanInMs());
    OnBoardBoostExpiryWarningTimeInTicks = Ticks(p.OnBoardBoostExpirationWarningTimeInMs());

    MaxStandardWaveStallTicks = Ticks(p.MaxStandardWaveStallTimeInMs());
    StandardWaveStallHealthThresholdPercent = p.StandardWaveStallHealthThresholdPercent();
    AntiStallingZombieId = p.AntiStallingZombieId();
    TimeAfterLastWaveToStartAntiStallingCountdownInTicks =
        Ticks(p.TimeAfterLastWaveToStartAntiStallingCountdownInMs());
    AntiStallingZombieWaveHealthThresholdPercent = p.AntiStallingZombieWaveHealthThresholdPercent();
    AntiStallingZombieCountdownTimeInTicks = Ticks(p.AntiStallingZombieCountdownTimeInMs());
    AntiStallingZombieWarningTimeInTicks = Ticks(p.AntiStallingZombieWarningTimeInMs());
    ZombieScoreByLevelPercentModifier = p.ZombieScoreByLevelPercentModifier();
    MinLoadoutUnitsForEveryLoadoutUnitUsedBonus = p.MinLoadoutUnitsForEveryLoadoutUnitUsedBonus();
    Cascade.SetData(p.Cascade());
    EndOfGameTimeoutInTicks = Ticks(p.EndOfGameTimeoutInMs());
    DefaultLossAversionUnitId = p.DefaultLossAversionUnitId();
}

void GlobalGameParameters::SetBattleData(const BattleData& data) {
    CurrentTownLevel = data.CurrentTownLevel();
    CurrentStageIndex = data.CurrentStageIndex();
}

void GlobalGameParameters::SetGameModeData(const GameModeConfig& gameModeConfig) {
    HasTappableSun = gameModeConfig.EnableTappableSun();
}

void GlobalGameCascadeParameters::SetData(const CascadeParameters& parameters) {
    PointsPerZombie = parameters.PointsPerZombie();
    _columnMultipliers.clear();
    for (const auto& multiplier : parameters.ColumnMultipliers())
        _columnMultipliers[multiplier.Column()] = FixedPoint::FromDouble(multiplier.Multiplier());
}

std::optional<FixedPoint> GlobalGameCascadeParameters::TryGetMultiplierForColumn(int32_t column) const {
    auto found = _columnMultipliers.find(column);
    if (found == _columnMultipliers.end()) return std::nullopt;
    return found->second;
}

}  // namespace TallowSimCoreLib::Game
