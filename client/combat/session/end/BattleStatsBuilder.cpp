#include "client/combat/session/end/BattleStatsBuilder.h"

#include "client/combat/hud/model/CombatScoreData.h"
#include "client/combat/hud/stats/CombatStatsProvider.h"
#include "client/combat/session/end/BattleDomainController.h"
#include "shared/meta/BattleStats.proto.h"
#include "shared/meta/PlantTeam.proto.h"

namespace Tallow {

BattleStats BattleStatsBuilder::Build(const CombatStatsProvider& stats, const BattleApiData* battle) {
    BattleStats message;
    message.SetBattleId(stats.BattleId());
    PlantTeam& team = *message.MutablePlantTeam();
    for (const TeamBattleStatsData& plant : stats.GetTeamStats()) {
        (*message.MutableNumPlantsPlanted())[plant.UnitId] += plant.TotalUsed;
        (*message.MutableNumPlantsPromoted())[plant.UnitId] += plant.CalculateTotalPromotions();
        (*message.MutablePlantLevels())[plant.UnitId] += plant.PlantLevel;
        PlantTeamMember& member = *team.MutableTeamMembers()->Add();
        member.SetPlantId(plant.UnitId);
        member.SetPlantLevel(plant.PlantLevel);
        member.SetPromotionLevel(plant.PromotionLevel);
        member.SetPlantFoodLevel(plant.PlantFoodLevel);
    }
    for (const ZombieBattleStatsData& zombie : stats.GetZombieStats())
        (*message.MutableNumZombiesKilled())[zombie.UnitId] += zombie.TotalKilled;
    message.SetStageDuration(static_cast<int32_t>(stats.GetStageDuration()));
    message.SetSunUsed(static_cast<int32_t>(stats.GetSunUsed()));
    message.SetStageScore(battle && battle->ScoreData ? battle->ScoreData->StageScore : NotAValidValue);
    return message;
}

}  // namespace Tallow
