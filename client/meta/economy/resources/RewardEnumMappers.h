#pragma once

#include <cstdint>

// Lists most kinds of rewards, and most causes for which they are granted. The numbers are those of the cases
// in the messages RewardDefinition and RewardCause.
namespace Tallow::RewardEnumMappers {

enum class RewardDefinitionType : int32_t {
    None,
    Currency,
    Seed,
    Pinata,
    Trophy,
    Star,
    Plant,
    Feature,
    Building,
    Block,
    Zombie,
    Blueprint,
    PinataTier,
    Reserved,
    RaritySeed,
    Energy,
    BossMastery,
    DailyDealRefresh,
    ArenaDealRefresh
};

enum class RewardCauseType : int32_t {
    None,
    LiveEventMilestone,
    TowerMastery,
    TowerLevel,
    EndOfBattleArena,
    EndOfBattleSkirmish,
    EndOfTournament,
    DudiVevedorThreshold,
    AdMilestoneReached,
    FloorFirstCompletion,
    VersionMigration,
    MovieTheaterSpin,
    DailyTaskCompleted = 13,
    FloorRepeatCompletion,
    StoreReward,
    LoginCalendar,
    TowerInfiniteLivesMastery,
    ClaimGenerator
};

}  // namespace Tallow::RewardEnumMappers
