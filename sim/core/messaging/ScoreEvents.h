#pragma once

// Events about the score and its bonuses, the cascade meter and the kill streak.

#include <cstdint>

#include "sim/core/geometry/GridCell.h"
#include "sim/core/messaging/Fraction.h"
#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Messaging {

struct ZombieDeathDetails {
    InstanceId ZombieId;
    int32_t BaseScore;
    int32_t ColumnIndex;  // -1 to the left of the board, 9 to the right of it
};

struct ScoreMultiplier {
    int32_t ColumnBonusPercent = 0;

    int32_t TotalMultiplierPercent() const { return ColumnBonusPercent; }

    friend ScoreMultiplier operator+(ScoreMultiplier a, ScoreMultiplier b) {
        return {a.ColumnBonusPercent + b.ColumnBonusPercent};
    }
};

struct ScoreValueChangedEventArgs {
    int32_t TotalScore;
};

struct ZombieKilledScoreBonusGeneratedEventArgs {
    int32_t Delta;
    ZombieDeathDetails ZombieDetails;
    ScoreMultiplier Multiplier;

    InstanceId KilledZombieInstanceId() const { return ZombieDetails.ZombieId; }
};

struct ElementalBonusGeneratedEventArgs {
    int32_t ElementalMatchupKills;
    int32_t ScoreBonus;
};

struct EnduranceBonusGeneratedEventArgs {
    int32_t TotalCounter;
    int32_t DamageCounterBonus;
    int32_t HealthCounterPenalty;
    int32_t ScoreBonus;
};

struct FirstStrikeBonusGeneratedEventArgs {
    int32_t BossHealthRemoved;  // in percent of the boss's maximum health
    int32_t ScoreBonus;
};

struct HerdingBonusGeneratedEventArgs {
    int32_t LaneWithMostZombiesKilled;
    int32_t ZombiesKilledInLane;
    int32_t ScoreBonus;
};

struct LaneDefenseBonusGeneratedEventArgs {
    int32_t ScoreBonus;
    int32_t NumberOfLanesDefended;
};

struct QuickWinBonusGeneratedEventArgs {
    int32_t QuickWinTimeInMs;
    int32_t TotalMs;
    int32_t SecondsBelowTime;
    int32_t TotalPercentModifier;
    int32_t ScoreBonus;
};

// In the next three events, SourceGridCell is the cell of the plant that earned the bonus.
struct PlantInEveryColumnBonusGeneratedEventArgs {
    int32_t ScoreDelta;
    GridCell SourceGridCell;
};

struct EveryLoadoutUnitUsedBonusGeneratedEventArgs {
    int32_t ScoreDelta;
    GridCell SourceGridCell;
};

struct SymmetryBonusGeneratedEventArgs {
    int32_t ColumnIndex;
    int32_t ScoreDelta;
    GridCell SourceGridCell;
};

struct CascadeMeterUpdatedEventArgs {
    int32_t TicksFilled;
    int32_t TicksTotal;

    float GetFillPercent() const { return Fraction(TicksFilled, TicksTotal); }
};

struct KillStreakCooldownUpdatedEventArgs {
    int32_t TicksRemaining;
    int32_t TicksTotal;

    float GetCooldownPercent() const { return Fraction(TicksRemaining, TicksTotal); }
};

struct KillStreakValueChangedEventArgs {
    int32_t KillStreakValue;
    int32_t BonusMultiplierPercent;
};

}  // namespace TallowSimCoreLib::Messaging
