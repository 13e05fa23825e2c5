#include <vector>

#include "combat/schemas/shared/BossMasteryProgression.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/battle/Rules_testing.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/bosses/BossMasteryDatabase.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/messaging/WaveEvents.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"
#include "simcore/components/BossTrackerComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Bosses : public RulesTest {
  protected:
    Bosses() {
        SetDefinition("GameModeConfig { EnableWinByBossDeath: true  EnableTappableSun: true }");
        AddWave(bossKind, 2, "UnitLevel: 3");
    }

    GameEntity& Boss() { return Find(context.Unique<BossTrackerComponent>().BossInstanceId()); }

    const UnitId bossKind = DefineZombie("UnitProperties { Zombie { IsBoss: true } }");
    const std::vector<BossKilledEventArgs>& kills = Record<BossKilledEventArgs>();
};

TEST_F(Bosses, RestrictTheirCellsAndSpawnTheirObstacle) {
    const UnitId obstacle = DefineUnit("UnitProperties { Obstacle {} }");
    SetDefinition("BossConfig { BossParameters { BossUnitId: " + std::to_string(bossKind) +
                  " RestrictedAreaObstacleId: " + std::to_string(obstacle) + R"(
        RestrictedAreaObstaclePositionInCg { X: 850  Z: 250 }
        RestrictedAreas { PositionInCentigrids { X: 650  Z: -150 }  SizeInCentigrids { X: 200  Z: 300 } } } })");
    const auto& spawned = Record<UnitSpawnedEventArgs>();
    Start();

    std::string closed;
    for (GridCell cell : UnitGridCellArea{.Left = 0, .Right = 8, .Top = 4, .Bottom = 0})
        if (context.GridCells.IsRestrictedCell(cell)) closed += cell.ToString();
    EXPECT_EQ(closed, "[1,7][1,8][2,7][2,8][3,7][3,8]");
    ASSERT_EQ(spawned.size(), 1u) << "the boss is spawned later, with its wave";
    EXPECT_EQ(spawned[0].UnitState.Position, (Position{85000, 0, 25000}));
    EXPECT_EQ(spawned[0].UnitState.Progression.Level, 3);
    EXPECT_TRUE(Find(spawned[0].UnitState.InstanceId).Has<BossObstacleComponent>());
}

TEST_F(Bosses, KillAllZombiesByDyingEvenInATickInWhichSunExpires) {
    SetParameters("SunGenerationParameters { SunObjectLifespanInMs: 33 }");
    const GameEntity& plant = AddPlant({0, 0});
    const GameEntity& follower = AddZombie({1, 5});
    const GameEntity& obstacle =
        Spawn(DefineUnit("Faction: ZOMBIES  UnitProperties { Obstacle {} }"), {1, 6});
    Run(2);
    EXPECT_THAT(kills, IsEmpty());

    const InstanceId boss = Boss().Id();
    Apply(plant, Boss(), {"Destroy {}", "ModifySun { Delta { Base: 1 } }"});
    const auto& ends = TicksOf<SimEndedEventArgs>();
    Run(3);
    EXPECT_FALSE(follower.IsAlive());
    EXPECT_TRUE(obstacle.IsAlive());
    ASSERT_EQ(kills.size(), 1u);
    EXPECT_EQ(kills[0].InstanceId, boss);
    EXPECT_EQ(ends.size(), 1u);
}

TEST_F(Bosses, DoNotCountAsKilledIfTheBattleIsLostInTheSameTick) {
    Run();
    Apply(AddPlant({0, 0}), Boss(), {"Destroy {}"});
    AddZombie({1, -1});
    const auto& goals = Record<GoalReachedEventArgs>();
    Run(3);
    EXPECT_EQ(goals.size(), 1u);
    EXPECT_THAT(kills, IsEmpty());
}

TEST(BossMasteryDatabase, KeepsTheLastLevelThatIsListedForABoss) {
    BossMasteryProgression progression;
    for (int32_t level : {2, 5}) {
        auto& pair = *progression.MutableBossMasteryIdToLevelPairs()->Add();
        pair.SetBossMasteryId(7);
        pair.SetBossMasteryLevel(level);
    }
    BossMasteryDatabase database;
    database.SetData(progression);
    EXPECT_EQ(database.GetBossMasteryLevel(7), 5);
    database.SetData({});
    EXPECT_EQ(database.GetBossMasteryLevel(7), 0);
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
