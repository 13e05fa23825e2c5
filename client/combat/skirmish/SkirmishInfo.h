#pragma once

#include <string>
#include <vector>

#include "combat/schemas/shared/BattleGeneration.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"

namespace Tallow {

// A battle of up to two stages that a server has set for the player, who fights it with a team of their own.
struct SkirmishInfo {
    std::string InstanceId;
    int32_t ZombieLevel = 0, PlayerFacingDifficultyValue = 0;
    int32_t CurrentStage = 1;  // 1 for the first stage
    int32_t StagesComplete = 0;
    bool IsInProgress = false, IsOnTheRoad = false, IsWeeklyBossBattle = false, IsMiniBossBattle = false;
    ::BattleGenerationParameters BattleGenerationParameters;
    std::vector<int32_t> ZombiePoolIds;
    int32_t WeeklyBossUnitId = 0, MiniBossUnitId = 0;
    // Where the skirmish is in the town: its tile, its position in the block, and the block.
    std::string TileId;
    int32_t PositionInBlock = 0, BlockId = 0;

    bool IsBossBattle() const { return IsWeeklyBossBattle || IsMiniBossBattle; }
};

namespace BattleTypeUtils {

BattleType GetBattleTypeFromSkirmish(const SkirmishInfo& skirmish);
bool IsTownBattle(BattleType type);
bool IsTowerBattle(BattleType type);
bool IsBreakoutSkirmish(BattleType type);

}  // namespace BattleTypeUtils

}  // namespace Tallow
