#pragma once

#include <optional>
#include <unordered_map>

#include "combat/schemas/shared/Range.proto.h"
#include "sim/core/runtime/FixedPoint.h"
#include "sim/core/runtime/UnitId.h"
#include "sim/core/values/LevelDifferentialPercentProvider.h"

class BattleData;
class CascadeParameters;
class GameModeConfig;
class GlobalCombatParametersDefinition;

namespace TallowSimCoreLib::Game {

class GlobalGameCascadeParameters {
  public:
    void SetData(const CascadeParameters& parameters);

    // Returns the multiplier for the points of a zombie that dies in this column. Returns nullopt if the
    // column has no multiplier.
    std::optional<FixedPoint> TryGetMultiplierForColumn(int32_t column) const;

    int32_t PointsPerZombie = 0;

  private:
    std::unordered_map<int32_t, FixedPoint> _columnMultipliers;
};

// Settings for the whole battle. Distances are in world units and times in ticks, unless a comment names
// another unit. The settings are set when the battle starts, and only read after that.
struct GlobalGameParameters {
    void SetData(const GlobalCombatParametersDefinition& parameters);
    void SetBattleData(const BattleData& data);
    void SetGameModeData(const GameModeConfig& gameModeConfig);

    bool IsOutOfBounds(int32_t x) const { return x < LeftSideOutOfBoundsX || x > RightSideOutOfBoundsX; }

    // Returns where a unit lands that is thrown off the right edge.
    int32_t GetRightSideBouncedOutOfBoundsX() const {
        return RightSideOutOfBoundsX + BouncedOutOfBoundsExtraDistance;
    }

    // Settings for the board and its borders.
    int32_t ZombieSpawnOffset = 0;
    int32_t UnitDetectionXMax = 0;
    int32_t UnitLeftEdgePushLimit = 0, UnitRightEdgePushLimit = 0;
    int32_t LeftSideOutOfBoundsX = 0, RightSideOutOfBoundsX = 0;
    int32_t BouncedOutOfBoundsExtraDistance = 0;
    int32_t GameEndGoalX = 0;
    int32_t InstantDefensePlantActivationLineX = 0;
    UnitId ElevationInclineUnitId, ElevationFlatUnitId;
    int32_t WorldUnitsPerElevation = 0;

    // Settings for units.
    Range ActionDelay;              // milliseconds
    Range SpawnAbilitySpawnOffset;  // centigrids
    bool PromoteIndividualUnits = false;
    bool FullHealUnitsOnPlantFood = false, FullHealUnitsOnPromotion = false;
    int32_t DotTickRateInTicks = 0;
    int32_t MoveToAdjacentLaneSpeedZ = 0;
    int32_t MoveToAdjacentLaneCooldowninTicks = 0;
    int32_t BouncedFromStorageMaxHeight = 0, BouncedFromStorageTimeInTicks = 0;
    int32_t FirstStrikePlantFoodDelayTicks = 0;
    LevelDifferentialPercentProvider StatusEffectResistancePercentages, DamageResistancePercentages;

    // Settings for sun and boosts.
    bool HasTappableSun = false;
    int32_t SunGenerationLastWaveHealthThresholdPercent = 0;
    int32_t SunGenerationRunTimeAfterLastWaveInTicks = 0, SunGenerationEndingWarningTimeInTicks = 0;
    int32_t BossSunGenerationTimeInTicks = 0, BossSunGenerationEndingWarningTimeInTicks = 0;
    int32_t SunLifespanInTicks = 0, SunExpiryWarningTimeInTicks = 0;
    int32_t SunGeneratedFromPlantFood = 0, SunGeneratedFromPromotionUse = 0;
    int32_t OnBoardBoostLifespanInTicks = 0, OnBoardBoostExpiryWarningTimeInTicks = 0;

    // Settings for waves, scores and the end of the battle.
    int32_t CurrentTownLevel = 0;
    int32_t CurrentStageIndex = 0;
    int32_t MaxStandardWaveStallTicks = 0, StandardWaveStallHealthThresholdPercent = 0;
    UnitId AntiStallingZombieId;
    int32_t TimeAfterLastWaveToStartAntiStallingCountdownInTicks = 0;
    int32_t AntiStallingZombieWaveHealthThresholdPercent = 0;
    int32_t AntiStallingZombieCountdownTimeInTicks = 0, AntiStallingZombieWarningTimeInTicks = 0;
    int32_t ZombieScoreByLevelPercentModifier = 0;
    int32_t MinLoadoutUnitsForEveryLoadoutUnitUsedBonus = 0;
    GlobalGameCascadeParameters Cascade;
    int32_t EndOfGameTimeoutInTicks = 0;  // 0: no timeout
    UnitId DefaultLossAversionUnitId;
    static constexpr int32_t LossAversionUnitSpawnPositionX = -10000;  // a tile left of the board
};

}  // namespace TallowSimCoreLib::Game
