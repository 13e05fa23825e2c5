#include "sim/core/units/UnitCheater.h"

#include "sim/core/battle/Inputs_testing.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/saves/StateHash.h"
#include "sim/core/units/Unit_testing.h"
#include "sim/core/units/UnitFinder.h"
#include "simcore/components/ForcePrioritizeAbilityBehaviorComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/messages/CheatDisableUnitMovementMessage.proto.h"
#include "simcore/messages/CheatForceUnitPrioritizeAbility.proto.h"
#include "simcore/messages/CheatModifyUnitStatMessage.proto.h"
#include "simcore/messages/CheatMoveUnitMessage.proto.h"
#include "simcore/messages/CheatRemoveAllZombiesMessage.proto.h"
#include "simcore/messages/CheatRemoveUnitMessage.proto.h"
#include "simcore/messages/CheatSetEnemyImmunityMessage.proto.h"
#include "simcore/messages/CheatSetUnitLevel.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

class UnitCheats : public UnitTest {
  protected:
    UnitCheats() {
        Define({R"(Faction: ZOMBIES  UnitProperties { Zombie {} }
                   CustomData { key: "Health" value { Values: [50, 60] } })",
                "Faction: PLANTS  UnitProperties { Plant {} }"});
        _zombie = &Spawn({.Id = 0});
    }

    int32_t Value(StatType stat) { return StatCalculator::Calculate(*_zombie, stat); }

    GameEntity* _zombie;
    InputSender _input{context};
};

TEST_F(UnitCheats, ChangeTheUnitThatTheyName) {
    _input.Send<CheatDisableUnitMovementMessage>(IdOf(*_zombie));
    EXPECT_TRUE(_zombie->Has<DisabledMovementComponent>());

    for (int32_t ability : {7, 8}) {
        _input.Send<CheatForceUnitPrioritizeAbilityMessage>(IdOf(*_zombie), ability);
        EXPECT_EQ(_zombie->Get<ForcePrioritizeAbilityBehaviorComponent>().AbilityId(), ability);
    }

    EXPECT_EQ(_input.Send<CheatSetUnitLevelMessage>(IdOf(*_zombie), 2), "CheatSetUnitLevel UnitLevelChanged");
    EXPECT_EQ(Value(HEALTH_STAT), 60);
    EXPECT_EQ(_zombie->Get<LevelsComponent>().UnitLevel(), 2);

    EXPECT_EQ(_input.Send<CheatSetEnemyImmunityMessage>(IdOf(*_zombie), true), "CheatSetEnemyImmunity");
    EXPECT_EQ(Value(ENEMY_IMMUNITY_STAT), 1);
    _input.Send<CheatSetEnemyImmunityMessage>(IdOf(*_zombie), false);
    EXPECT_EQ(Value(ENEMY_IMMUNITY_STAT), 0);
}

TEST_F(UnitCheats, MoveUnitsToAnotherLane) {
    EXPECT_EQ(_input.Send<CheatMoveUnitMessage>(IdOf(*_zombie), 3, 250), "CheatMoveUnit SimObjectMoved");
    EXPECT_EQ(Position::FromComponent(_zombie->Get<PositionComponent>()), (Position{25000, 0, 35000}));
    EXPECT_TRUE(context.Partitions.GetUnits(3).Contains(*_zombie));
}

TEST_F(UnitCheats, AlsoModifyTheStatsThatAStatIsMappedTo) {
    EXPECT_EQ(_input.Send<CheatModifyUnitStatMessage>(IdOf(*_zombie), SPEED_PERCENT_STAT, -30),
              "CheatModifyUnitStat AddedModifier AddedModifier AddedModifier");
    EXPECT_EQ(Value(MOVEMENT_SPEED_RAW_STAT), 70);
    EXPECT_EQ(Value(ATTACK_SPEED_RAW_STAT), 70);

    EXPECT_EQ(_input.Send<CheatModifyUnitStatMessage>(IdOf(*_zombie), DAMAGE_STAT, 5),
              "CheatModifyUnitStat AddedModifier")
        << "the unit does not have the mapped stat";
}

TEST_F(UnitCheats, RemoveUnits) {
    GameEntity& plant = Spawn({.Id = 1});
    Spawn({.Id = 0});
    EXPECT_EQ(_input.Send<CheatRemoveUnitMessage>(IdOf(plant)), "CheatRemoveUnit UnitRemoved");
    EXPECT_EQ(_input.Send<CheatRemoveAllZombiesMessage>(), "CheatRemoveAllZombies UnitRemoved UnitRemoved");
    EXPECT_TRUE(UnitFinder::GetAllUnits(context).IsEmpty());
}

TEST_F(UnitCheats, ChangeNothingIfTheyNameNoUnit) {
    const uint64_t before = HashState(context);
    for (int32_t id : {9999, context.GridCells.FindGridCellEntity({2, 2})->CreationIndex()}) {
        EXPECT_EQ(_input.Send<CheatRemoveUnitMessage>(id), "");
        EXPECT_EQ(_input.Send<CheatSetEnemyImmunityMessage>(id, true), "");
        EXPECT_EQ(_input.Send<CheatModifyUnitStatMessage>(id, DAMAGE_STAT, 5), "");
        EXPECT_EQ(_input.Send<CheatMoveUnitMessage>(id, 3, 0), "CheatMoveUnit");
        EXPECT_EQ(_input.Send<CheatDisableUnitMovementMessage>(id), "CheatDisableUnitMovement");
        EXPECT_EQ(_input.Send<CheatForceUnitPrioritizeAbilityMessage>(id, 7),
                  "CheatForceUnitPrioritizeAbility");
        EXPECT_EQ(_input.Send<CheatSetUnitLevelMessage>(id, 2), "CheatSetUnitLevel");
    }
    EXPECT_EQ(HashState(context), before);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
