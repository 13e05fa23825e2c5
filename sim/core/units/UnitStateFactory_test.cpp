/*
 * Compares the complete text of one snapshot, so a field that is lost, renamed or reordered fails
 * the test. The unit carries nearly every optional component, with distinct ids to expose swapped
 * fields.
 */
#include "sim/core/units/UnitStateFactory.h"

#include "sim/core/combat/StatLifecycleUtility.h"
#include "sim/core/runtime/AllComponents.h"
#include "sim/core/units/Unit_testing.h"

namespace TallowSimCoreLib::Game {
namespace {

using UnitStates = UnitTest;

TEST_F(UnitStates, ContainEverythingThatTheClientLearnsAboutAUnit) {
    // The hitbox is 200 centigrids, two cells, wide. Centred on X 20000 it reaches from 10000 to
    // 30000, which gives columns 1 and 2 of row 2.
    Define({R"(Faction: PLANTS UnitProperties { Plant {} } Material: MATERIAL_METAL
               Hitbox { WidthInCentigrids: 200 BreadthInCentigrids: 100 }
               CustomData { key: "Health" value { Values: 50 } })"});
    GameEntity& unit = Spawn({.Id = 0, .Position = {20000, 0, 25000}, .UseExactPosition = true});
    // Contradicts the false passed to CreateFrom below; the expected IsPromoted:False proves that
    // the argument wins.
    unit.Set<PromotedComponent>();
    // 333 units per tick at 30 ticks per second are 99.9 centigrids per second, reported as 100.
    unit.Add<VelocityComponent>().SetVx(-333);
    ArmorComponent& armor = unit.Add<ArmorComponent>();
    armor.SetStopsDamage(true);
    for (int32_t left : {3, 0}) {
        armor.MutableStacks()->Add()->SetTotalArmor(5);
        armor.MutableStacks()->rbegin()->SetCurrentArmor(left);
    }
    unit.Add<PusherComponent>().SetPusheeId(70);
    unit.Add<StoredComponent>().SetStorerId(71);
    unit.Add<UnitStorageComponent>().MutableUnitIds()->Add(72);
    unit.Add<StateComponent>().SetStateId(4);
    unit.Add<TransformationComponent>().SetTransformationId(5);
    // Permanent modifiers leave the base alone, so the stats read 42/50 and 120/100.
    StatLifecycleUtility::AddPermanentModifier(context, unit, HEALTH_STAT, -8);
    StatLifecycleUtility::AddPermanentModifier(context, unit, ATTACK_SPEED_RAW_STAT, 20);
    EXPECT_EQ(
        UnitStateFactory::CreateFrom(unit, false, true).ToString(),
        "UnitState [UnitId:UnitId:0, InstanceId:InstanceId:46, Progression:1/1/1, IsPromoted:False, "
        "IsSuperCharged:True, Position:(X: 20000 Y: 0 Z: 25000), Orientation:Right, Health:42/50, "
        "CombinedArmor:3/10, IsArming:False, IsSummoningIn:False, IsPushing:True, PusheeId:InstanceId:70, "
        "IsGridCellOccupier:True, Material:MaterialMetal, SizePercent:0, IsStored:True, "
        "Storer:InstanceId:71, "
        "IsVisibleWhileStored:False, IsStoring:True, StoredUnits:[72,], StoredUnitsAreVisible:False, "
        "StateId:4, TransformationId:5, TransformationOnlyChangeAnimationState:False, Speed:(X: -333 Y: 0 Z: "
        "0), "
        "SpeedXInCentigridsPerSecond:100, ArmorStopsDamage:True, CopyPrefabOrAltChoice:InstanceId:-1, "
        "SourceId:InstanceId:-1, SourceAbilityId:-1, DropTableId:0, ArmorStacks:[3/5,0/5,], "
        "OccupiedCells:[[2,1],[2,2],], ModifiedStats:[AttackSpeedRawStat:120/100,HealthStat:42/50,], ]");
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
