#include "sim/core/payloads/PayloadFactory.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "sim/core/abilities/AbilityDatabase.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/payloads/Payload_testing.h"
#include "sim/core/payloads/PayloadActionBuilder.h"
#include "sim/core/payloads/PayloadDestroyer.h"
#include "sim/core/payloads/PayloadExtensions.h"
#include "sim/core/payloads/PayloadPredictedTargetResolver.h"
#include "sim/core/units/UnitDatabase.h"
#include "simcore/components/ScoringComponent.proto.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

class Payloads : public PayloadTest {
  protected:
    int32_t Value(const GameEntity& payload, PayloadValueType type) {
        return PayloadExtensions::GetValue(payload.Get<PayloadComponent>(), type);
    }
};

TEST_F(Payloads, CarryTheDataOfTheirSource) {
    plant.Get<LevelsComponent>().SetUnitLevel(4);
    plant.Get<DamageTypeComponent>().SetId(3);
    plant.Get<PositionComponent>().SetX(700);
    plant.Get<UnitComponent>().SetUnitId(12);
    plant.Add<UnitTagsComponent>().MutableTags()->Add(5);
    AbilityDefinition ability;
    ability.SetId(8);
    ability.SetIgnoreEnemyImmunity(true);
    ability.MutableTargetDefinition()->MutableTags()->Add(6);
    AbilityTimelineDefinition timeline;
    timeline.SetInheritTriggerTargeting(true);

    GameEntity& payload = PayloadFactory::CreatePayload(context, plant, ability, timeline);
    GameEntity& derived = PayloadFactory::CreatePayloadEntity(context, zombie, IdOf(plant),
                                                              zombie.Get<PositionComponent>(), payload);
    for (GameEntity* each : {&payload, &derived}) {
        EXPECT_EQ(each->Get<PayloadComponent>().SourceId(), IdOf(plant));
        EXPECT_EQ(each->Get<PayloadComponent>().SourceUnitId(), 12);
        EXPECT_EQ(each->Get<PayloadComponent>().AbilityId(), 8);
        EXPECT_TRUE(each->Has<IgnoreEnemyImmunity>());
        EXPECT_EQ(each->Get<UnitTagsComponent>().Tags()[0], 6);
        EXPECT_EQ(each->Get<UnitTagsComponent>().Tags()[1], 5);
    }
    EXPECT_TRUE(payload.Has<PlantComponent>());
    EXPECT_EQ(payload.Get<LevelsComponent>().UnitLevel(), 4);
    EXPECT_EQ(payload.Get<DamageTypeComponent>().Id(), 3);
    EXPECT_EQ(payload.Get<PositionComponent>().X(), 700);
    EXPECT_TRUE(derived.Has<ZombieComponent>());
    EXPECT_EQ(derived.Get<PositionComponent>().X(), 0);
}

TEST_F(Payloads, StartAtTheSpawnPointOfTheAbilityOrElseOfTheUnit) {
    google::protobuf::RepeatedPtrField<AbilityDefinition> abilities;
    abilities.Add()->SetId(8);
    abilities.Add()->SetId(9);
    abilities[1].MutableProjectileSpawnPoints()->Add()->MutablePosition()->SetX(30);
    context.AbilityDatabase.SetAbilities(abilities);
    auto offsetX = [&](int32_t abilityId) {
        return PayloadFactory::GetProjectileSpawnOffset(context, plant, abilityId).X;
    };
    EXPECT_EQ(offsetX(8), 0);
    UnitDefinition definition;
    definition.MutableProjectileSpawnPoints()->Add()->MutablePosition()->SetX(50);
    plant.Definition = &definition;
    EXPECT_EQ(offsetX(8), 5000);
    EXPECT_EQ(offsetX(9), 3000);
}

TEST_F(Payloads, CarryValuesThatLaterEffectsChange) {
    AddStat(plant, DAMAGE_STAT, 30);
    AddStat(plant, BONUS_ARMOR_DAMAGE_STAT, 7);
    constexpr auto Half = "ModifyValuePercent { Type: DAMAGE Modifier { Base: -50 } }";
    EXPECT_EQ(Value(CreatePayload(plant, {}, {"Attack {}", Half}), DAMAGE), 15);
    EXPECT_EQ(Value(CreatePayload(plant, {}, {Half, "Attack {}"}), DAMAGE), 30);
    EXPECT_EQ(Value(CreatePayload(plant, {}, {Half, "Attack {}"}), BONUS_ARMOR_DAMAGE), 7);
    const GameEntity& tagged = CreatePayload(plant, {}, {"ArmorPiercing {}", "ApplyTag {}"});
    EXPECT_TRUE(tagged.Has<ArmorPiercingPayloadComponent>() && tagged.Has<AbilityTagsComponent>());
}

TEST_F(Payloads, CarryOtherEffectsIfTheConstraintsAreNotMet) {
    AbilityActionDefintion action;
    action.MutableEffects()->Add()->MutableEffect()->MutableAttack();
    AbilityEffectWrapper& otherwise = *action.MutableEffects()->Add();
    otherwise.SetConstraintBehavior(CONSTRAINTS_MUST_BE_FALSE);
    otherwise.SetRollProcChancePerTarget(true);
    otherwise.MutableProcChance()->SetBase(40);
    otherwise.MutableEffect()->MutableHeal();

    const EffectContext effectContext(plant);
    for (bool isMet : {true, false}) {
        GameEntity& payload = CreatePayload(plant, {}, {});
        PayloadActionBuilder(context, plant, payload, effectContext).AddAction(action, isMet);
        const auto& actions = payload.Get<PayloadComponent>().Actions();
        ASSERT_EQ(actions.size(), 1);
        EXPECT_EQ(actions[0].Action_case(), isMet ? PayloadAction::kDamage : PayloadAction::kHeal);
        EXPECT_EQ(actions[0].ProcChance(), isMet ? 0 : 40);
    }
}

TEST_F(Payloads, ReserveCellsForTheUnitsThatTheySpawn) {
    context.SetUnique<ScoringComponent>();
    context.GridCells.CreateAllCells();
    UnitDefinition sprout;
    sprout.SetId(12);
    sprout.SetFaction(PLANTS);
    google::protobuf::RepeatedPtrField<UnitDefinition> units;
    *units.Add() = sprout;
    context.UnitDatabase.SetDefinitions(units);

    GameEntity& payload = CreatePayload(plant, {}, {});
    payload.Get<PayloadComponent>().MutableActions()->Add()->MutableSpawnUnit()->SetUnitId(12);
    BoardUtil::GetPosition({2, 3}).CopyTo(zombie.Get<PositionComponent>());
    PayloadPredictedTargetResolver::ResolvePredictedTarget(context, payload, IdOf(zombie));
    EXPECT_TRUE(context.GridCells.IsOccupiedCell({2, 3}));
    PayloadDestroyer::CleanupPayload(context, payload);
    EXPECT_FALSE(context.GridCells.IsOccupiedCell({2, 3}));
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
