#pragma once

#include <string>

#include "combat/schemas/shared/BattleGeneration.pb.h"
#include "combat/schemas/shared/GameInitState.pb.h"

namespace Tallow {

// A battle of up to two stages that a server has set for the player, who fights it with a team of their own.
struct SkirmishInfo {
    std::string InstanceId;
    int32_t CurrentStage = 1;  // from 1
    bool IsInProgress = false, IsOnTheRoad = false, IsWeeklyBossBattle = false, IsMiniBossBattle = false;
    ::BattleGenerationParameters BattleGenerationParameters;
};

namespace BattleTypeUtils {

BattleType GetBattleTypeFromSkirmish(const SkirmishInfo& skirmish);
bool IsTownBattle(BattleType type);
bool IsTowerBattle(BattleType type);
bool IsBreakoutSkirmish(BattleType type);

}  // namespace BattleTypeUtils

}  // namespace Tallow
