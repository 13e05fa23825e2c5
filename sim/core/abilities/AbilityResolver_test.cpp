#include "sim/core/abilities/AbilityResolver.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/abilities/Ability_testing.h"
#include "sim/core/abilities/DeathTriggers.h"
#include "simcore/components/AttackedComponent.proto.h"
#include "simcore/components/Movement.proto.h"
#include "simcore/components/StoredComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

class Triggers : public AbilityTest {
  protected:
    void Trigger(TriggerType type) {
        AbilityResolver::TriggerReactionaryAbilities(context, plant, {.TriggerType = type, .AttackerId = 77});
    }
};

TEST_F(Triggers, FireAbilitiesWithoutACycleAtOnce) {
    EventRecorder<ActionlessAbilityTriggeredEventArgs> triggered(context.Output);
    const int32_t id = DefineAbility(R"(
        TriggerData { Trigger: ON_TAKE_DAMAGE }
        Cooldown { CooldownInMs { Min { Base: 100 } Max { Base: 100 } } }
        TimelineGroups { AnimationType: SPECIAL_ABILITY
                         Timelines { AdditionalActionTypes { Melee {} } AdditionalActionTypes { Instant {} } }
                         Timelines {} })");
    const GameEntity& ability = Give(id);
    Trigger(ON_TAKE_ARMOR_DAMAGE);
    EXPECT_EQ(Actions().size(), 0u);

    Trigger(ON_TAKE_DAMAGE);
    EXPECT_EQ(Actions(), (std::vector(4, id)));
    EXPECT_EQ(plant.Get<AttackedComponent>().AttackerId(), 77);
    ASSERT_EQ(triggered.Events.size(), 1u);
    EXPECT_EQ(triggered.Events[0].AnimLinkId, SPECIAL_ABILITY);
    EXPECT_EQ(started.Events.size() + stopped.Events.size(), 0u);

    Trigger(ON_TAKE_DAMAGE);
    EXPECT_EQ(triggered.Events.size(), 1u) << "the ability is cooling down";
    for (int tick = 1; tick <= 3; ++tick)
        RunTick();
    EXPECT_FALSE(ability.Has<ActionCooldownComponent>());
    Trigger(ON_TAKE_DAMAGE);
    EXPECT_EQ(triggered.Events.size(), 2u);
}

TEST_F(Triggers, InterruptWhatTheUnitDoes) {
    const int32_t usual = DefineAbility(), reaction = DefineAbility("TriggerData { Trigger: ON_DETACHED }");
    Give(usual);
    Give(reaction);
    RunTick();
    for (size_t times : {1, 2}) {
        Trigger(ON_DETACHED);
        RunTick();
        ASSERT_EQ(stopped.Events.size(), times);
        EXPECT_EQ(stopped.Events.back().AbilityId, times == 1 ? usual : reaction) << "it starts again";
        EXPECT_EQ(started.Events.back().AbilityId, reaction);
    }
}

TEST_F(Triggers, SkipInactiveUnitsAndUnitsWhoseAbilitiesAllCoolDown) {
    Give(DefineAbility("TriggerData { Trigger: ON_DEATH } TimelineGroups { Timelines {} }"));
    Give(DefineAbility("TriggerData { Trigger: ON_DETACHED } TimelineGroups { Timelines {} }"));
    plant.Add<AllAbilityCooldownComponent>();
    Trigger(ON_DETACHED);
    EXPECT_EQ(Actions().size(), 0u);
    Trigger(ON_DEATH);
    EXPECT_EQ(Actions().size(), 1u) << "the cooldown does not stop ON_DEATH";
    plant.Add<StoredComponent>();
    Trigger(ON_DEATH);
    EXPECT_EQ(Actions().size(), 1u);
}

TEST_F(Triggers, FireForEveryDeath) {
    Give(DefineAbility("TriggerData { Trigger: ON_DEATH } TimelineGroups { Timelines {} }"));
    GameEntity &other = Spawn({.Id = 0}), &thrown = Spawn({.Id = 0});
    for (GameEntity* unit : {&plant, &other, &thrown})
        unit->Set<DeadComponent>();
    thrown.Add<BounceMovementComponent>();
    SimSystem&& deaths = ResolveDeathTriggerSystem(context);
    deaths.Update();
    EXPECT_EQ(Actions().size(), 2u) << "not for the unit that is still being thrown";
}

TEST_F(Triggers, FireOneProjectileEvenWithoutATarget) {
    EventRecorder<ProjectileSpawnedEventArgs> spawned(context.Output);
    Give(DefineAbility(R"(TimelineGroups { Timelines {
        ActionType { LinearProjectile { SpeedInCentigridsPerSec: 300 } } } })"));
    RunTick();
    EXPECT_EQ(spawned.Events.size(), 1u);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
