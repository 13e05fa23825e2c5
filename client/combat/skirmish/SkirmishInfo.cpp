#include "client/combat/skirmish/SkirmishInfo.h"

namespace Tallow {

BattleType BattleTypeUtils::GetBattleTypeFromSkirmish(const SkirmishInfo& skirmish) {
    if (skirmish.BattleGenerationParameters.IsFtueBattle())
        return skirmish.IsWeeklyBossBattle ? BATTLE_TYPE_FTUE_BOSS_FIGHT : BATTLE_TYPE_FTUE;
    if (skirmish.IsMiniBossBattle) return BATTLE_TYPE_MINI_BOSS_FIGHT;
    if (skirmish.IsWeeklyBossBattle) return BATTLE_TYPE_BOSS_FIGHT;
    return skirmish.IsOnTheRoad ? BATTLE_TYPE_ON_THE_ROAD_SKIRMISH : BATTLE_TYPE_INVASION_SKIRMISH;
}

bool BattleTypeUtils::IsTownBattle(BattleType type) {
    return IsBreakoutSkirmish(type) || type == BATTLE_TYPE_FTUE || type == BATTLE_TYPE_FTUE_BOSS_FIGHT ||
           type == BATTLE_TYPE_ON_THE_ROAD_SKIRMISH || type == BATTLE_TYPE_BOSS_FIGHT;
}

bool BattleTypeUtils::IsTowerBattle(BattleType type) {
    return type == BATTLE_TYPE_TOWER || type == BATTLE_TYPE_BOSSMAW_TOWER ||
           type == BATTLE_TYPE_BOSSMAW_TOWER_BOSS_FIGHT || type == BATTLE_TYPE_BOSS_TOWER ||
           type == BATTLE_TYPE_BOSS_TOWER_BOSS_FIGHT;
}

bool BattleTypeUtils::IsBreakoutSkirmish(BattleType type) {
    return type == BATTLE_TYPE_INVASION_SKIRMISH || type == BATTLE_TYPE_MINI_BOSS_FIGHT;
}

}  // namespace Tallow
